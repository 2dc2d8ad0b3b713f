namespace Velkard;

/// <summary>What sits on the rim of a target from the start. Angles are in degrees, clockwise from its right-hand side.</summary>
public sealed record LevelVariation
{
    /// <summary>The chance that the apples appear.</summary>
    public float applePosibility { get; init; } = 0.5f;

    /// <summary>Where the apples are.</summary>
    public IReadOnlyList<float> AppleAngles { get; init; } = [];

    /// <summary>Where knives are stuck already.</summary>
    public IReadOnlyList<float> KnifeAngles { get; init; } = [];
}
