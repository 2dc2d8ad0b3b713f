using static TovraSDK.CrashReportCustomKeys;
using Key = TovraSDK.CrashReportCustomKeys.Key;

namespace TovraSDK;

/// <summary>Leads the ads of a format that covers the screen: always has one ready, shows it, and tells how it ended.</summary>
public abstract class FullScreenAdController : AdController
{
    readonly FullScreenAds ads;
    readonly ReportKeys keys;
    double _startLoadTime;

    private protected FullScreenAdController(AdUnitConfig adUnits, AdType adType, FullScreenAds ads, ReportKeys keys, Action<int> adInProgress, Action watched, Action dismissed)
        : base(adUnits, adType, adInProgress, watched, dismissed)
    {
        if (AdUnitId.IsNA()) throw new ArgumentException($"{adType.ToString().ToLowerInvariant()} ad unit id is NA, use BannedAdController instead");
        (this.ads, this.keys) = (ads, keys);
        ads.Clicked.Add(OnAdClicked);
        ads.Displayed.Add(OnAdDisplayed);
        ads.Hidden.Add(OnAdHidden);
        ads.Loaded.Add(OnAdLoaded);
        ads.DisplayFailed.Add(OnAdDisplayFailed);
        ads.LoadFailed.Add(OnAdLoadFailed);
        ads.RevenuePaid.Add(OnRevenuePaid);
        PrepareNextAd(true);
    }

    /// <summary>The keys of crash reports that tell who brought the last ads.</summary>
    private protected sealed record ReportKeys(Key LoadedNetwork, Key LoadedCid, Key DisplayedNetwork, Key DisplayedCid);

    public override bool AdReady => FirstLoadRequestedFlag && ads.IsReady(AdUnitId);

    public override bool AdVisible => throw new NotImplementedException("only a banner knows whether it is visible");

    public override float AdWaitTime => State == ControllerState.LoadingAd ? LoadTime : 0;

    float LoadTime => (float)(Time.SinceStart - _startLoadTime);

    public override bool Show(string? customData)
    {
        if (!base.Show(customData)) return false;
        if (!AdReady)
        {
            TellNotReady();
            return false;
        }
        Journal.LogShowReady();
        LogAdShowForMostRecentlyLoadedAd();
        Log.Log("ad is ready! Now showing.");
        AdInProgress(1);
        var (network, cid) = (LastLoadedAdInfo?.NetworkName ?? "unknown", LastLoadedAdInfo?.CreativeId ?? "unknown");
        Set(Key.AdMediatorLastShownAdType, AdType.ToString());
        Set(Key.AdMediatorLastShownNetwork, network);
        Set(Key.AdMediatorLastShownCid, cid);
        Set(keys.DisplayedNetwork, network);
        Set(keys.DisplayedCid, cid);
        ads.Show(AdUnitId, string.IsNullOrEmpty(customData) ? null : customData);
        ToggleAdWatchTimer(true);
        return true;
    }

    protected override void DoLoadAd(float timeWaited)
    {
        if (AdReady)
        {
            Log.LogVerbose($"DoLoadAd: ad is already ready (current state is {State})");
            State = ControllerState.Ready;
            return;
        }
        Log.LogVerbose("loading ad");
        State = ControllerState.LoadingAd;
        Log.LogEvent("ad_load", new AnalyticsParameter("ad_type", AdType.ToString()));
        _startLoadTime = Time.SinceStart - timeWaited;
        ads.Load(AdUnitId);
        FirstLoadRequestedFlag = true;
    }

    /// <summary>An ad was closed: tells the analytics, then the owner.</summary>
    private protected abstract void Close(Action tellAnalytics);

    /// <summary>Calls the owner, whose failure must not keep the next ad from coming.</summary>
    private protected void TellOwner(Action call, string source)
    {
        try { call(); }
        catch (Exception e) { Log.Log(e, source); }
    }

    private protected virtual void OnAdLoaded(AdEvent told)
    {
        LastLoadedAdInfo = told.Ad ?? LastLoadedAdInfo;
        KeepWaterfall(told.Ad?.Waterfall);
        Set(keys.LoadedNetwork, told.Ad?.NetworkName ?? "unknown");
        Set(keys.LoadedCid, told.Ad?.CreativeId ?? "unknown");
        State = ControllerState.Ready;
        Journal.LogLoadSuccess(told.Ad, LoadTime);
        _startLoadTime = Time.SinceStart;
    }

    private protected virtual void OnAdDisplayFailed(AdEvent told)
    {
        KeepWaterfall(told.Ad?.Waterfall, told.Error?.Waterfall);
        State = ControllerState.Idle;
        ToggleAdWatchTimer(false);
        Journal.LogDisplayFailure(told.Ad, told.Error);
        TellOwner(() =>
        {
            AdInProgress(0);
            AdWasWatched();
        }, $"{GetType().Name}:{nameof(OnAdDisplayFailed)}");
    }

    private protected void LogLine(string label, AdEvent told) =>
        Log.LogLong($"{label}{OrEmpty(told.AdUnit)}, {OrEmpty(told.Ad?.NetworkName)}, {OrEmpty(told.Ad?.CreativeId)}");

    static string OrEmpty(string? text) => string.IsNullOrEmpty(text) ? "<empty>" : text;

    void OnAdLoadFailed(AdEvent told)
    {
        KeepWaterfall(told.Error?.Waterfall);
        Journal.LogLoadFailure(told.Error, LoadTime);
        _startLoadTime = Time.SinceStart;
        State = ControllerState.Idle;
        PrepareNextAd(false);
    }

    void OnAdClicked(AdEvent told)
    {
        LogLine("AdClicked - ", told);
        LogAdEvent("ad_click_evt", told.Ad);
    }

    void OnAdDisplayed(AdEvent told)
    {
        LogLine("AdDisplayed - ", told);
        LogAdEvent("ad_displayed", told.Ad);
    }

    void OnAdHidden(AdEvent told)
    {
        LogLine("AdHidden event - ", told);
        ToggleAdWatchTimer(false);
        Close(() => LogAdEvent("ad_dismissed", told.Ad, new AnalyticsParameter("ad_watch_time", LastAdWatchTimeSeconds)));
        PrepareNextAd(true);
    }

    void TellNotReady()
    {
        Journal.LogNotReady();
        Log.LogLong($"AD NOT READY (waiting {LoadTime:F2} s); State: {State}");
        if (Metrics.ConsecutiveNotReadyCount < 2) return;
        Log.LogWarning($"Not ready {Metrics.ConsecutiveNotReadyCount} times. Avg load {Metrics.AverageLoadTime:F2}s. Success ratio {Metrics.SuccessRatio * 100:F2}%");
    }
}
