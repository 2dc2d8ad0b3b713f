namespace TovraSDK;

/// <summary>Leaves this app for another one, or for its page in the store.</summary>
[LinkedSingleton(typeof(RootSingleton))]
public sealed class AppRedirect : Singleton<AppRedirect, DefaultFactory<AppRedirect>>
{
    const string PromotionEvent = "app_cross_promote";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<AppRedirect>();
    static readonly Dictionary<string, bool> InstalledAppsCache = [];

    static AppRedirect() => App.OnReset(InstalledAppsCache.Clear);

    /// <summary>Whether an app is on this device; asked once until the player has been elsewhere.</summary>
    public static bool IsAppInstalled(string bundleId)
    {
        if (InstalledAppsCache.TryGetValue(bundleId, out var known)) return known;
        var isInstalled = DeepLinkManager.CreateAppLaunchCommand(bundleId, out var launch);
        launch?.Dispose();
        return InstalledAppsCache[bundleId] = isInstalled;
    }

    /// <summary>The scheme of links that lead into an app.</summary>
    public static string GetUrlSchemeFromBundleId(string bundleId)
    {
        ArgumentNullException.ThrowIfNull(bundleId);
        return bundleId.Replace(".", "");
    }

    /// <summary>Starts another app, or opens its page in the store when it isn't installed.</summary>
    /// <param name="bundleId">The app.</param>
    /// <param name="gameURL">Its page in the store.</param>
    /// <param name="isCrossPromote">Whether the player follows an invitation, which is counted.</param>
    public static void OpenAppOrStoreLink(string bundleId, string? gameURL, bool isCrossPromote)
    {
        log.LogLong($"OpenAppOrStoreLink() for bundle[{bundleId}] and url[{gameURL}]");
        if (bundleId == Device.BundleId)
        {
            Log.Error("AppRedirect: trying to launch ourselves, this is not allowed");
            return;
        }
        Count("app_bundle_id");
        if (DeepLinkManager.CreateAppLaunchCommand(bundleId, out var launch))
        {
            Count("open_app");
            launch.Execute();
        }
        else
        {
            Count("download_app");
            OpenStoreLink(gameURL);
        }

        void Count(string what)
        {
            if (isCrossPromote) log.LogEvent(PromotionEvent, new AnalyticsParameter(what, bundleId));
        }
    }

    /// <summary>Opens a page in the store; by default this app's own.</summary>
    public static void OpenStoreLink(string? gameURL)
    {
        Log.Info("AppRedirect: opening URL");
        var url = string.IsNullOrEmpty(gameURL) ? GameConfig.RateURL : gameURL;
        Log.Info($"AppRedirect: URL: {url}");
        Pelmora.Engine.Links.Open(url);
    }

    /// <summary>Apps may have been installed or removed meanwhile.</summary>
    protected override void AppFocused(bool focused)
    {
        if (focused) InstalledAppsCache.Clear();
    }
}
