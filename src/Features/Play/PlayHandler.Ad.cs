namespace TovraSDK;

// The ad before a game, and the ways in which it can end.
public sealed partial class PlayHandler
{
    const float LongestWait = 5;
    Routine? _adTimeoutCor;

    /// <summary>Shows the ad, if there is one; the game starts at its end, or at once.</summary>
    public void ShowAd()
    {
        Log.Info("PlayHandler: Call AdMediator to show ad.");
        ForgetAd();
        AdMediator.AdWatchComplete += OnAdWatchComplete;
        AdMediator.AdWatchDismissed += OnAdNotWatched;
        try
        {
            WaitingForAdCallback = AdMediator.Instance.ShowAd();
            Log.Info(WaitingForAdCallback ? "Ad show success." : "ad was not shown");
            if (WaitingForAdCallback && _handlerConfig.UseAdTimeout)
            {
                _adTimeoutCor?.Stop();
                _adTimeoutCor = Run(AdNotWatchedTimer());
            }
        }
        catch (Exception e)
        {
            Log.Error("PlayHandler: Exception while showing ad!");
            ULog.Log(e, "PlayHandler:ShowAd");
            WaitingForAdCallback = false;
        }
        if (WaitingForAdCallback) return;
        ForgetAd();
        PostAd();
    }

    /// <summary>Goes on as if the ad had been watched, since nothing tells how it ended.</summary>
    public void OnAdWatchTimedOut()
    {
        Log.Info("PlayHandler: OnAdWatchTimedOut()");
        OnAdWatchComplete();
    }

    /// <inheritdoc/>
    protected override void OnObjectDestroyed()
    {
        base.OnObjectDestroyed();
        ForgetAd();
    }

    void OnAdWatchComplete()
    {
        Log.Info("PlayHandler: OnAdWatchComplete()");
        ForgetAd();
        PostAd();
    }

    void OnAdNotWatched()
    {
        Log.Info("PlayHandler: OnAdNotWatched()");
        ForgetAd();
        PlatformGameManager.Instance?.GameStatus = PlatformGameState.Pause;
        OnAdDismissed();
    }

    void PostAd()
    {
        Log.Info("PlayHandler: PostAd()");
        _adTimeoutCor?.Stop();
        _adTimeoutCor = null;
        if (PostAdWatchFromDashboard || SceneChecker.IsLoadingActive || SceneChecker.IsGameSceneActive) PostAdWatch();
    }

    void ForgetAd()
    {
        WaitingForAdCallback = false;
        AdMediator.AdWatchComplete -= OnAdWatchComplete;
        AdMediator.AdWatchDismissed -= OnAdNotWatched;
    }

    // Counts in game time, which stands still while an ad covers the screen.
    IEnumerator<Wait> AdNotWatchedTimer()
    {
        var start = Time.Now;
        while (WaitingForAdCallback && Time.Now - start < LongestWait) yield return Wait.NextFrame;
        _adTimeoutCor = null;
        if (WaitingForAdCallback)
        {
            ULog.LogError($"AdNotWatchedTimer: Timed out waiting for ad dismiss event in {Time.Now - start:F2} s!");
            AppStatusPlugin.Instance.Listen(false);
            OnAdCallbacksTimedOut();
            OnAdWatchTimedOut();
        }
        else ULog.LogTaggedVerbose($"ad watch timer finished in {Time.Now - start:F2} s without timing out", nameof(AdNotWatchedTimer));
    }
}
