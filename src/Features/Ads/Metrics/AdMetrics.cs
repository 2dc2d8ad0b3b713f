namespace TovraSDK;

/// <summary>Counts what happens to the ads of one format, and tells the analytics.</summary>
public sealed partial class AdMetrics(AdType adType, IAdController controller) : IAdMetrics
{
    const int MostTimes = 20, TimesKept = 10;
    readonly List<float> _loadTimes = [], _failTimes = [];
    readonly ITovraCustomLogger _log = ULogPrefixer.Get(adType.ToString());
    int _loadFailuresInARow;

    /// <inheritdoc/>
    public event IAdMetrics.AdMetricEvent OnMetricEvent = delegate { };

    /// <inheritdoc/>
    public int LoadCount { get; private set; }

    public int LoadFailureCount { get; private set; }

    /// <inheritdoc/>
    public int DisplayFailureCount { get; private set; }

    /// <inheritdoc/>
    public int MaxConsecutiveLoadFailures { get; private set; }

    /// <summary>How often an ad was wanted and none was there.</summary>
    public int NotReadyCount { get; private set; }

    /// <inheritdoc/>
    public int ConsecutiveNotReadyCount { get; private set; }

    /// <inheritdoc/>
    public float AverageLoadTime => _loadTimes.DefaultIfEmpty().Average();

    public float MinLoadTime => _loadTimes.DefaultIfEmpty().Min();

    /// <inheritdoc/>
    public float MaxLoadTime => _loadTimes.DefaultIfEmpty().Max();

    /// <inheritdoc/>
    public float AverageFailTime => _failTimes.DefaultIfEmpty().Average();

    public float MinFailTime => _failTimes.DefaultIfEmpty().Min();

    public float MaxFailTime => _failTimes.DefaultIfEmpty().Max();

    /// <inheritdoc/>
    public float SuccessRatio => LoadCount + LoadFailureCount == 0 ? 1 : (float)LoadCount / (LoadCount + LoadFailureCount);

    /// <summary>An ad was wanted, and there was one.</summary>
    public void LogShowReady() => ConsecutiveNotReadyCount = 0;

    /// <summary>An ad was wanted, and there was none.</summary>
    public void LogNotReady() => Try(nameof(LogNotReady), () =>
    {
        NotReadyCount++;
        ConsecutiveNotReadyCount++;
        Tell(IAdMetrics.MetricEventType.AdNotReady);
    });

    /// <summary>An ad was loaded, some seconds after it was asked for.</summary>
    public void LogLoadSuccess(AdInfo? adInfo, float loadTime) => Try(nameof(LogLoadSuccess), () =>
    {
        _log.LogLong($"AdLoaded event - [{OrEmpty(controller.AdUnitId)}], Network: [{OrEmpty(adInfo?.NetworkName)}]; CID {OrEmpty(adInfo?.CreativeId)}; time: {loadTime:F2} s");
        ULog.LogEvent("ad_loaded", new("ad_type", adType.ToString()), new("ad_network_name", adInfo?.NetworkName ?? ""), new("ad_creative_id", adInfo?.CreativeId ?? ""));
        _loadTimes.Add(loadTime);
        _loadFailuresInARow = 0;
        LoadCount++;
        Tell(IAdMetrics.MetricEventType.AdLoadSuccess);
        Trim(_loadTimes, "Success");
    });

    /// <summary>A load has failed, some seconds after it began.</summary>
    public void LogLoadFailure(AdError? errorInfo, float timeSpentWaiting) => Try(nameof(LogLoadFailure), () =>
    {
        var time = adType is AdType.Banner or AdType.Banned ? "N/A" : $"{timeSpentWaiting:F2}";
        _log.LogError($"LoadFailed({time} s), c: {errorInfo?.Code.ToString() ?? "-1"} - {OrEmpty(errorInfo?.Message)}");
        if (!string.IsNullOrEmpty(errorInfo?.LoadFailureInfo)) _log.LogLong($"Info: {errorInfo.LoadFailureInfo}");
        _log.LogError($"Network error info: {errorInfo?.NetworkErrorCode ?? 0}: {OrEmpty(errorInfo?.NetworkErrorMessage)}");
        ULog.LogEvent("ad_failed_to_load", "ad_type", adType.ToString());
        _failTimes.Add(timeSpentWaiting);
        LoadFailureCount++;
        MaxConsecutiveLoadFailures = Math.Max(MaxConsecutiveLoadFailures, ++_loadFailuresInARow);
        Tell(IAdMetrics.MetricEventType.AdLoadFailed, errorInfo: errorInfo);
        Trim(_failTimes, "Failure");
    });

    /// <summary>A loaded ad couldn't be shown.</summary>
    public void LogDisplayFailure(AdInfo? adInfo, AdError? errorInfo) => Try(nameof(LogDisplayFailure), () =>
    {
        DisplayFailureCount++;
        _log.LogError($"AdDisplayFailed - Error code {errorInfo?.Code.ToString()}; {OrEmpty(errorInfo?.Message)}");
        if (!string.IsNullOrEmpty(errorInfo?.LoadFailureInfo)) _log.LogError($"Ad load failure info: {errorInfo.LoadFailureInfo}");
        _log.LogError($"Network info: Code {errorInfo?.NetworkErrorCode ?? 0}, {OrEmpty(errorInfo?.NetworkErrorMessage)}");
        ULog.LogEvent("ad_failed_to_display", new("ad_type", adType.ToString()), new("error_code", (int)(errorInfo?.Code ?? AdErrorCode.Unspecified)),
            new("ad_network_name", adInfo?.NetworkName ?? ""), new("ad_creative_id", adInfo?.CreativeId ?? ""));
        Tell(IAdMetrics.MetricEventType.DisplayFailed, adInfo, errorInfo);
    });

    void Tell(IAdMetrics.MetricEventType type, AdInfo? adInfo = null, AdError? errorInfo = null) => OnMetricEvent(controller, adType, type, adInfo, errorInfo);

    void Trim(List<float> times, string what)
    {
        if (times.Count < MostTimes) return;
        _log.LogVerbose($"AdMetrics: {what} - have {times.Count} entries, trimming");
        times.RemoveRange(0, times.Count - TimesKept);
    }

    static string OrEmpty(string? text) => string.IsNullOrEmpty(text) ? "<empty>" : text;

    // Counting must never keep ads from working.
    void Try(string name, Action log)
    {
        try { log(); }
        catch (Exception e) { _log.Log(e, name); }
    }
}
