/*
 * Builds the parameters of the browser's key events: a key is looked up in a fixed table, and its
 * down and up events are yielded in that order, or nothing when the table lacks it.
 */
using System.Text.Json.Nodes;

namespace Pelmora.Platform;

/// <summary>How the browser is told of a key.</summary>
static class KeyPress
{
    /// <summary>That the key goes down and up; none for those that only write.</summary>
    public static IEnumerable<JsonObject> Of(Key key, Modifiers modifiers)
    {
        // The modifiers must match exactly: Control+Shift+A isn't taken for this, and as A is
        // missing from the table, it yields nothing.
        var selectsAll = key == Key.A && modifiers == Modifiers.Control;
        // A null from the table fails the pattern, which ends the sequence before any event.
        if ((selectsAll ? ("a", 65) : CodeOf(key)) is not var (name, code)) yield break;
        var press = new JsonObject { ["type"] = "rawKeyDown", ["key"] = name, ["code"] = name, ["windowsVirtualKeyCode"] = code, ["modifiers"] = BitsOf(modifiers) };
        // A form is sent by what Enter writes.
        if (key == Key.Enter) (press["type"], press["text"]) = ("keyDown", "\r");
        if (selectsAll) press["commands"] = new JsonArray("selectAll");
        yield return press;
        yield return new() { ["type"] = "keyUp", ["key"] = name, ["code"] = name, ["windowsVirtualKeyCode"] = code };
    }

    /// <summary>
    /// The protocol's bit mask, where 4 would be Meta: Control+Shift gives 2 | 8 = 10, no modifier
    /// 0.
    /// </summary>
    static int BitsOf(Modifiers modifiers) =>
        (modifiers.HasFlag(Modifiers.Alt) ? 1 : 0) | (modifiers.HasFlag(Modifiers.Control) ? 2 : 0) | (modifiers.HasFlag(Modifiers.Shift) ? 8 : 0);

    static (string Name, int Code)? CodeOf(Key key) => key switch
    {
        Key.Backspace => ("Backspace", 8),
        Key.Tab => ("Tab", 9),
        Key.Enter => ("Enter", 13),
        Key.Space => (" ", 32),
        Key.PageUp => ("PageUp", 33),
        Key.PageDown => ("PageDown", 34),
        Key.End => ("End", 35),
        Key.Home => ("Home", 36),
        Key.Left => ("ArrowLeft", 37),
        Key.Up => ("ArrowUp", 38),
        Key.Right => ("ArrowRight", 39),
        Key.Down => ("ArrowDown", 40),
        Key.Delete => ("Delete", 46),
        _ => null,
    };
}
