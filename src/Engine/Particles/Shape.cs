namespace Pelmora.Engine;

/// <summary>Where particles begin, around their object: all at one point, unless given. Outwards is away from its middle.</summary>
public readonly record struct Shape
{
    readonly Spread first, second;
    readonly bool isRound;

    Shape(Spread first, Spread second, bool isRound) => (this.first, this.second, this.isRound) = (first, second, isRound);

    /// <summary>Anywhere in a circle, or in the slice of it between two angles.</summary>
    public static Shape Circle(float radius, Spread? arc = null) => Ring((0, radius), arc);

    /// <summary>On a ring, which is as thick as its radius is uncertain, or on the arc between two angles.</summary>
    public static Shape Ring(Spread radius, Spread? arc = null) => new(radius, arc ?? (0, 360), true);

    /// <summary>Anywhere in a rectangle; without height it is a line.</summary>
    public static Shape Box(float width, float height) => new((-width / 2, width / 2), (-height / 2, height / 2), false);

    /// <summary>A place at a fraction of the way round, or from left to right.</summary>
    internal Vector2 Draw(float part)
    {
        if (!isRound) return new(first.At(part), second.Draw());
        // Further out there is more room.
        var radius = MathF.Sqrt(new Spread(first.From * first.From, first.To * first.To).Draw());
        return radius * Towards(second.At(part));
    }

    internal static Vector2 Towards(float degrees)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new(cos, sin);
    }
}
