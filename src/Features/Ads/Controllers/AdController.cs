namespace TovraSDK;

/// <summary>Loads the ads of one format ahead, with growing pauses after failures, and keeps what is known of them.</summary>
public abstract partial class AdController : IAdController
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

    /// <inheritdoc/>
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

    /// <inheritdoc/>
    public AdInfo? LastLoadedAdInfo { get; protected set; }

    /// <inheritdoc/>
    public AdWaterfall? LastKnownWaterfall { get; private set; }

    /// <inheritdoc/>
    public IAdMetrics Metrics => Journal;

    /// <inheritdoc/>
    public float LastAdWatchTimeSeconds => _adWatchTimer.Seconds;

    /// <inheritdoc/>
    public abstract bool AdReady { get; }

    /// <inheritdoc/>
    public abstract bool AdVisible { get; }

    /// <inheritdoc/>
    public abstract string AdUnitId { get; }

    /// <inheritdoc/>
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

    /// <inheritdoc/>
    public virtual void Hide() { }

    /// <inheritdoc/>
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
                ULog.LogEvent("ad_exp_backoff", "ad_type", AdType.ToString());
                await Task.Delay(delay, App.Clock, App.Exit);
                timeSpentWaiting = (float)(Time.SinceStart - _backoffStartTime);
                Log.Log($"waited {timeSpentWaiting:F2} s before retry attempt #{_numAttempts}");
            }
        }
        catch (Exception e)
        {
            if (App.Exit.IsCancellationRequested) return;
            ULog.Log(e, $"{Log.PrependMessage}:LoadWithDelay");
        }
        State = ControllerState.Idle;
        DoLoadAd(timeSpentWaiting);
    }
}
