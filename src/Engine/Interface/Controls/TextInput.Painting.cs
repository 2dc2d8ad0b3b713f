namespace Pelmora.Engine;

// What is seen of the text.
public sealed partial class TextInput
{
    const double BlinkTime = 1.06;
    // The width of the caret in units; its height and the size of a password's dots, as parts of the font's size.
    const float CaretWidth = 4, CaretHeight = 1.15f, DotSize = 0.6f;
    readonly TextBlock shown = new() { Marked = false }, hint = new() { Marked = false };
    Rect textArea;
    double lastMove;
    float scroll;

    // In a pose there is no blinking and nobody's keyboard.
    bool IsWriting => State == ControlState.Focused || IsFocused;

    bool IsCaretSeen => IsWriting && !edit.HasSelection && (Pose is not null || App.Focused && (Time.RealNow - lastMove) % BlinkTime < BlinkTime / 2);

    internal override void Attached()
    {
        base.Attached();
        Object.Add(new Face(Paint));
    }

    internal override void FocusTurned()
    {
        lastMove = Time.RealNow;
        textArea = default;
        if (!IsFocused)
        {
            edit.MoveTo(edit.Caret);
            Input.Host?.StopTextInput();
        }
        else if (Focus.IsVisible) SelectAll();
    }

    /// <summary>Tells the system where the text is, so that what it shows for writing lies beside it.</summary>
    protected override void LateStep()
    {
        if (!IsFocused) return;
        var bounds = Object.Area!.Bounds;
        var (one, other) = (Screen.ToWindow(Canvas.ToPicture(Object, bounds.Min)), Screen.ToWindow(Canvas.ToPicture(Object, bounds.Max)));
        var area = Rect.Between(Vector2.Min(one, other), Vector2.Max(one, other));
        if (area == textArea) return;
        textArea = area;
        Input.Host?.StartTextInput(area);
    }

    void Paint(Painter painter, Rect area, Color color)
    {
        var box = IsWrong ? Style.WrongBox : IsWriting ? Style.FocusedBox : Style.Box;
        painter.Box(area, box, color);
        var room = Arrange(area);
        painter.Mask(new(room.X - CaretWidth, area.Y + box.OutlineWidth, room.Width + 2 * CaretWidth, area.Height - 2 * box.OutlineWidth));
        var corner = new Vector2(room.X - scroll, room.Y);
        if (edit.HasSelection && IsWriting) painter.Box(Span(edit.Start, edit.End, corner), new(Style.Selection) { Radius = 8 }, color);
        if (Text.Length == 0) painter.Text(hint, corner, Style.Placeholder * color);
        else painter.Text(shown, corner, Style.Text.Color * color);
        if (IsCaretSeen) painter.Box(Span(edit.Caret, edit.Caret, corner), new(Style.Caret) { Radius = CaretWidth / 2 }, color);
        painter.Unmask();
    }

    /// <summary>Brings the letters up to date and the caret into view, and answers the room that they have.</summary>
    Rect Arrange(Rect area)
    {
        var room = new Rect(area.X + Style.Padding, area.Y, area.Width - 2 * Style.Padding, area.Height);
        if (!IsMasked) shown.Text = Text;
        else if (shown.Text.Length != Letters(Text.Length)) shown.Text = new('●', Letters(Text.Length));
        (shown.Bold, shown.Align) = (hint.Bold, hint.Align) = (Style.Text.Bold, Style.Align);
        (shown.Size, hint.Size) = (Style.Text.Size * (IsMasked ? DotSize : 1), Style.Text.Size);
        (shown.OutlineWidth, shown.Outline) = (Style.Text.OutlineWidth, Style.Text.Outline);
        hint.Box = room.Size;
        var width = shown.Measure().X;
        shown.Box = new(MathF.Max(width, room.Width), room.Height);
        var caret = IsWriting ? shown.Caret(Shown(edit.Caret)).X : 0;
        scroll = Math.Clamp(scroll, caret - room.Width, caret);
        scroll = Math.Clamp(scroll, 0, MathF.Max(MathF.Max(width, caret) - room.Width, 0));
        return room;
    }

    /// <summary>The ground between two places of the text, as wide as a caret where they are one.</summary>
    Rect Span(int from, int to, Vector2 corner)
    {
        var (start, end) = (shown.Caret(Shown(from)).X, shown.Caret(Shown(to)).X);
        return Rect.Around(corner + new Vector2((start + end) / 2, shown.Box.Y / 2), new(end - start + CaretWidth, Style.Text.Size * CaretHeight));
    }

    int IndexAt(Vector2 point)
    {
        var room = Arrange(Object.Area!.Bounds);
        var index = shown.IndexAt(Canvas.ToElement(Object, point) - room.Min + new Vector2(scroll, 0));
        if (!IsMasked) return index;
        var at = 0;
        while (index-- > 0) at = TextBlock.Next(Text, at);
        return at;
    }

    /// <summary>The place in what is shown that belongs to one in the text: a masked letter is one dot.</summary>
    int Shown(int index) => IsMasked ? Letters(index) : index;

    int Letters(int end)
    {
        var count = 0;
        for (var at = 0; at < end; at = TextBlock.Next(Text, at)) count++;
        return count;
    }
}
