namespace TovraSDK.Constants;

/// <summary>Keys of the remote configuration that more than one class reads.</summary>
public static class Configs
{
    public const string LATEST_LIVE_BUILD = "latest_live_build";
    public const string INTERSTITIAL_RATE = "interstitial_rate";
    public const string OPINION_SURVEY_ENABLED = "opinion_survey_enabled";
    public const string MAX_AUTH_ATTEMPTS = "max_auth_attempts";
    public const string AUTH_WAIT_TIME_MINUTES = "auth_wait_time_minutes";
}

/// <summary>Messages by which scenes and views tell each other to come and go.</summary>
public static class Events
{
    public const string ON_SIGN_IN = "OnSignIn";
    public const string ON_SHOW_LOADING_SCREEN = "OnShowLoad";
    public const string ON_HIDE_LOADING_SCREEN = "OnHideLoad";
    public const string ON_UNLOAD_DASHBOARD = "OnUnloadDashboard";
    public const string ON_DASHBOARD_UNLOADED = "OnDashboardUnloaded";
    public const string ON_UNLOAD_GAME = "OnUnloadGame";
    public const string ON_UNLOAD_WIN_SCREEN = "OnUnloadWinScreen";
    public const string ON_GAME_UNLOADED = "OnGameUnloaded";
    public const string ON_WIN_SCREEN_UNLOADED = "OnWinScreenUnloaded";
}

/// <summary>Where templates are registered.</summary>
public static class TemplatePaths
{
    public const string ALERT = "Prefabs/Alert";
}

/// <summary>Those who can sign a player in.</summary>
public static class Providers
{
    /// <summary>How players know a provider.</summary>
    public static string IdToName(string providerID) => providerID switch
    {
        "facebook.com" => "Facebook",
        "google.com" => "Google",
        "apple.com" => "Apple",
        _ => providerID,
    };
}
