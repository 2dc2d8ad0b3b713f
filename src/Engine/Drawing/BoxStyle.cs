namespace Pelmora.Engine;

/// <summary>The look of a rectangle that is drawn sharp at any size: fill, rounded corners and an outline inside its edge.</summary>
public readonly record struct BoxStyle(Color Fill)
{
    /// <summary>The fill at the lower edge, where it differs: the colours run into each other.</summary>
    public Color? FillBelow { get; init; }

    /// <summary>The radius of the corners; half the height or more makes round ends.</summary>
    public float Radius { get; init; }

    /// <summary>The colour of the outline.</summary>
    public Color Outline { get; init; }

    /// <summary>The thickness of the outline; 0 draws none.</summary>
    public float OutlineWidth { get; init; }
}
