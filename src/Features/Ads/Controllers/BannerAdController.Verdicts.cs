/*
 * Holds a loaded banner back until the ad quality service has judged it or a timeout has passed,
 * then offers it to the show loop. OnAdLoaded notes the time and waits in HasVerdict; OnAdAnalyzed
 * and OnAdBlocked note theirs and cancel that wait, after which Decide compares the times. A
 * verdict may also come shortly before the load event. The times are cleared once a banner is
 * offered or dropped as blocked, so they don't count for the next load.
 */
namespace TovraSDK;

// A loaded banner waits until it was looked at. Nothing says to which load a verdict belongs, so they are matched by their times.
public sealed partial class BannerAdController
{
    /// <summary>How far apart a load and a verdict may lie when the verdict came first.</summary>
    public static readonly TimeSpan RecentEventThreshold = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Set while HasVerdict waits; cancelling it ends the wait early.
    /// </summary>
    CancellationTokenSource? _waitForVerdict;
    DateTime _mostRecentlyLoadedTime, _mostRecentlyAnalyzedTime, _mostRecentlyBlockedTime;

    static DateTime Now => App.Clock.GetUtcNow().UtcDateTime;

    static TimeSpan AnalysisTimeout => RemoteConfig.AdQualityAnalysisTimeSpan;

    bool IsRecentlyAnalyzed => BelongsToLoad(_mostRecentlyAnalyzedTime);

    bool IsRecentlyBlocked => BelongsToLoad(_mostRecentlyBlockedTime);

    /// <summary>
    /// Measures from the load to the later verdict, or to now when the load came last. With a load
    /// at 10.0 s and a verdict at 9.5 s, it holds at 10.2 s but no longer at 11.5 s.
    /// </summary>
    bool IsRecentlyLoaded
    {
        get
        {
            var verdict = _mostRecentlyAnalyzedTime > _mostRecentlyBlockedTime ? _mostRecentlyAnalyzedTime : _mostRecentlyBlockedTime;
            return _mostRecentlyLoadedTime <= verdict ? verdict.Approximately(_mostRecentlyLoadedTime, AnalysisTimeout)
                : Now.Approximately(_mostRecentlyLoadedTime, RecentEventThreshold);
        }
    }

    /// <inheritdoc/>
    protected override void OnAdAnalyzed(AdIncident incident)
    {
        // Noted before the wait is cancelled, because Decide reads it when the wait ends.
        _mostRecentlyAnalyzedTime = Now;
        Log.LogLong($"OnAdAnalyzed: {incident.Result} for {incident.Network}/{incident.Format}/{incident.CreativeId}; shouldLoadNewAd: {incident.ShouldLoadNewAd}");
        TellTimeSpent("analyzing ad", _mostRecentlyAnalyzedTime);
        LogAdQualityEvent("ad_quality_ad_analyzed", incident);
        if (State is ControllerState.Ready or ControllerState.DisplayInterval)
        {
            Log.LogError("AdAnalyzed: already ready. Maybe this analysis is very late");
            return;
        }
        State = ControllerState.Ready;
        _waitForVerdict?.Cancel();
    }

    /// <inheritdoc/>
    protected override void OnAdBlocked(AdIncident incident)
    {
        _mostRecentlyBlockedTime = Now;
        State = ControllerState.Idle;
        Log.LogLong($"OnAdBlocked: {incident.Result} for {incident.Network}/{incident.Format}; shouldLoadNewAd: {incident.ShouldLoadNewAd}; CID: {incident.CreativeId}");
        TellTimeSpent("analyzing blocked ad", _mostRecentlyBlockedTime);
        LogAdQualityEvent("ad_quality_ad_blocked", incident);
        _waitForVerdict?.Cancel();
        if (!incident.ShouldLoadNewAd) return;
        // Set again because the cancel above may let OnAdLoaded run on, and OfferBanner there can
        // set Ready.
        State = ControllerState.Idle;
        PrepareNextAd(true);
    }

    async void OnAdLoaded(AdEvent told)
    {
        _mostRecentlyLoadedTime = Now;
        // A verdict that came first has already moved State from LoadingAd to Ready, which
        // explains the milder warning.
        if (State != ControllerState.LoadingAd)
        {
            if (IsRecentlyAnalyzed) Log.LogWarning("ad load event occured after analyze event");
            else Log.LogError($"banner ad loaded event while not loading ad (state {State}, displayed {_bannerIsDisplayed}). This might indicate a logic error");
        }
        LastLoadedAdInfo = told.Ad;
        KeepWaterfall(told.Ad?.Waterfall);
        NumBannersLoaded++;
        Journal.LogLoadSuccess(told.Ad, LoadTime);
        // Without quality checks the banner is offered at once. When the wait ends because the
        // application stops, neither branch below runs.
        if (!EnvironmentHelper.IsAdQualityEnabled) OfferBanner();
        else if (await HasVerdict()) Decide();
        else if (App.Running)
        {
            Log.LogWarning("timeout waiting for ad quality analyze/block event, marking banner ready anyway");
            NumAnalysisMissed++;
            OfferBanner();
        }
    }

    /// <summary>Waits for a verdict on the banner that has just been loaded; false when none comes in time.</summary>
    async Task<bool> HasVerdict()
    {
        _waitForVerdict?.Cancel();
        if (IsRecentlyAnalyzed || IsRecentlyBlocked)
        {
            Log.LogVerbose("recently saw ad quality event, no need to wait");
            return true;
        }
        Log.LogVerbose("waiting for ad quality analyze/block event or timeout");
        var start = Time.SinceStart;
        using var own = _waitForVerdict = CancellationTokenSource.CreateLinkedTokenSource(App.Exit);
        try
        {
            await Task.Delay(AnalysisTimeout, App.Clock, own.Token);
            return false;
        }
        catch (OperationCanceledException)
        {
            Log.LogVerbose($"cancelled wait for ad quality events after {Time.SinceStart - start:F2}s");
            return App.Running;
        }
        finally
        {
            // A newer load may have stored its own source here, which must stay.
            if (_waitForVerdict == own) _waitForVerdict = null;
        }
    }

    void Decide()
    {
        // An analyzed verdict is checked first and wins if both fit. A blocked banner isn't
        // offered, and State stays as OnAdBlocked left it.
        if (IsRecentlyLoaded && IsRecentlyAnalyzed)
        {
            Log.LogVerbose("ad analyzed, ready to show");
            CountVerdict("analyze", _mostRecentlyAnalyzedTime);
            OfferBanner();
        }
        else if (IsRecentlyLoaded && IsRecentlyBlocked)
        {
            Log.LogWarning("ad was blocked, ignoring this load");
            CountVerdict("block", _mostRecentlyBlockedTime);
            ForgetTimes();
        }
        else
        {
            Log.LogError($"unexpected state: recent {IsRecentlyLoaded} ({Age(_mostRecentlyLoadedTime)})/analyzed {IsRecentlyAnalyzed} ({Age(_mostRecentlyAnalyzedTime)})" +
                $"/blocked {IsRecentlyBlocked} ({Age(_mostRecentlyBlockedTime)})");
            OfferBanner();
        }

        // Capped because a cleared time is DateTime.MinValue, which would give billions of
        // seconds.
        static double Age(DateTime time) => Math.Min((Now - time).TotalSeconds, 999.99);
    }

    void OfferBanner()
    {
        ForgetTimes();
        // Ready must be set before the event, since the loop may go on inside it and set
        // DisplayInterval.
        State = ControllerState.Ready;
        Log.LogVerbose("invoking new banner available event");
        try { NewBannerAvailable(); }
        catch (Exception e) { Log.LogError($"error invoking new banner available event: {e}"); }
    }

    void CountVerdict(string what, DateTime verdict)
    {
        NumBannersAnalyzed++;
        if (verdict >= _mostRecentlyLoadedTime) return;
        Log.LogWarning($"ad quality {what} event came before load event, out of order");
        NumVerdictsOutOfOrder++;
    }

    void ForgetTimes()
    {
        Log.LogVerbose("clearing event timestamps");
        _mostRecentlyLoadedTime = _mostRecentlyAnalyzedTime = _mostRecentlyBlockedTime = DateTime.MinValue;
    }

    /// <summary>
    /// A later verdict may take the whole analysis timeout, an earlier one just a second. For a
    /// load at 10.0 s, a verdict at 9.4 s belongs to it and one at 8.5 s doesn't.
    /// </summary>
    bool BelongsToLoad(DateTime verdict) =>
        verdict.Approximately(_mostRecentlyLoadedTime, verdict > _mostRecentlyLoadedTime ? AnalysisTimeout : RecentEventThreshold);

    void TellTimeSpent(string on, DateTime verdict)
    {
        // Negative when the verdict came first, hence Duration in the comparison.
        var spent = verdict - _mostRecentlyLoadedTime;
        if (IsRecentlyLoaded && spent.Duration() < AnalysisTimeout) Log.LogVerbose($"Time spent {on}: {spent.TotalSeconds:F2}s");
    }
}
