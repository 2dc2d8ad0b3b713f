namespace Pelmora.Engine;

/// <summary>Pointer, fingers and keys as they are in this frame. The pointer is the first finger or the main mouse button.</summary>
public static class Input
{
    static readonly List<InputEvent> events = [];
    static readonly HashSet<Key> held = [], pressed = [], released = [];

    static Input() => App.OnReset(() =>
    {
        events.Clear();
        held.Clear();
        pressed.Clear();
        released.Clear();
        (PointerPosition, PointerHeld, PointerPressed, InterfacePressed) = (default, false, false, false);
        Host = null;
    });

    /// <summary>Where input comes from; null while no application runs.</summary>
    internal static Host? Host { get; set; }

    /// <summary>Where the pointer is, in the picture's pixels from its lower left corner.</summary>
    public static Vector2 PointerPosition { get; private set; }

    /// <summary>Whether the pointer is down.</summary>
    public static bool PointerHeld { get; private set; }

    /// <summary>Whether the pointer went down in this frame.</summary>
    public static bool PointerPressed { get; private set; }

    /// <summary>All fingers on the glass, for gestures; the mouse isn't one.</summary>
    public static IReadOnlyList<Touch> Touches => Fingers.All;

    /// <summary>Whether the pointer went down on the interface in this frame, and so isn't meant for the game.</summary>
    public static bool InterfacePressed { get; internal set; }

    /// <summary>The input since the last frame, in order.</summary>
    internal static IReadOnlyList<InputEvent> Events => events;

    /// <summary>Whether a key went down in this frame.</summary>
    public static bool Pressed(Key key) => pressed.Contains(key);

    /// <summary>Whether a key went up in this frame.</summary>
    public static bool Released(Key key) => released.Contains(key);

    /// <summary>Keeps a key that has had its effect from all others, until it is pressed anew.</summary>
    public static void Use(Key key)
    {
        held.Remove(key);
        pressed.Remove(key);
        released.Remove(key);
    }

    internal static void Read(Host host)
    {
        host.Poll(events);
        Fingers.BeginFrame();
        pressed.Clear();
        released.Clear();
        PointerPressed = InterfacePressed = false;
        foreach (var input in events) Take(input, host);
    }

    static void Take(in InputEvent input, Host host)
    {
        switch (input.Kind)
        {
            case InputKind.PointerDown or InputKind.PointerMove or InputKind.PointerUp:
                PointerPosition = Screen.FromWindow(input.Position);
                PointerPressed |= input.Kind == InputKind.PointerDown;
                PointerHeld = input.Kind == InputKind.PointerDown || PointerHeld && input.Kind != InputKind.PointerUp;
                break;
            case InputKind.FingerDown or InputKind.FingerMove or InputKind.FingerUp:
                var phase = input.Kind switch { InputKind.FingerDown => TouchPhase.Began, InputKind.FingerMove => TouchPhase.Moved, _ => TouchPhase.Ended };
                Fingers.Take(input.Finger, Screen.FromWindow(input.Position * host.Size), phase);
                break;
            case InputKind.KeyDown when !input.IsRepeat && held.Add(input.Key):
                pressed.Add(input.Key);
                break;
            case InputKind.KeyUp when held.Remove(input.Key):
                released.Add(input.Key);
                break;
            case InputKind.Resized:
                Screen.Fit(host);
                break;
            case InputKind.Paused or InputKind.Resumed:
                App.Paused = input.Kind == InputKind.Paused;
                Fingers.Forget();
                break;
            case InputKind.FocusGained or InputKind.FocusLost:
                App.Focused = input.Kind == InputKind.FocusGained;
                FrameLoop.Tell(Hook.AppFocused, App.Focused);
                break;
            case InputKind.Quit:
                App.Quit();
                break;
        }
    }
}
