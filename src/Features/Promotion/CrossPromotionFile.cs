namespace TovraSDK;

/// <summary>A picture or video for another game, and where a tap on it leads.</summary>
public readonly record struct CrossPromotionFile
{
    public CrossPromotionFile(string url, string bundleId, string landingUrl)
    {
        ArgumentNullException.ThrowIfNull(url);
        ArgumentNullException.ThrowIfNull(bundleId);
        ArgumentNullException.ThrowIfNull(landingUrl);
        (Url, BundleId, LandingUrl) = (url, bundleId, landingUrl);
    }

    /// <summary>Nothing to show.</summary>
    public static CrossPromotionFile Empty => default;

    /// <summary>The picture or video.</summary>
    public string? Url { get; }

    /// <summary>The game.</summary>
    public string? BundleId { get; }

    /// <summary>What a tap opens.</summary>
    public string? LandingUrl { get; }

    /// <summary>Reads an entry; what is missing or no text is the empty text.</summary>
    public static CrossPromotionFile From(IReadOnlyDictionary<string, object?>? data)
    {
        if (data is null) return Empty;
        data.CheckHasKeys(missing => Log.Error($"CrossPromotionFile has missing keys: {missing}"), "url", "bundleid", "landingurl");
        return new(data.TextOrEmpty("url"), data.TextOrEmpty("bundleid"), data.TextOrEmpty("landingurl"));
    }

    /// <summary>Whether anything is missing, so that it can't be shown.</summary>
    public bool IsEmpty() => string.IsNullOrEmpty(Url) || string.IsNullOrEmpty(BundleId) || string.IsNullOrEmpty(LandingUrl);

    public override string ToString() => $"Url: {Url}, BundleId: {BundleId}, LandingUrl: {LandingUrl}";
}
