namespace Pelmora.Engine;

/// <summary>A line of text to write in. Whatever comes in, by hand or by code, is held to its <see cref="Kind"/> and <see cref="Limit"/>.</summary>
public sealed class TextInput : Control, IDrag
{
    const double BlinkTime = 1.06;

    // The width of the caret in units; its height and the size of a password's dots, as parts of the font's size.
    const float CaretWidth = 4, CaretHeight = 1.15f, DotSize = 0.6f;

    const double DoubleClickTime = 0.4;

    static readonly bool isMac = OperatingSystem.IsMacOS();

    readonly TextEdit edit = new();
    readonly TextBlock shown = new() { Marked = false }, hint = new() { Marked = false };
    Rect textArea;
    double lastMove;
    float scroll;
    double lastPress = double.NegativeInfinity;
    Vector2 lastPlace;
    int presses;

    /// <summary>A text input; it doesn't answer a press as a whole.</summary>
    public TextInput() => Look = ControlLook.Still;

    /// <summary>The text. Code that changes it raises <see cref="Changed"/> too; what the input is built with doesn't.</summary>
    public string Text
    {
        get => edit.Text;
        set
        {
            var before = edit.Text;
            edit.Replace(Rule.Filter("", value, ""));
            if (!IsFocused) edit.MoveTo(edit.Text.Length);
            TellChange(before);
        }
    }

    /// <summary>What the input is for, and so which characters it takes.</summary>
    public TextKind Kind
    {
        get;
        set
        {
            field = value;
            Text = Text;
        }
    }

    /// <summary>The longest text in letters as people see them: an emoji is one; 0 for any length.</summary>
    public int Limit
    {
        get;
        set
        {
            field = value;
            Text = Text;
        }
    }

    /// <summary>What the input shows while it is empty.</summary>
    public string Placeholder { get => hint.Text; set => hint.Text = value; }

    /// <summary>Whether the text was found wrong; that only changes how the input looks.</summary>
    public bool IsWrong { get; set; }

    /// <summary>How the input looks.</summary>
    public TextInputStyle Style { get; set; } = TextInputStyle.Default;

    /// <summary>Where typing goes on: the index of the character after the caret.</summary>
    public int Caret { get => edit.Caret; set => edit.MoveTo(value); }

    /// <summary>Raised with the new text at once, and only when it is another one.</summary>
    public Signal<string> Changed { get; init; } = new();

    /// <summary>Raised when Enter is pressed in the input.</summary>
    public Signal Submitted { get; init; } = new();

    TextRule Rule => new(Kind, Limit);

    /// <summary>Selects the whole text.</summary>
    public void SelectAll() => edit.Select(0, Text.Length);

    protected internal override void Activate() => Submitted.Raise();

    void TellChange(string before)
    {
        lastMove = Time.RealNow;
        if (before != edit.Text && Object is not null) Changed.Raise(edit.Text);
    }

    // What is seen of the text.

    // In a pose there is no blinking and nobody's keyboard.
    bool IsWriting => State == ControlState.Focused || IsFocused;

    bool IsCaretSeen => IsWriting && !edit.HasSelection && (Pose is not null || App.Focused && (Time.RealNow - lastMove) % BlinkTime < BlinkTime / 2);

    private protected override Graphic OwnFace => new Face(Paint);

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
        var area = Canvas.InWindow(Object);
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
        if (edit.HasSelection && IsWriting)
        {
            foreach (var (left, right) in shown.Covered(Shown(edit.Start), Shown(edit.End))) painter.Box(Span(left, right, corner), new(Style.Selection) { Radius = 8 }, color);
        }
        if (Text.Length == 0) painter.Text(hint, corner, Style.Placeholder * color);
        else painter.Text(shown, corner, Style.Text.Color * color);
        if (IsCaretSeen && shown.Caret(Shown(edit.Caret)).X is var caret) painter.Box(Span(caret, caret, corner), new(Style.Caret) { Radius = CaretWidth / 2 }, color);
        painter.Unmask();
    }

    /// <summary>Brings the letters up to date and the caret into view, and answers the room that they have.</summary>
    Rect Arrange(Rect area)
    {
        var room = new Rect(area.X + Style.Padding, area.Y, area.Width - 2 * Style.Padding, area.Height);
        if (!IsMasked) shown.Text = Text;
        else if (shown.Text.Length != Shown(Text.Length)) shown.Text = new('●', Shown(Text.Length));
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

    /// <summary>The ground between two places in the line, as wide as a caret where they are one.</summary>
    Rect Span(float left, float right, Vector2 corner) =>
        Rect.Around(corner + new Vector2((left + right) / 2, shown.Box.Y / 2), new(right - left + CaretWidth, Style.Text.Size * CaretHeight));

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
    int Shown(int index) => IsMasked ? TextBlock.Letters(Text, index) : index;

    /// <summary>Whether the next letter is found with the left arrow.</summary>
    bool IsFromRight
    {
        get
        {
            Arrange(Object.Area!.Bounds);
            return shown.IsFromRight;
        }
    }

    // What the keyboard and the pointer do to the text.

    bool IsMasked => Kind == TextKind.Password;

    public override void PointerDown(Pointer pointer)
    {
        base.PointerDown(pointer);
        if (!IsUsable) return;
        var again = Time.RealNow - lastPress < DoubleClickTime && Vector2.Distance(lastPlace, pointer.Position) < Object.Area!.Size.Y / 4;
        (presses, lastPress, lastPlace) = (again ? presses + 1 : 1, Time.RealNow, pointer.Position);
        var index = IndexAt(pointer.Position);
        if (presses == 1) edit.MoveTo(index);
        else if (presses == 2 && !IsMasked) edit.SelectWord(index);
        else SelectAll();
        lastMove = Time.RealNow;
    }

    public void BeginDrag(Pointer pointer) { }

    public void Drag(Pointer pointer)
    {
        if (IsFocused) edit.MoveTo(IndexAt(pointer.Position), select: true);
    }

    public void EndDrag(Pointer pointer) { }

    internal override bool Type(in InputEvent input)
    {
        var before = edit.Text;
        if (input.Kind == InputKind.Text) edit.Insert(input.Text, Rule);
        // With Alt, Control is how many keyboards write signs, and those come as text.
        else if (input.Modifiers == Modifiers.Control && TakeShortcut(input.Key)) { }
        else if (!TakeKey(input.Key, input.Modifiers)) return false;
        TellChange(before);
        return true;
    }

    bool TakeShortcut(Key key)
    {
        switch (key)
        {
            case Key.A: SelectAll(); break;
            case Key.C: Copy(); break;
            case Key.X when Copy(): edit.Delete(edit.Caret); break;
            case Key.X: break;
            case Key.V: edit.Insert(Clipboard.Text, Rule); break;
            default: return false;
        }
        return true;
    }

    bool Copy()
    {
        if (!edit.HasSelection || IsMasked) return false;
        Clipboard.Text = edit.Selected;
        return true;
    }

    /// <summary>Answers false for the keys that aren't for writing.</summary>
    bool TakeKey(Key key, Modifiers modifiers)
    {
        var select = modifiers.HasFlag(Modifiers.Shift);
        var byWord = modifiers.HasFlag(isMac ? Modifiers.Alt : Modifiers.Control);
        var byLine = isMac && modifiers.HasFlag(Modifiers.Control) || byWord && IsMasked;
        var back = byLine ? 0 : byWord ? edit.WordBefore(edit.Caret) : TextBlock.Previous(Text, edit.Caret);
        var on = byLine ? Text.Length : byWord ? edit.WordAfter(edit.Caret) : TextBlock.Next(Text, edit.Caret);
        var leaves = edit.HasSelection && !select && !byWord && !byLine;
        switch (key)
        {
            case Key.Left or Key.Right when key == Key.Left != IsFromRight: edit.MoveTo(leaves ? edit.Start : back, select); break;
            case Key.Left or Key.Right: edit.MoveTo(leaves ? edit.End : on, select); break;
            case Key.Home or Key.Up: edit.MoveTo(0, select); break;
            case Key.End or Key.Down: edit.MoveTo(Text.Length, select); break;
            case Key.Backspace: edit.Delete(back); break;
            case Key.Delete: edit.Delete(on); break;
            case Key.Tab or Key.Enter or Key.Escape: return false;
        }
        return true;
    }
}
