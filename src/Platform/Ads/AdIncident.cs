namespace Pelmora.Platform;

/// <summary>What was found out about an ad.</summary>
public enum AdAnalysis { Clean, Reported, Blocked, NotAnalyzedAdNetworkAdapterNotSupported }

/// <summary>A judgement on an ad.</summary>
public sealed record AdIncident(string AdUnit, string Network, string? CreativeId, AdFormat Format)
{
    public AdAnalysis Result { get; init; }

    /// <summary>Whether the app shall load another ad in its place.</summary>
    public bool ShouldLoadNewAd { get; init; }

    public IReadOnlyList<string> BlockReasons { get; init; } = [];
    public IReadOnlyList<string> ReportReasons { get; init; } = [];

    /// <summary>The app that is advertised, where the maker has banned it.</summary>
    public string? UserDefinedApp { get; init; }

    /// <summary>The site to which the ad leads, where the maker has banned it.</summary>
    public string? UserDefinedDomain { get; init; }
}
