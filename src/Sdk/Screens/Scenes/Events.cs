namespace TovraSDK.Constants;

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
