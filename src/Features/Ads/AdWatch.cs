namespace TovraSDK;

/// <summary>What becomes of the ad before a play, and whether the player has earned the play by it.</summary>
/// <param name="owner">Lives as long as there are ads.</param>
/// <param name="ended">Hears that the ad has gone, and whether the play was earned.</param>
sealed class AdWatch(Component owner, Action<bool> ended)
{
    const string AdInProgressKey = "adInProgress";
    const float SecondsAfterAd = 5;
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<AdMediator>();

    AppStatusPlugin? _appStatusPlugin;
    (AdType Type, IAdController By) latest;
    Routine? after;

    /// <inheritdoc cref="AdMediator.AdFinished"/>
    public bool AdFinished { get; set; } = true;

    /// <inheritdoc cref="AdMediator.WasWatchingAd"/>
    public bool WasWatchingAd { get; private set; }

    /// <summary>Whether the next ad is left out. That is so from the beginning of an ad to its end: if the app has ended in between, it was the ad's fault, or enough of it for the player.</summary>
    public static bool SkipsNext
    {
        get => Preferences.GetInt(AdInProgressKey) == 1;
        set
        {
            Preferences.SetInt(AdInProgressKey, value ? 1 : 0);
            Preferences.Save();
        }
    }

    /// <summary>Finds out who tells whether the player leaves the app. Without them an ad has to tell by itself that it was watched.</summary>
    public void FindAppStatus()
    {
        try { _appStatusPlugin = AppStatusPlugin.Instance; }
        catch (Exception e) { log.LogError($"failed to initialize app status plugin: {e.Message}"); }
    }

    /// <summary>Shows an ad; false when that isn't possible now.</summary>
    public bool Show(AdType type, IAdController controller, string? customData)
    {
        latest = (type, controller);
        return controller.Show(customData);
    }

    /// <summary>The controllers call this with 1 when an ad begins, and with 0 when it couldn't be shown.</summary>
    public void AdInProgress(int active)
    {
        SkipsNext = active == 1;
        _appStatusPlugin?.Listen(active == 1);
        after?.Stop();
        if (active == 1) Toggle(true);
        else after = owner.After(SecondsAfterAd, () => Toggle(false));

        void Toggle(bool isWatching)
        {
            WasWatchingAd = isWatching;
            SharedSignIn.EnableAttemptOnAppFocus(!isWatching);
        }
    }

    /// <summary>The controllers call this when the ad counts as watched, before it is closed.</summary>
    public void ReportAdCompletion()
    {
        if (AdFinished) return;
        AdFinished = true;
        log.Log($"AdFinish() - Report {latest.Type.ToString().ToLowerInvariant()} ad finished");
        log.LogEvent("ad_finish", new("ad_type", latest.Type.ToString()), new("ad_network_name", latest.By.LastLoadedAdInfo?.NetworkName ?? ""),
            new("ad_creative_id", latest.By.LastLoadedAdInfo?.CreativeId ?? ""), new("ad_watch_time", latest.By.LastAdWatchTimeSeconds));
    }

    /// <summary>The controllers call this when the ad was closed.</summary>
    public void AdDismissed()
    {
        log.Log("AdDismissed()");
        AdInProgress(0);
        CheckAdFinish();
    }

    void CheckAdFinish()
    {
        log.Log("CheckAdFinish()");
        var (isEarned, line, result) = AdFinished ? (true, "Ad was finish! Granting reward!", "Successful rewarded ad callback")
            : _appStatusPlugin is { } status && !status.CheckIfUserWentHome()
                ? (true, "No rewarded ad finish callback, but user did not go home. Granting reward!", "No rewarded ad callback, but did not go home")
            : (false, "Ad was skipped. Do not grant reward.", "Ad was skipped");
        log.Log(line);
        log.LogEvent("check_ad_watch", new("watched_ad", isEarned ? 1 : 0), new("ad_check_result", result));
        if (!isEarned) log.LogEvent("ad_skipped", new AnalyticsParameter("ad_network_name", latest.By.LastLoadedAdInfo?.NetworkName ?? ""));
        ended(isEarned);
    }
}
