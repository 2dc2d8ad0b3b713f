namespace Pelmora.Engine;

/// <summary>Four distances from the sides of a rectangle.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    /// <summary>The same distance on all sides.</summary>
    public Edges(float all) : this(all, all, all, all) { }
}
