namespace Pelmora.Engine;

/// <summary>What the pointer did, as elements of the interface are told it. All places are pixels of the picture, y upwards.</summary>
public readonly record struct Pointer
{
    /// <summary>Where the pointer is.</summary>
    public Vector2 Position { get; init; }

    /// <summary>Where the pointer was pressed.</summary>
    public Vector2 PressPosition { get; init; }

    /// <summary>How far the pointer moved since the element was last told.</summary>
    public Vector2 Delta { get; init; }

    /// <summary>Notches of the wheel: to the right and upwards are positive.</summary>
    public Vector2 Wheel { get; init; }
}
