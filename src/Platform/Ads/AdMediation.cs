namespace Pelmora.Platform;

/// <summary>
/// The service that brings the ads. On a desktop these are the app's own, see <see cref="HouseAd"/>. All events come on the main
/// thread, never inside the call that causes them.
/// </summary>
public static class AdMediation
{
    static AdMediation()
    {
        Reset();
        App.OnReset(Reset);
    }

    /// <summary>How the service answers <see cref="Start"/>.</summary>
    public static Answer StartAnswer { get; set; }

    /// <summary>Raised when the service has started (true), or couldn't.</summary>
    public static Signal<bool> Initialized { get; private set; } = null!;

    /// <summary>Ads that the player watches for a reward.</summary>
    public static FullScreenAds Rewarded { get; private set; } = null!;

    /// <summary>Ads between two games.</summary>
    public static FullScreenAds Interstitial { get; private set; } = null!;

    /// <summary>The ad at the lower edge of the picture.</summary>
    public static BannerAds Banner { get; private set; } = null!;

    /// <summary>Whether the service writes all it does into the log.</summary>
    public static bool IsVerbose { get; set; }

    /// <summary>Whether the player agrees to ads that are chosen for them; the app's own are the same for everybody.</summary>
    public static bool HasUserConsent { get; set; }

    /// <summary>For whom the service brings ads.</summary>
    public static string UserId { get; set; } = "";

    /// <summary>The ids of the places for ads with which the service was started.</summary>
    public static IReadOnlyList<string> AdUnits { get; private set; } = [];

    /// <summary>Starts the service for some places; <see cref="Initialized"/> tells when that is done.</summary>
    public static void Start(params IReadOnlyList<string> adUnits)
    {
        AdUnits = adUnits;
        StartAnswer.Then(Initialized.Raise);
    }

    /// <summary>Tells developers how the service stands: on a desktop, in the log.</summary>
    public static void ShowDebugger() => Log.Info($"Ads for {string.Join(", ", AdUnits)}: rewarded {Rewarded}; interstitial {Interstitial}; banner {Banner}");

    static void Reset()
    {
        (StartAnswer, Initialized, AdUnits) = (Answer.Soon, new(), []);
        (Rewarded, Interstitial, Banner) = (new(AdFormat.Rewarded), new(AdFormat.Interstitial), new());
        (IsVerbose, HasUserConsent, UserId) = (true, false, "");
    }
}
