using System.Text.Json.Nodes;

namespace Pelmora.Platform;

// What the player does to the page.
sealed partial class BrowserPage
{
    public void Touch(PageTouch touch, Vector2 at)
    {
        var points = touch is PageTouch.Start or PageTouch.Move ? new JsonArray(new JsonObject { ["x"] = at.X, ["y"] = at.Y }) : [];
        Ask("Input.dispatchTouchEvent", new() { ["type"] = $"touch{touch}", ["touchPoints"] = points });
    }

    public void Scroll(Vector2 at, Vector2 way) => Ask("Input.dispatchMouseEvent",
        new() { ["type"] = "mouseWheel", ["x"] = at.X, ["y"] = at.Y, ["deltaX"] = way.X, ["deltaY"] = way.Y });

    public void Write(string text) => Ask("Input.insertText", new() { ["text"] = text });

    public void Press(Key key, Modifiers modifiers)
    {
        var selectsAll = key == Key.A && modifiers == Modifiers.Control;
        if ((selectsAll ? ("a", 65) : CodeOf(key)) is not var (name, code)) return;
        var press = new JsonObject { ["type"] = "rawKeyDown", ["key"] = name, ["code"] = name, ["windowsVirtualKeyCode"] = code, ["modifiers"] = BitsOf(modifiers) };
        // A form is sent by what Enter writes.
        if (key == Key.Enter) (press["type"], press["text"]) = ("keyDown", "\r");
        if (selectsAll) press["commands"] = new JsonArray("selectAll");
        Ask("Input.dispatchKeyEvent", press);
        Ask("Input.dispatchKeyEvent", new() { ["type"] = "keyUp", ["key"] = name, ["code"] = name, ["windowsVirtualKeyCode"] = code });
    }

    static int BitsOf(Modifiers modifiers) =>
        (modifiers.HasFlag(Modifiers.Alt) ? 1 : 0) | (modifiers.HasFlag(Modifiers.Control) ? 2 : 0) | (modifiers.HasFlag(Modifiers.Shift) ? 8 : 0);

    /// <summary>What the browser calls a key; null for those that only write.</summary>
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
