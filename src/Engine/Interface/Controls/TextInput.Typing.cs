/*
 * Turns pointer presses, drags and key events into calls on the shared edit, which holds text,
 * caret and selection. Pointer places become text indexes through IndexAt. Type inserts typed
 * text, tries a shortcut when Control alone is held and leaves other keys to TakeKey; its false
 * answer means the key wasn't used here.
 */
namespace Pelmora.Engine;

// What the keyboard and the pointer do to the text.
public sealed partial class TextInput
{
    const double DoubleClickTime = 0.4;
    static readonly bool isMac = OperatingSystem.IsMacOS();
    double lastPress = double.NegativeInfinity;
    Vector2 lastPlace;
    int presses;

    bool IsMasked => Kind == TextKind.Password;

    /// <inheritdoc/>
    public override void PointerDown(Pointer pointer)
    {
        base.PointerDown(pointer);
        if (!IsUsable) return;
        // Quick presses close together count on: the first sets the caret, the second takes the
        // word, later ones everything. The reach is a quarter of the input's height, so 20 units
        // at a height of 80.
        var again = Time.RealNow - lastPress < DoubleClickTime && Vector2.Distance(lastPlace, pointer.Position) < Object.Area!.Size.Y / 4;
        (presses, lastPress, lastPlace) = (again ? presses + 1 : 1, Time.RealNow, pointer.Position);
        var index = IndexAt(pointer.Position);
        if (presses == 1) edit.MoveTo(index);
        else if (presses == 2 && !IsMasked) edit.SelectWord(index);
        else SelectAll();
        lastMove = Time.RealNow;
    }

    /// <inheritdoc/>
    public void BeginDrag(Pointer pointer) { }

    /// <inheritdoc/>
    public void Drag(Pointer pointer)
    {
        if (IsFocused) edit.MoveTo(IndexAt(pointer.Position), select: true);
    }

    /// <inheritdoc/>
    public void EndDrag(Pointer pointer) { }

    internal override bool Type(in InputEvent input)
    {
        // Kept so that TellChange raises Changed only for another text; mere caret moves still
        // restart the blinking.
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
            // Copy succeeds only with a selection, so Delete removes that and ignores the place it
            // is given.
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
        // In a password, word steps go to the ends, since stops between would give away its words.
        var byLine = isMac && modifiers.HasFlag(Modifiers.Control) || byWord && IsMasked;
        var back = byLine ? 0 : byWord ? edit.WordBefore(edit.Caret) : TextBlock.Previous(Text, edit.Caret);
        var on = byLine ? Text.Length : byWord ? edit.WordAfter(edit.Caret) : TextBlock.Next(Text, edit.Caret);
        // With 2 to 5 selected, a plain arrow goes to 2 or 5, not a letter beyond the caret.
        var leaves = edit.HasSelection && !select && !byWord && !byLine;
        switch (key)
        {
            case Key.Left: edit.MoveTo(leaves ? edit.Start : back, select); break;
            case Key.Right: edit.MoveTo(leaves ? edit.End : on, select); break;
            case Key.Home or Key.Up: edit.MoveTo(0, select); break;
            case Key.End or Key.Down: edit.MoveTo(Text.Length, select); break;
            case Key.Backspace: edit.Delete(back); break;
            case Key.Delete: edit.Delete(on); break;
            case Key.Tab or Key.Enter or Key.Escape: return false;
        }
        // Keys without a case change nothing but still count as used.
        return true;
    }
}
