namespace TovraSDK;

/// <summary>Loads the ads of one format ahead, with growing pauses after failures, and keeps what is known of them.</summary>
public abstract class AdController : IAdController
{
    const int MostDoublings = 6;

    readonly AdWatchTimer _adWatchTimer = new();
    double _backoffStartTime;
    int _numAttempts;

    /// <param name="adUnits">The places for ads; a copy is kept.</param>
    /// <param name="adType">The format.</param>
    /// <param name="adInProgress">Called with 1 when an ad begins, and with 0 when it then couldn't be shown.</param>
    /// <param name="watched">Called when an ad counts as watched.</param>
    /// <param name="adDismissed">Called when an ad was closed.</param>
    protected AdController(AdUnitConfig adUnits, AdType adType, Action<int> adInProgress, Action watched, Action adDismissed)
    {
        ArgumentNullException.ThrowIfNull(adUnits);
        ArgumentNullException.ThrowIfNull(adInProgress);
        ArgumentNullException.ThrowIfNull(watched);
        ArgumentNullException.ThrowIfNull(adDismissed);
        (AdUnits, AdInProgress, AdWasWatched, AdWasDismissed) = (adUnits.Clone(), adInProgress, watched, adDismissed);
        if (AdUnits.IsEmpty) throw new ArgumentException("ad unit ids empty", nameof(adUnits));
        (Log, AdType) = (ULogPrefixer.Get(GetType().Name), adType);
        State = ControllerState.Idle;
        Journal = new(adType, this);
        AdQuality.Analyzed.Add(FilterAdAnalyzed);
        AdQuality.Blocked.Add(FilterAdBlocked);
        AdQuality.Reported.Add(FilterAdIncident);
    }

    public ControllerState State
    {
        get;
        protected set
        {
            if (value != field) Log.LogVerbose($"state changed to {value}");
            field = value;
            if (StateKey is { } key) CrashReportCustomKeys.Set(key, value.ToString());
        }
    }

    public AdInfo? LastLoadedAdInfo { get; protected set; }

    public AdWaterfall? LastKnownWaterfall { get; private set; }

    public IAdMetrics Metrics => Journal;

    public float LastAdWatchTimeSeconds => _adWatchTimer.Seconds;

    public abstract bool AdReady { get; }

    public abstract bool AdVisible { get; }

    public abstract string AdUnitId { get; }

    public abstract float AdWaitTime { get; }

    protected AdUnitConfig AdUnits { get; }

    protected Action<int> AdInProgress { get; }

    protected Action AdWasWatched { get; }

    protected Action AdWasDismissed { get; }

    protected ITovraCustomLogger Log { get; }

    protected AdType AdType { get; }

    protected AdMetrics Journal { get; }

    /// <summary>Whether an ad was ever asked for.</summary>
    protected bool FirstLoadRequestedFlag { get; set; }

    CrashReportCustomKeys.Key? StateKey => AdType switch
    {
        AdType.Rewarded => CrashReportCustomKeys.Key.RewardedAdState,
        AdType.Interstitial => CrashReportCustomKeys.Key.InterstitialAdState,
        AdType.Banner => CrashReportCustomKeys.Key.BannerAdState,
        _ => null,
    };

    /// <summary>Answers whether it is worth to try to show the ad; where there is none and none is on its way, it begins to load one.</summary>
    public virtual bool Show(string? customData)
    {
        if (_adWatchTimer.IsRunning) _adWatchTimer.Reset();
        switch (AdReady, State)
        {
            case (false, ControllerState.Idle):
                Log.LogWarning("not banned, but idle with no ad ready - trigger ad load so we're not stuck");
                PrepareNextAd(false);
                return false;
            case (false, ControllerState.Ready):
                Log.LogError($"ad not ready, but state is {State}. Forcing new load");
                PrepareNextAd(false);
                return false;
            case (true, not ControllerState.Ready):
                Log.LogError($"AdReady = {AdReady} but State = {State}");
                State = ControllerState.Ready;
                return true;
            default:
                return true;
        }
    }

    public virtual void Hide() { }

    public void CancelWatchTimer() => _adWatchTimer.Stop();

    /// <summary>Asks for the next ad: at once, or after a pause when the last load has failed.</summary>
    public virtual void PrepareNextAd(bool lastLoadSuccessful)
    {
        Log.LogVerbose($"PrepareNextAd, {lastLoadSuccessful}");
        if (AdReady)
        {
            Log.LogError("PrepareNextAd failed - reason: ad is already ready");
            State = ControllerState.Ready;
        }
        else if (State == ControllerState.LoadingAd) Log.LogError("PrepareNextAd: already loading an ad");
        else if (State == ControllerState.ExpBackoffDelay)
            Log.LogError($"PrepareNextAd: already waiting for backoff ({Time.SinceStart - _backoffStartTime:F2}s so far); ignoring");
        else LoadWithExponentialDelay(lastLoadSuccessful);
    }

    /// <summary>Asks the service for an ad.</summary>
    /// <param name="timeWaited">The seconds that this load has waited for its turn.</param>
    protected abstract void DoLoadAd(float timeWaited);

    /// <summary>Begins to count how long the ad is watched, or ends that.</summary>
    protected void ToggleAdWatchTimer(bool startTimer)
    {
        if (startTimer) _adWatchTimer.Restart();
        else if (_adWatchTimer.IsRunning)
        {
            _adWatchTimer.Stop();
            Log.Log($"watch duration: {_adWatchTimer.Seconds:F2} s");
        }
    }

    /// <summary>Keeps the newest report on how an ad was looked for that says anything.</summary>
    protected void KeepWaterfall(params ReadOnlySpan<AdWaterfall?> oldestToNewest) =>
        LastKnownWaterfall = GetMostRecentWaterfall([LastKnownWaterfall, .. oldestToNewest]);

    /// <summary>The last record of a list that says anything.</summary>
    public static AdWaterfall? GetMostRecentWaterfall(params IReadOnlyList<AdWaterfall?> oldestToNewest) => oldestToNewest.LastOrDefault(record => !IsWaterfallEmpty(record));

    static bool IsWaterfallEmpty(AdWaterfall? record) => record is null || (string.IsNullOrEmpty(record.Name) && record.LatencyMilliseconds == 0);

    // The next load begins inside this call when the last one went well.
    async void LoadWithExponentialDelay(bool lastLoadSuccessful)
    {
        var timeSpentWaiting = 0f;
        try
        {
            if (lastLoadSuccessful)
            {
                _numAttempts = 0;
                Log.LogVerbose("last load was successful; reset exp delay attempt counter");
            }
            else
            {
                _numAttempts++;
                var delay = TimeSpan.FromSeconds(Math.Pow(2, Math.Min(MostDoublings, _numAttempts)));
                Log.LogVerbose($"will wait {delay.TotalSeconds:F2} s before ad load retry #{_numAttempts}");
                _backoffStartTime = Time.SinceStart;
                State = ControllerState.ExpBackoffDelay;
                Log.LogEvent("ad_exp_backoff", new AnalyticsParameter("ad_type", AdType.ToString()));
                await Task.Delay(delay, App.Clock, App.Exit);
                timeSpentWaiting = (float)(Time.SinceStart - _backoffStartTime);
                Log.Log($"waited {timeSpentWaiting:F2} s before retry attempt #{_numAttempts}");
            }
        }
        catch (Exception e)
        {
            if (App.Exit.IsCancellationRequested) return;
            Log.Log(e, $"{Log.PrependMessage}:LoadWithDelay");
        }
        State = ControllerState.Idle;
        DoLoadAd(timeSpentWaiting);
    }

    // What the analytics hear of ads, and what the service that looks at ads has found out about them.

    /// <summary>An ad may be shown.</summary>
    protected virtual void OnAdAnalyzed(AdIncident incident)
    {
        if (incident.Result == AdAnalysis.NotAnalyzedAdNetworkAdapterNotSupported)
            Log.LogWarning($"OnAdAnalyzed: {incident.Result} for {incident.Network}/{incident.Format}; shouldLoadNewAd: {incident.ShouldLoadNewAd}");
        else Log.LogLong($"OnAdAnalyzed: {incident.Result} for {incident.Network}/{incident.Format}; shouldLoadNewAd: {incident.ShouldLoadNewAd}");
        LogAdQualityEvent("ad_quality_ad_analyzed", incident);
    }

    /// <summary>An ad must not be shown.</summary>
    protected virtual void OnAdBlocked(AdIncident incident)
    {
        Log.LogLong($"OnAdBlocked: {incident.Result} for {incident.Network}/{incident.Format}; shouldLoadNewAd: {incident.ShouldLoadNewAd}");
        if (incident.ShouldLoadNewAd)
        {
            State = ControllerState.Idle;
            if (AdReady) Log.LogWarning("incident data says we should load a new ad, but ad is already ready");
            PrepareNextAd(true);
        }
        LogAdQualityEvent("ad_quality_ad_blocked", incident);
    }

    /// <summary>Tells the analytics what an ad has earned.</summary>
    protected void OnRevenuePaid(AdEvent told)
    {
        if (told.Ad is not { } ad || told.AdUnit != AdUnitId) return;
        AnalyticsEvents.SendAdRevenueEvent(AdUnitId, ad.NetworkName ?? "unknown", AdType, ad.CreativeId ?? "unknown", ad.Revenue, ad.RevenuePrecision);
    }

    /// <summary>Tells the analytics that the ad is shown which was loaded last.</summary>
    protected void LogAdShowForMostRecentlyLoadedAd() => Log.LogEvent("ad_show",
        new("ad_type", AdType.ToString()), new("ad_network_name", LastLoadedAdInfo?.NetworkName ?? "<none>"), new("ad_creative_id", LastLoadedAdInfo?.CreativeId ?? ""));

    /// <summary>Tells the analytics what has happened to an ad.</summary>
    protected void LogAdEvent(string name, AdInfo? ad, params ReadOnlySpan<AnalyticsParameter> more) => Log.LogEvent(name,
        [new("ad_type", AdType.ToString()), new("ad_network_name", ad?.NetworkName ?? ""), new("ad_creative_id", ad?.CreativeId ?? ""), .. more]);

    /// <summary>Tells the analytics what was found out about an ad.</summary>
    protected void LogAdQualityEvent(string eventName, AdIncident incident)
    {
        List<AnalyticsParameter> parameters =
        [
            new("ad_network_name", incident.Network), new("ad_type", AdType.ToString()), new("ad_creative_id", incident.CreativeId ?? ""),
            new("ad_quality_analyze_result", incident.Result.ToString()),
        ];
        AddUnlessEmpty("ad_quality_block_reason", string.Join(';', incident.BlockReasons));
        AddUnlessEmpty("ad_quality_report_reason", string.Join(';', incident.ReportReasons));
        AddUnlessEmpty("ad_quality_user_defined_domain", incident.UserDefinedDomain);
        AddUnlessEmpty("ad_quality_user_defined_app", incident.UserDefinedApp);
        Log.LogEvent(eventName, [.. parameters]);

        void AddUnlessEmpty(string name, string? value)
        {
            if (!string.IsNullOrEmpty(value)) parameters.Add(new(name, value));
        }
    }

    void FilterAdAnalyzed(AdIncident incident) => Hear(incident, OnAdAnalyzed, nameof(OnAdAnalyzed));

    void FilterAdBlocked(AdIncident incident) => Hear(incident, OnAdBlocked, nameof(OnAdBlocked));

    void FilterAdIncident(AdIncident incident) => Hear(incident, OnAdIncident, nameof(OnAdIncident));

    void Hear(AdIncident incident, Action<AdIncident> react, string name)
    {
        if (!IsForThisController(incident)) return;
        if (EnvironmentHelper.IsStaging && incident.AdUnit != AdUnitId) Pelmora.Engine.Log.Error("Ad quality event has matching ad format but different ad unit id");
        try
        {
            ThreadDetect.ThrowIfNotMainThread();
            react(incident);
        }
        catch (Exception e)
        {
            Log.Log(e, $"{Log.PrependMessage}:{name}");
        }
    }

    void OnAdIncident(AdIncident incident)
    {
        Log.LogLong($"OnAdIncident: {incident.Result}/{incident.Network}; CID {incident.CreativeId}; new load: {incident.ShouldLoadNewAd}");
        for (var i = 0; i < incident.BlockReasons.Count; i++) Log.LogLong($"Block reason {i + 1}: {incident.BlockReasons[i]}");
        for (var i = 0; i < incident.ReportReasons.Count; i++) Log.LogLong($"Report reason {i + 1}: {incident.ReportReasons[i]}");
        LogAdQualityEvent("ad_quality_ad_incident", incident);
    }

    bool IsForThisController(AdIncident incident)
    {
        switch (incident.Format)
        {
            case AdFormat.Banner: return AdType == AdType.Banner;
            case AdFormat.Interstitial: return AdType == AdType.Interstitial;
            case AdFormat.Rewarded: return AdType == AdType.Rewarded;
            case AdFormat.Native or AdFormat.RewardedInterstitial or AdFormat.SplashScreen:
                Pelmora.Engine.Log.Error($"Ad quality event for ad format we don't use was ignored: {incident.Format}");
                return false;
            default: return false;
        }
    }
}
