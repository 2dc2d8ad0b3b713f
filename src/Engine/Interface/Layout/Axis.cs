namespace Pelmora.Engine;

/// <summary>A direction of the interface; as a number, the index of its part of a vector.</summary>
public enum Axis
{
    /// <summary>Sideways: the direction of widths.</summary>
    Horizontal,
    /// <summary>Up and down: the direction of heights.</summary>
    Vertical,
}
