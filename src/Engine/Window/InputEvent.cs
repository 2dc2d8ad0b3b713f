namespace Pelmora.Engine;

internal enum InputKind
{
    PointerDown, PointerMove, PointerUp, Wheel,

    /// <summary>Any finger, the first one included, which is the pointer as well.</summary>
    FingerDown, FingerMove, FingerUp,
    KeyDown, KeyUp, Text,

    /// <summary>The window was minimised or the system suspends the app; losing the focus is no pause.</summary>
    Paused,
    Resumed,
    FocusGained, FocusLost,

    /// <summary>The surface may have another size, which is read from the host.</summary>
    Resized,
    Quit,
}

/// <summary>
/// One thing that the user or the system did. The pointer is the primary mouse button or the first finger; further buttons aren't
/// reported.
/// </summary>
internal readonly record struct InputEvent(InputKind Kind)
{
    /// <summary>Where the pointer is, in pixels from the surface's upper left corner, y downwards; of a finger in parts of the surface.</summary>
    public Vector2 Position { get; init; }

    /// <summary>When the pointer was pressed, in seconds; a long frame may hear of it much later.</summary>
    public double Time { get; init; }

    /// <summary>Tells one finger from another.</summary>
    public long Finger { get; init; }

    /// <summary>Notches of the wheel: to the right and upwards are positive.</summary>
    public Vector2 Wheel { get; init; }

    public Key Key { get; init; }
    public Modifiers Modifiers { get; init; }

    /// <summary>The key is held and repeats itself.</summary>
    public bool IsRepeat { get; init; }

    /// <summary>What was typed, empty for every other kind.</summary>
    public string Text { get => field ?? ""; init; }
}
