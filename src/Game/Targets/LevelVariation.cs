namespace Velkard;

/// <summary>What sits on the rim of a target from the start. Angles are in degrees, clockwise from its right-hand side.</summary>
public sealed record LevelVariation
{
    /// <summary>The chance that the apples appear.</summary>
    public float applePosibility { get; init; } = 0.5f;

    /// <summary>Where the apples are, in degrees clockwise from the right-hand side.</summary>
    public IReadOnlyList<float> AppleAngles { get; init; } = [];

    /// <summary>Where knives are stuck from the start, in degrees clockwise from the right-hand side.</summary>
    public IReadOnlyList<float> KnifeAngles { get; init; } = [];
}
