using static TovraSDK.CrashReportCustomKeys;
using Key = TovraSDK.CrashReportCustomKeys.Key;

namespace TovraSDK;

/// <summary>
/// Leads the ad at the lower edge of the picture: loads one ahead, lets it be looked at before the player sees it, and, as long as a
/// banner is wanted, shows one after the other.
/// </summary>
public sealed class BannerAdController : AdController
{
    /// <summary>How far apart a load and a verdict may lie when the verdict came first.</summary>
    public static readonly TimeSpan RecentEventThreshold = TimeSpan.FromSeconds(1);

    readonly BannerAds ads = AdMediation.Banner;
    readonly BannerVerdicts verdicts;
    CancellationTokenSource? _cancelAutoRefresh;
    double _startLoadTime;
    bool _bannerIsDisplayed;

    static BannerAdController() => App.OnReset(() => NumBannersLoaded = NumBannersAnalyzed = NumAnalysisMissed = NumVerdictsOutOfOrder = 0);

    public BannerAdController(AdUnitConfig adUnits, RemoteConfig remoteConfig) : base(adUnits, AdType.Banner, delegate { }, delegate { }, delegate { })
    {
        if (AdUnitId.IsNA()) throw new ArgumentException("banner ad unit id is NA, use BannedAdController instead");
        ArgumentNullException.ThrowIfNull(remoteConfig); // Its values are needed from now on.
        verdicts = new(Log);
        ads.Clicked.Add(OnAdClicked);
        ads.Collapsed.Add(OnAdCollapsed);
        ads.Expanded.Add(OnAdExpanded);
        ads.Loaded.Add(OnAdLoaded);
        ads.LoadFailed.Add(OnAdLoadFailed);
        ads.RevenuePaid.Add(OnRevenuePaid);
        PrepareNextAd(true);
    }

    /// <summary>Raised when a banner can be shown.</summary>
    public event Action NewBannerAvailable = delegate { };

    /// <summary>How many banners were loaded in this run.</summary>
    public static int NumBannersLoaded { get; set; }

    /// <summary>How many of them were judged in time.</summary>
    public static int NumBannersAnalyzed { get; set; }

    /// <summary>How many of them weren't.</summary>
    public static int NumAnalysisMissed { get; set; }

    /// <summary>How many were judged before they were told to be loaded.</summary>
    public static int NumVerdictsOutOfOrder { get; set; }

    public override string AdUnitId => AdUnits.Banner!;

    public override bool AdReady => FirstLoadRequestedFlag && State == ControllerState.Ready;

    public override bool AdVisible => _bannerIsDisplayed;

    public override float AdWaitTime => State == ControllerState.LoadingAd ? LoadTime : 0;

    float LoadTime => (float)(Time.SinceStart - _startLoadTime);

    /// <summary>Begins to show banners; the first one may still be on its way. While that runs, only the custom data is taken.</summary>
    public override bool Show(string? customData)
    {
        ads.CustomData = customData;
        if (_bannerIsDisplayed) Pelmora.Engine.Log.Error("banner ad is already active");
        else if (_cancelAutoRefresh is null) ShowBannersWithAutoRefreshAsync().FireAndForget(e => Log.LogError($"banner ad auto-refresh failed: {e}"));
        return true;
    }

    public override void Hide()
    {
        if (_cancelAutoRefresh is not { } running) return;
        running.Cancel();
        EndShow();
    }

    protected override void DoLoadAd(float timeWaited)
    {
        _startLoadTime = Time.SinceStart;
        ads.RefreshesItself = false;
        if (!FirstLoadRequestedFlag) ads.Background = Color.Black;
        FirstLoadRequestedFlag = true;
        ads.Load(AdUnitId);
        State = ControllerState.LoadingAd;
        Log.LogEvent("ad_load", new AnalyticsParameter("ad_type", AdType.ToString()));
    }

    protected override void OnAdAnalyzed(AdIncident incident)
    {
        Log.LogLong($"OnAdAnalyzed: {incident.Result} for {incident.Network}/{incident.Format}/{incident.CreativeId}; shouldLoadNewAd: {incident.ShouldLoadNewAd}");
        LogAdQualityEvent("ad_quality_ad_analyzed", incident);
        if (State is ControllerState.Ready or ControllerState.DisplayInterval) Log.LogError("AdAnalyzed: already ready. Maybe this analysis is very late");
        else State = ControllerState.Ready;
        verdicts.Analyze();
    }

    protected override void OnAdBlocked(AdIncident incident)
    {
        State = ControllerState.Idle;
        Log.LogLong($"OnAdBlocked: {incident.Result} for {incident.Network}/{incident.Format}; shouldLoadNewAd: {incident.ShouldLoadNewAd}; CID: {incident.CreativeId}");
        LogAdQualityEvent("ad_quality_ad_blocked", incident);
        verdicts.Block();
        if (incident.ShouldLoadNewAd) PrepareNextAd(true);
    }

    async Task ShowBannersWithAutoRefreshAsync()
    {
        if (!App.Running)
        {
            Log.LogWarning("not starting banner auto-refresh because application is not playing");
            return;
        }
        Log.Log($"starting auto-refresh sequence ({State})");
        var (showDuration, shown) = (RemoteConfig.BannerShowTimeSpan, 0);
        using var own = _cancelAutoRefresh = new();
        using var life = (AdMediator.IsCreated ? AdMediator.Instance : null).DestroyedOrExitedCancellationToken(out var ended);
        using var either = CancellationTokenSource.CreateLinkedTokenSource(own.Token, ended);
        ToggleAdWatchTimer(true);
        try
        {
            await WaitUntilBannerCanBeShownAsync(either.Token);
            while (true)
            {
                either.Token.ThrowIfCancellationRequested();
                Log.Log($"showing banner #{++shown} in auto refresh sequence");
                ShowLoadedBanner();
                Log.LogVerbose($"waiting {showDuration.TotalSeconds} seconds");
                State = ControllerState.DisplayInterval;
                await Task.Delay(showDuration, App.Clock, either.Token);
                Log.LogVerbose("loading next banner ad");
                State = ControllerState.Idle;
                PrepareNextAd(true);
                await WaitUntilBannerCanBeShownAsync(either.Token); // The old one stays until then.
                Log.LogVerbose("next banner ad is ready");
            }
        }
        catch (OperationCanceledException)
        {
            Log.Log($"auto-refresh task finished; showed {shown} banners total");
        }
        finally
        {
            if (_cancelAutoRefresh == own) EndShow();
        }
    }

    void EndShow()
    {
        _cancelAutoRefresh = null;
        var wasDisplayed = _bannerIsDisplayed;
        HideBanner();
        ToggleAdWatchTimer(false);
        if (State == ControllerState.DisplayInterval)
        {
            Log.LogVerbose("was in display interval when cancelled, so banner is still ready");
            State = ControllerState.Ready;
        }
        if (App.Running && State == ControllerState.Idle) PrepareNextAd(wasDisplayed);
    }

    void ShowLoadedBanner()
    {
        if (!_bannerIsDisplayed) Set(Key.BannerVisible, "True");
        _bannerIsDisplayed = true;
        ads.Show();
        LogAdShowForMostRecentlyLoadedAd();
        ads.RefreshesItself = false;
    }

    bool IsBannerReadyToShow()
    {
        switch (State)
        {
            case ControllerState.Idle:
                Log.LogError("idle; starting load");
                PrepareNextAd(true);
                return false;
            case ControllerState.DisplayInterval:
                Log.LogError("in DisplayInterval - state wasn't reset. Already ready");
                State = ControllerState.Ready;
                return true;
            default:
                return State == ControllerState.Ready;
        }
    }

    async Task WaitUntilBannerCanBeShownAsync(CancellationToken token)
    {
        if (IsBannerReadyToShow()) return;
        var available = MainThread.Completion<bool>();
        NewBannerAvailable += Complete;
        try
        {
            using var cancelled = token.Register(() =>
            {
                Log.LogWarning("canceling wait for banner to load");
                available.TrySetCanceled(token);
            });
            await available.Task;
        }
        finally
        {
            NewBannerAvailable -= Complete;
        }

        void Complete() => available.TrySetResult(true);
    }

    async void OnAdLoaded(AdEvent told)
    {
        verdicts.Load();
        if (State != ControllerState.LoadingAd)
        {
            if (verdicts.IsRecentlyAnalyzed) Log.LogWarning("ad load event occured after analyze event");
            else Log.LogError($"banner ad loaded event while not loading ad (state {State}, displayed {_bannerIsDisplayed}). This might indicate a logic error");
        }
        LastLoadedAdInfo = told.Ad;
        KeepWaterfall(told.Ad?.Waterfall);
        NumBannersLoaded++;
        Journal.LogLoadSuccess(told.Ad, LoadTime);
        if (!EnvironmentHelper.IsAdQualityEnabled) OfferBanner();
        else if (await verdicts.HasVerdict()) Decide();
        else if (App.Running)
        {
            Log.LogWarning("timeout waiting for ad quality analyze/block event, marking banner ready anyway");
            NumAnalysisMissed++;
            OfferBanner();
        }
    }

    void Decide()
    {
        if (!verdicts.IsRecentlyLoaded || !(verdicts.IsRecentlyAnalyzed || verdicts.IsRecentlyBlocked))
        {
            Log.LogError($"unexpected state: {verdicts}");
            OfferBanner();
            return;
        }
        NumBannersAnalyzed++;
        if (verdicts.CameBeforeLoad)
        {
            Log.LogWarning($"ad quality {(verdicts.IsRecentlyAnalyzed ? "analyze" : "block")} event came before load event, out of order");
            NumVerdictsOutOfOrder++;
        }
        if (verdicts.IsRecentlyAnalyzed)
        {
            Log.LogVerbose("ad analyzed, ready to show");
            OfferBanner();
        }
        else
        {
            Log.LogWarning("ad was blocked, ignoring this load");
            verdicts.Forget();
        }
    }

    void OfferBanner()
    {
        verdicts.Forget();
        State = ControllerState.Ready;
        Log.LogVerbose("invoking new banner available event");
        try { NewBannerAvailable(); }
        catch (Exception e) { Log.LogError($"error invoking new banner available event: {e}"); }
    }

    void OnAdLoadFailed(AdEvent told)
    {
        KeepWaterfall(told.Error?.Waterfall);
        Journal.LogLoadFailure(told.Error, LoadTime);
        verdicts.Forget();
        State = ControllerState.Idle;
        PrepareNextAd(false);
    }

    void OnAdClicked(AdEvent told)
    {
        Log.Log("AdClicked event");
        LogAdEvent("ad_click_evt", told.Ad);
    }

    void OnAdExpanded(AdEvent told)
    {
        Log.Log("AdExpanded event");
        Log.LogEvent("ad_banner_expanded", NamesOf(told.Ad));
    }

    void OnAdCollapsed(AdEvent told)
    {
        Log.Log("AdCollapsed event");
        Log.LogEvent("ad_banner_collapsed", NamesOf(told.Ad));
    }

    static AnalyticsParameter[] NamesOf(AdInfo? ad) => [new("ad_network_name", ad?.NetworkName ?? ""), new("ad_creative_id", ad?.CreativeId ?? "")];

    void HideBanner()
    {
        if (!_bannerIsDisplayed) return;
        _bannerIsDisplayed = false;
        ads.Hide();
        Set(Key.BannerVisible, "False");
        Log.LogVerbose("banner ad dismissed");
        Log.LogEvent("ad_dismissed", [.. NamesOf(LastLoadedAdInfo), new("ad_watch_time", LastAdWatchTimeSeconds)]);
    }
}
