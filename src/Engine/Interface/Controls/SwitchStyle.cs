namespace Pelmora.Engine;

/// <summary>The look of a switch, shared by all of one kind.</summary>
public sealed record SwitchStyle
{
    /// <summary>The style of switches that are given no other.</summary>
    public static readonly SwitchStyle Default = new();

    /// <summary>The track while the switch is off.</summary>
    public BoxStyle Off { get; init; } = new(Color.Black.WithAlpha(0.35f)) { Radius = Round, Outline = Color.White.WithAlpha(0.4f), OutlineWidth = 4 };

    /// <summary>The track while the switch is on.</summary>
    public BoxStyle On { get; init; } = new(new(0.2f, 0.72f, 0.48f)) { Radius = Round };

    /// <summary>The knob.</summary>
    public BoxStyle Knob { get; init; } = new(Color.White) { Radius = Round };

    /// <summary>The room between the knob and the edge of the track.</summary>
    public float Gap { get; init; } = 10;

    const float Round = 1000;
}
