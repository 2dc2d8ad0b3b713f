namespace Pelmora.Platform;

/// <summary>Something that happened to an ad.</summary>
/// <param name="AdUnit">The id of the place for which the ad was loaded.</param>
/// <param name="Ad">The ad, if there is one.</param>
public sealed record AdEvent(string AdUnit, AdInfo? Ad = null)
{
    /// <summary>What went wrong, if anything did.</summary>
    public AdError? Error { get; init; }

    /// <summary>What the player gets for having watched the ad.</summary>
    public AdReward? Reward { get; init; }
}

/// <summary>An ad that was loaded.</summary>
/// <param name="NetworkName">Who brought it.</param>
/// <param name="CreativeId">Which ad it is.</param>
/// <param name="Revenue">What it earns, in US dollars.</param>
/// <param name="RevenuePrecision">How the revenue was found out.</param>
/// <param name="Waterfall">How it was found.</param>
public sealed record AdInfo(string? NetworkName, string? CreativeId, double Revenue = 0, string RevenuePrecision = "exact", AdWaterfall? Waterfall = null);

/// <summary>A reward for having watched an ad.</summary>
public sealed record AdReward(string Label, int Amount);
