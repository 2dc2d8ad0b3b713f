namespace Pelmora.Platform;

/// <summary>How an ad was looked for: one network after another was asked.</summary>
public sealed record AdWaterfall(string? Name, string? TestName, IReadOnlyList<AdNetworkResponse> NetworkResponses, long LatencyMilliseconds);

/// <summary>Whether a network was asked for an ad, and had one.</summary>
public enum AdLoadState { NotAttempted, Loaded, Failed }

/// <summary>What one network answered.</summary>
public sealed record AdNetworkResponse(string? NetworkName, AdLoadState LoadState, long LatencyMilliseconds)
{
    /// <summary>What the app is known by to the network: secrets, so never to be logged. A value can itself be such a list.</summary>
    public IReadOnlyDictionary<string, object?> Credentials { get; init; } = new Dictionary<string, object?>();

    /// <summary>Why the network had none.</summary>
    public AdError? Error { get; init; }
}
