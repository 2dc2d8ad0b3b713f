namespace Pelmora.Engine;

/// <summary>The look of a rectangle that is drawn sharp at any size: fill, rounded corners, an outline inside its edge and a shadow.</summary>
public readonly record struct BoxStyle(Color Fill)
{
    /// <summary>The colour into which the fill runs towards the lower edge; none for one colour everywhere.</summary>
    public Color? FillBelow { get; init; }

    /// <summary>The radius of the corners; half the height or more makes round ends.</summary>
    public float Radius { get; init; }

    /// <summary>The colour of the outline.</summary>
    public Color Outline { get; init; }

    /// <summary>The thickness of the outline; 0 draws none.</summary>
    public float OutlineWidth { get; init; }

    /// <summary>The colour of the shadow; a clear one is none.</summary>
    public Color Shadow { get; init; }

    /// <summary>Where the shadow lies, seen from the box.</summary>
    public Vector2 ShadowOffset { get; init; }

    /// <summary>How far the shadow's edge runs out; 0 makes it sharp, like the side of something thick.</summary>
    public float ShadowBlur { get; init; }

    /// <summary>What a box with this area covers, its shadow included.</summary>
    internal Rect Reach(Rect area)
    {
        if (Shadow.A <= 0) return area;
        var shadow = area.Move(ShadowOffset).Grow(ShadowBlur);
        return Rect.Between(Vector2.Min(area.Min, shadow.Min), Vector2.Max(area.Max, shadow.Max));
    }
}
