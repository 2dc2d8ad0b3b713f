namespace Pelmora.Engine;

/// <summary>What the pointer did, as elements of the interface are told it. All places are pixels of the picture, y upwards.</summary>
public readonly record struct Pointer
{
    /// <summary>Where it is.</summary>
    public Vector2 Position { get; init; }

    /// <summary>Where it was pressed.</summary>
    public Vector2 PressPosition { get; init; }

    /// <summary>How far it moved since the element was last told.</summary>
    public Vector2 Delta { get; init; }

    /// <summary>Notches of the wheel: to the right and upwards are positive.</summary>
    public Vector2 Wheel { get; init; }
}
