namespace Pelmora.Platform;

/// <summary>The service that looks at every ad before the player does. It judges also when it was never started.</summary>
public static class AdQuality
{
    static AdQuality()
    {
        Reset();
        App.OnReset(Reset);
    }

    /// <summary>How the service answers <see cref="Start"/>; with no, that call fails.</summary>
    public static Answer StartAnswer { get; set; }

    /// <summary>How the service judges a loaded ad: with no, it is blocked.</summary>
    public static Answer VerdictAnswer { get; set; }

    /// <summary>Raised when the service has started, with what it says about that.</summary>
    public static Signal<string> Started { get; private set; } = null!;

    /// <summary>Raised when an ad was looked at and may be shown.</summary>
    public static Signal<AdIncident> Analyzed { get; private set; } = null!;

    /// <summary>Raised when an ad must not be shown.</summary>
    public static Signal<AdIncident> Blocked { get; private set; } = null!;

    /// <summary>Raised when something about an ad is worth a report.</summary>
    public static Signal<AdIncident> Reported { get; private set; } = null!;

    /// <summary>Starts the service; <see cref="Started"/> tells when that is done.</summary>
    public static void Start(AdQualitySettings settings)
    {
        ArgumentException.ThrowIfNullOrEmpty(settings.ApiKey);
        if (!StartAnswer.IsYes) throw new InvalidOperationException("The ad quality service can't start.");
        StartAnswer.Then(_ => Started.Raise("started"));
    }

    /// <summary>Tells developers how the service stands: on a desktop, in the log.</summary>
    public static void ShowDashboard() => Log.Info($"Ad quality: loaded ads are {(VerdictAnswer.IsYes ? "allowed" : "blocked")}");

    internal static void Judge(AdEvent loaded, AdFormat format) => VerdictAnswer.Then(isYes =>
    {
        var incident = new AdIncident(loaded.AdUnit, loaded.Ad?.NetworkName ?? "", loaded.Ad?.CreativeId, format);
        if (isYes) Analyzed.Raise(incident);
        else Blocked.Raise(incident with { Result = AdAnalysis.Blocked, ShouldLoadNewAd = true });
    });

    static void Reset() => (StartAnswer, VerdictAnswer, Started, Analyzed, Blocked, Reported) = (Answer.Soon, Answer.Soon, new(), new(), new(), new());
}

/// <summary>What the service that looks at ads has to know.</summary>
/// <param name="ApiKey">By what it knows the app; a secret.</param>
public sealed record AdQualitySettings(string ApiKey)
{
    public IReadOnlyList<WatchedBanner> Banners { get; init; } = [];
    public IReadOnlyList<string> Interstitials { get; init; } = [];
    public IReadOnlyList<string> Rewarded { get; init; } = [];
}

/// <summary>Where a banner is to be looked for; -1 leaves a place open.</summary>
public sealed record WatchedBanner(string AdUnit, int X, int Y, string Position);
