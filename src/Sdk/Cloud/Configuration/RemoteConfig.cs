using System.Globalization;
using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>
/// Values that the back end can change without a new version of the app. They are fetched at the start, when somebody else signs
/// in and when the dashboard opens; until then, and without a connection, earlier ones or the defaults hold.
/// </summary>
public sealed class RemoteConfig : Singleton<RemoteConfig, DefaultFactory<RemoteConfig>>
{
    const float LongWait = 30;

    // The keys that only this class reads.
    const string
        kENABLE_VERBOSE_LOGGING = "enable_verbose_logging",
        kENABLE_GAME_CHEATS = "enable_game_cheats",
        kFRESH_INSTALL_FREE_PLAYS = "fresh_install_free_plays",
        kENABLE_REFERRALS = "enable_referrals",
        kENABLE_B3_EVENT = "enable_b3_event",
        kENABLE_B3_WALLET = "enable_b3_wallet",
        kAD_METRIC_REPORT_INTERVAL = "ad_metric_report_interval",
        kAD_METRIC_LOAD_WARN_THRESHOLD = "ad_metric_load_warn_threshold",
        kTHRESHOLD_CONSECUTIVE_NOT_READY_REWARDED = "threshold_consecutive_not_ready_rewarded",
        kTHRESHOLD_CONSECUTIVE_NOT_READY_INTERSTITIAL = "threshold_consecutive_not_ready_interstitial",
        kTHRESHOLD_CONSECUTIVE_AD_NOT_READY = "threshold_consecutive_ad_not_ready",
        kTHRESHOLD_CONSECUTIVE_LOAD_FAILURES_REWARDED = "threshold_consecutive_load_failures_rewarded",
        kTHRESHOLD_CONSECUTIVE_LOAD_FAILURES_INTERSTITIAL = "threshold_consecutive_load_failures_interstitial",
        kTHRESHOLD_CONSECUTIVE_LOAD_FAILURES = "threshold_consecutive_load_failures",
        kNC_UPDATE_INTERVAL = "nc_update_interval",
        kNC_URI = "nc_uri",
        kWEB_VIEW_DOMAIN_BLACKLIST = "web_view_domain_blacklist",
        kNC_BACKGROUND_COLOR = "nc_background_color",
        kNC_WINDOW_COLOR_MULTIPLIER = "nc_window_color_multiplier",
        kCACHE_SIZE_BYTES = "cache_size_bytes",
        kCACHE_CLEAR_VERSION_CHANGE = "cache_clear_version_change",
        kBANNER_SHOW_DURATION_SECONDS = "banner_show_duration_seconds",
        kAD_QUALITY_ANALYSIS_TIMEOUT_SECONDS = "ad_quality_analysis_timeout_seconds",
        kWEXLOR_APPLE_AUTH_URL = "wexlor_apple_auth_url",
        kENABLE_AD_TIMER = "enable_ad_timer",
        AbTestPrefix = "ab_";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<RemoteConfig>();
    static readonly Color grey = new(0.5f, 0.5f, 0.5f);

    static RemoteConfig() => App.OnReset(() => OnBecameReady = null);

    /// <summary>Raised each time an attempt to fetch the values has ended, well or not.</summary>
    public static event Action<RemoteConfig>? OnBecameReady;

    /// <summary>Whether the first attempt to fetch the values has ended, well or not.</summary>
    public static bool IsReady => IsCreated && Instance.IsServerRemoteConfigInitialized;

    /// <summary>Whether the defaults are set.</summary>
    public bool IsDefaultRemoteConfigInitialized { get; private set; }

    /// <inheritdoc cref="IsReady"/>
    public bool IsServerRemoteConfigInitialized => Fetch.HasEnded;

    /// <summary>Whether this is the first run of a new version of the app.</summary>
    public bool IsUpdatedVersion => Fetch.IsUpdatedVersion;

    ConfigFetch Fetch => field ??= new(Life, () => TovraCache.SetMaximumSizeBytes(CacheSizeBytes), () =>
    {
        if (App.Running) OnBecameReady?.Invoke(this);
    });

    static string State { set => CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.RemoteConfigState, value); }

    /// <summary>Waits until the first attempt to fetch the values has ended, well or not; makes no service.</summary>
    public static async Task<RemoteConfig> WaitForReadyAsync(CancellationToken token = default)
    {
        while (true)
        {
            token.ThrowIfCancellationRequested();
            App.Exit.ThrowIfCancellationRequested();
            if (CloudManager.IsCreated && IsReady) return Instance;
            await Task.Yield();
        }
    }

    /// <summary>Begins to fetch the values anew.</summary>
    public void UpdateConfigs() => UpdateConfigsAsync().FireAndForget(e => log.Log(e, "RemoteConfig::UpdateConfigs"));

    /// <summary>Fetches the values anew; ends at once while that is under way for the same user.</summary>
    public Task UpdateConfigsAsync()
    {
        log.Log("UpdateConfigs()");
        return IsDefaultRemoteConfigInitialized ? Fetch.FetchDataAsync() : Task.CompletedTask;
    }

    // The values by key: the fetched one, else the default, else the empty text.

    /// <summary>All keys that have a value.</summary>
    public static IEnumerable<string> AllKeys => HostedSettings.Keys;

    /// <summary>A value as text.</summary>
    public static string GetConfig(string key) => HostedSettings.Text(key);

    /// <inheritdoc cref="GetConfig"/>
    public static string GetConfigString(string key) => GetConfig(key);

    /// <summary>A value as truth value; fails on another text.</summary>
    public static bool GetConfigBool(string key) => HostedSettings.Bool(key);

    /// <summary>A value as whole number; fails on another text.</summary>
    public static long GetConfigLong(string key) => HostedSettings.Long(key);

    /// <summary>A value as number; fails on another text.</summary>
    public static double GetConfigDouble(string key)
    {
        try
        {
            return HostedSettings.Double(key);
        }
        catch (FormatException)
        {
            Log.Error($"could not get double from '{GetConfig(key)}' - do you have a default set for {key}?");
            throw;
        }
    }

    /// <summary>All values as texts, by key.</summary>
    public static Dictionary<string, string> GetAllKeyValuePairs() => AllKeys.ToDictionary(key => key, GetConfig);

    /// <summary>The keys of the experiments that this player is part of.</summary>
    public static IEnumerable<string> GetAbTestKeys() => HostedSettings.KeysWith(AbTestPrefix);

    /// <summary>The player's groups in the experiments, by the key of each.</summary>
    public static Dictionary<string, string> GetAbTestKeyValuePairs() => GetAbTestKeys().ToDictionary(key => key, GetConfig);

    /// <summary>Tells the back end with a call to which groups the player belongs; what is in the data already stays.</summary>
    public static void InsertAbTestKvps(Dictionary<string, object?>? data)
    {
        if (data is null || !IsReady) return;
        foreach (var (key, group) in GetAbTestKeyValuePairs())
        {
            if (!data.TryAdd(key, group) && EnvironmentHelper.IsStaging)
                Log.Error($"RemoteConfig: InsertAbTestKeysInto: key '{key}' already exists in data, skipping");
        }
    }

    // The values by name. A text of the back end that can't be read as what it should be is an error, unless said otherwise.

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

    protected override void Started()
    {
        if (WasInitialized) Run(InitializeCloud());
    }

    protected override void OnObjectDestroyed()
    {
        base.OnObjectDestroyed();
        Auth.IdentityChanged -= OnIdentityChanged;
    }

    IEnumerator<Wait> InitializeCloud()
    {
        log.Log("InitializeCloud() - Waiting for the cloud to be ready...");
        State = "waiting_for_cloud";
        var start = Time.SinceStart;
        var appears = new WaitUntilWithTimeout(() => CloudManager.IsAppCreated, null, LongWait, TimeScale.Realtime);
        yield return appears;
        while (appears.TimedOut)
        {
            State = "waiting_for_cloud_long";
            log.LogError($"InitializeCloud() - {Time.SinceStart - start:F2}s have passed, the cloud is not ready ({CloudManager.CurrentState})");
            appears.ClearForReuse();
            yield return appears;
        }
        State = "init_local_defaults";
        HostedSettings.SetDefaults(CreateDefaultValues());
        IsDefaultRemoteConfigInitialized = true;
        log.Log("InitializeDefaults() - RemoteConfig defaults are set.");
        UpdateConfigs();
        yield return Wait.Until(Auth.IsReady);
        Auth.IdentityChanged += OnIdentityChanged;
    }

    void OnIdentityChanged(Auth.IProxyUser user) => UpdateConfigs();

    static Color ParseColorFromStr(string colorStr, Color defaultColor)
    {
        if (Color.TryParse(colorStr, out var color)) return color;
        Log.Error($"failed to parse color from '{colorStr}'");
        return defaultColor;
    }

    // The pages lie on the back end unless it names another place.
    static Dictionary<string, object> CreateDefaultValues() => new()
    {
        [Configs.LATEST_LIVE_BUILD] = App.Version,
        [Configs.INTERSTITIAL_RATE] = -1f,
        [Configs.MAX_AUTH_ATTEMPTS] = 5,
        [Configs.AUTH_WAIT_TIME_MINUTES] = 2,
        [kENABLE_VERBOSE_LOGGING] = false,
        [kENABLE_GAME_CHEATS] = false,
        [kFRESH_INSTALL_FREE_PLAYS] = 3,
        [kENABLE_REFERRALS] = false,
        [kENABLE_B3_EVENT] = false,
        [kENABLE_B3_WALLET] = false,
        [kAD_METRIC_REPORT_INTERVAL] = 168,
        [kAD_METRIC_LOAD_WARN_THRESHOLD] = 360,
        [kTHRESHOLD_CONSECUTIVE_NOT_READY_REWARDED] = 10,
        [kTHRESHOLD_CONSECUTIVE_NOT_READY_INTERSTITIAL] = 10,
        [kTHRESHOLD_CONSECUTIVE_AD_NOT_READY] = 20,
        [kTHRESHOLD_CONSECUTIVE_LOAD_FAILURES_REWARDED] = 10,
        [kTHRESHOLD_CONSECUTIVE_LOAD_FAILURES_INTERSTITIAL] = 10,
        [kTHRESHOLD_CONSECUTIVE_LOAD_FAILURES] = 20,
        [kNC_UPDATE_INTERVAL] = 300,
        [kNC_URI] = URLs.Page("/notification-center/"),
        [kWEB_VIEW_DOMAIN_BLACKLIST] = "",
        [kNC_BACKGROUND_COLOR] = "#8B929F",
        [kNC_WINDOW_COLOR_MULTIPLIER] = "#FFFFFF",
        [kCACHE_SIZE_BYTES] = 26_214_400,
        [kCACHE_CLEAR_VERSION_CHANGE] = false,
        [kBANNER_SHOW_DURATION_SECONDS] = 10.0,
        [kAD_QUALITY_ANALYSIS_TIMEOUT_SECONDS] = 10.0,
        [kWEXLOR_APPLE_AUTH_URL] = URLs.Page("/sign-in/apple"),
    };
}
