using System.Globalization;
using TovraSDK.Constants;

namespace TovraSDK;

// The values by name. A text of the back end that can't be read as what it should be is an error, unless said otherwise.
public sealed partial class RemoteConfig
{
    static readonly Color grey = new(0.5f, 0.5f, 0.5f);

    /// <summary>How often an ad may follow a game, in percent; 0 when the text can't be read.</summary>
    public static float InterstitialRate
    {
        get
        {
            var text = GetConfig(Configs.INTERSTITIAL_RATE);
            if (!float.TryParse(text, CultureInfo.InvariantCulture, out var rate)) log.LogError($"failed to parse interstitial rate from '{text}'");
            else if (rate < 0) log.LogWarning("interstitial rate is under bounds, setting interstitial rate to 0%");
            else if (rate > 100) log.LogWarning("interstitial rate is over bounds, setting interstitial rate to 100%");
            return Math.Clamp(rate, 0, 100);
        }
    }

    /// <summary>Whether the analytics get verbose lines of the log, too. Every line asks, so a text that can't be read is a no.</summary>
    public static bool VerboseLoggingEnabled => bool.TryParse(GetConfig(kENABLE_VERBOSE_LOGGING), out var enabled) && enabled;
    public static bool GameCheatsEnabled => GetConfigBool(kENABLE_GAME_CHEATS);
    public static int NumFreePlaysAllowed => (int)GetConfigLong(kFRESH_INSTALL_FREE_PLAYS);
    public static bool ReferralsEnabled => GetConfigBool(kENABLE_REFERRALS);

    /// <summary>Whether the B3 event runs: never, it is over, whatever the back end says.</summary>
    public static bool B3EventEnabled => false;

    /// <summary>Whether there is a wallet for the B3 event: never, the event is over.</summary>
    public static bool B3WalletEnabled => false;
    public static int AdMetricReportIntervalHours => (int)GetConfigLong(kAD_METRIC_REPORT_INTERVAL);
    public static float AdLoadTimeWarnThreshold => (float)GetConfigDouble(kAD_METRIC_LOAD_WARN_THRESHOLD);
    public static int ConsecutiveNotReadyThresholdRewarded => (int)GetConfigLong(kTHRESHOLD_CONSECUTIVE_NOT_READY_REWARDED);
    public static int ConsecutiveNotReadyThresholdInterstitial => (int)GetConfigLong(kTHRESHOLD_CONSECUTIVE_NOT_READY_INTERSTITIAL);
    public static int ConsecutiveNotReadyThreshold => (int)GetConfigLong(kTHRESHOLD_CONSECUTIVE_AD_NOT_READY);
    public static int ConsecutiveLoadFailureThresholdRewarded => (int)GetConfigLong(kTHRESHOLD_CONSECUTIVE_LOAD_FAILURES_REWARDED);
    public static int ConsecutiveLoadFailureThresholdInterstitial => (int)GetConfigLong(kTHRESHOLD_CONSECUTIVE_LOAD_FAILURES_INTERSTITIAL);
    public static int ConsecutiveLoadFailureThreshold => (int)GetConfigLong(kTHRESHOLD_CONSECUTIVE_LOAD_FAILURES);
    public static int NotificationCenterConfigUpdateIntevalSeconds => (int)GetConfigLong(kNC_UPDATE_INTERVAL);

    /// <summary>The page of the notification centre.</summary>
    public static Uri NotificationCenterUri => new(GetConfig(kNC_URI));

    /// <summary>The domains that pages inside the app may not lead to.</summary>
    public static IReadOnlyList<string> WebViewBlacklistedDomains => GetConfig(kWEB_VIEW_DOMAIN_BLACKLIST).Split(',', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>The background of the notification centre; grey when the text can't be read.</summary>
    public static Color NotificationCenterBackgroundColor => ParseColorFromStr(GetConfig(kNC_BACKGROUND_COLOR), grey);

    /// <summary>The tint of the notification centre's window; white when the text can't be read.</summary>
    public static Color NotificationCenterWindowColorMultiplier => ParseColorFromStr(GetConfig(kNC_WINDOW_COLOR_MULTIPLIER), Color.White);

    /// <summary>How many bytes the cache of downloads may take.</summary>
    public static long CacheSizeBytes => GetConfigLong(kCACHE_SIZE_BYTES);
    public static bool ClearCacheOnNewVersion => GetConfigBool(kCACHE_CLEAR_VERSION_CHANGE);
    public static TimeSpan BannerShowTimeSpan => TimeSpan.FromSeconds(GetConfigDouble(kBANNER_SHOW_DURATION_SECONDS));
    public static TimeSpan AdQualityAnalysisTimeSpan => TimeSpan.FromSeconds(GetConfigDouble(kAD_QUALITY_ANALYSIS_TIMEOUT_SECONDS));

    /// <summary>The page that signs in with Apple.</summary>
    public static string WexlorAppleAuthUrl => GetConfig(kWEXLOR_APPLE_AUTH_URL);
    public static bool AdTimerEnabled => GetConfigBool(kENABLE_AD_TIMER);

    /// <summary>The newest version that players have.</summary>
    public static string GetLatestLiveBuild() => GetConfig(Configs.LATEST_LIVE_BUILD);

    static Color ParseColorFromStr(string colorStr, Color defaultColor)
    {
        if (Color.TryParse(colorStr, out var color)) return color;
        Log.Error($"failed to parse color from '{colorStr}'");
        return defaultColor;
    }
}
