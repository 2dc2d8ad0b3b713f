namespace TovraSDK;

// What becomes of the ad before a play, and whether the player has earned the play by it.
public sealed partial class AdMediator
{
    const float SecondsAfterAd = 5;

    /// <summary>Raised when the player has watched the ad and may play.</summary>
    public static event Action AdWatchComplete = delegate { };

    /// <summary>Raised when the player has left the ad before its end.</summary>
    public static event Action AdWatchDismissed = delegate { };

    /// <summary>Whether the ad that was asked for last counts as watched.</summary>
    public bool AdFinished { get; private set; } = true;

    /// <summary>Whether an ad is on screen, or was until a few seconds ago.</summary>
    public bool WasWatchingAd { get; private set; }

    // The controllers call this with 1 when an ad begins, and with 0 when it couldn't be shown.
    void AdInProgress(int active)
    {
        Preferences.SetInt(AdInProgressKey, active);
        Preferences.Save();
        _appStatusPlugin?.Listen(active == 1);
        if (active == 1)
        {
            WasWatchingAd = true;
            SharedSignIn.EnableAttemptOnAppFocus(false);
        }
        else
        {
            After(SecondsAfterAd, () =>
            {
                WasWatchingAd = false;
                SharedSignIn.EnableAttemptOnAppFocus(true);
            });
        }
    }

    // Called when the ad counts as watched, before it is closed.
    void ReportAdCompletion()
    {
        if (AdFinished) return;
        AdFinished = true;
        var type = _adCycle.Peek();
        _log.Log($"AdFinish() - Report {type.ToString().ToLowerInvariant()} ad finished");
        var (controller, ad) = (ControllerOf(type), ControllerOf(type).LastLoadedAdInfo);
        ULog.LogEvent("ad_finish", new("ad_type", type.ToString()), new("ad_network_name", ad?.NetworkName ?? ""),
            new("ad_creative_id", ad?.CreativeId ?? ""), new("ad_watch_time", controller.LastAdWatchTimeSeconds));
    }

    void AdDismissed()
    {
        _log.Log("AdDismissed()");
        AdInProgress(0);
        CheckAdFinish();
    }

    void CheckAdFinish()
    {
        _log.Log("CheckAdFinish()");
        if (AdFinished) Grant("Ad was finish! Granting reward!", "Successful rewarded ad callback");
        else if (_appStatusPlugin is { } status && !status.CheckIfUserWentHome())
            Grant("No rewarded ad finish callback, but user did not go home. Granting reward!", "No rewarded ad callback, but did not go home");
        else
        {
            _log.Log("Ad was skipped. Do not grant reward.");
            TellResult(0, "Ad was skipped");
            ULog.LogEvent("ad_skipped", "ad_network_name", ControllerOf(_adCycle.Peek()).LastLoadedAdInfo?.NetworkName ?? "");
            AdWatchDismissed();
        }
    }

    void Grant(string line, string result)
    {
        _log.Log(line);
        _adCycle.Next();
        TellResult(1, result);
        AdWatchComplete();
    }

    static void TellResult(int watched, string result) => ULog.LogEvent("check_ad_watch", new AnalyticsParameter("watched_ad", watched), new("ad_check_result", result));
}
