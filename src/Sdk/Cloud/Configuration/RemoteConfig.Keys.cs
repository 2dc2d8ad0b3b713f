using TovraSDK.Constants;

namespace TovraSDK;

// The keys that only this class reads, and what holds until the back end says otherwise.
public sealed partial class RemoteConfig
{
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
