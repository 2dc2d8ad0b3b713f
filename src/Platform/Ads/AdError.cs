namespace Pelmora.Platform;

/// <summary>Why an ad couldn't be loaded or shown.</summary>
public enum AdErrorCode
{
    Unspecified = -1,

    /// <summary>Nobody has an ad.</summary>
    NoFill = 204,

    /// <summary>There is no loaded ad to show.</summary>
    AdNotReady = -24,

    /// <summary>Another ad covers the screen already.</summary>
    AlreadyShowing = -23,
}

/// <summary>What went wrong with an ad.</summary>
public sealed record AdError(AdErrorCode Code, string? Message)
{
    /// <summary>More about it, if the load failed.</summary>
    public string? LoadFailureInfo { get; init; }

    /// <summary>The error's number with the network that had the ad.</summary>
    public int NetworkErrorCode { get; init; }

    /// <summary>The error's text from the network that had the ad.</summary>
    public string? NetworkErrorMessage { get; init; }

    /// <summary>How an ad was looked for.</summary>
    public AdWaterfall? Waterfall { get; init; }
}
