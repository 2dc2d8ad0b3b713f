namespace Pelmora.Engine;

/// <summary>A direction of the interface; also the index of that part of a vector.</summary>
public enum Axis
{
    /// <summary>Width.</summary>
    Horizontal,
    /// <summary>Height.</summary>
    Vertical,
}
