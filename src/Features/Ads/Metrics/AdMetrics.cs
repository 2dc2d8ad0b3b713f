/*
 * Keeps the counts and recent times of one ad format and passes each change on. The Log methods
 * are the way in: each updates its counts, and the ones for failures, loads and missing ads then
 * raise OnMetricEvent through Tell, so that a listener reading the properties sees the new values.
 * They run inside Try, which logs whatever the counting or a listener throws. The averages and
 * extremes come from two short lists, while the counts cover the whole life of the object.
 * ToString and the Describe methods turn it all into text.
 */
using System.Text;

namespace TovraSDK;

/// <summary>Counts what happens to the ads of one format, and tells the analytics.</summary>
public sealed class AdMetrics(AdType adType, IAdController controller) : IAdMetrics
{
    /// <summary>
    /// A list that reaches 20 entries is cut to its latest 10. The times therefore describe recent
    /// loads only, while LoadCount and LoadFailureCount go on counting.
    /// </summary>
    const int MostTimes = 20, TimesKept = 10;
    const int TimesShown = 5;
    const string Secret = "***";

    readonly List<float> _loadTimes = [], _failTimes = [];
    readonly ITovraCustomLogger log = ULogPrefixer.Get(adType.ToString());
    /// <summary>
    /// The current streak of failed loads, ended by a successful one. It is seen outside only
    /// through MaxConsecutiveLoadFailures.
    /// </summary>
    int _loadFailuresInARow;

    /// <summary>
    /// Starts with an empty handler, so that Tell can raise it without a check for null.
    /// </summary>
    public event IAdMetrics.AdMetricEvent OnMetricEvent = delegate { };

    public int LoadCount { get; private set; }

    public int LoadFailureCount { get; private set; }

    public int DisplayFailureCount { get; private set; }

    /// <summary>
    /// The longest streak so far. A successful load ends the streak but doesn't lower this.
    /// </summary>
    public int MaxConsecutiveLoadFailures { get; private set; }

    /// <summary>How often an ad was wanted and none was there.</summary>
    public int NotReadyCount { get; private set; }

    /// <summary>
    /// Goes back to 0 only when an ad is wanted and is there. A successful load alone doesn't reset
    /// it.
    /// </summary>
    public int ConsecutiveNotReadyCount { get; private set; }

    /// <summary>
    /// DefaultIfEmpty supplies a single 0 for an empty list, where Average, Min and Max would
    /// throw. A time of 0 can thus mean that nothing has been measured yet. The other five times
    /// work alike.
    /// </summary>
    public float AverageLoadTime => _loadTimes.DefaultIfEmpty().Average();

    public float MinLoadTime => _loadTimes.DefaultIfEmpty().Min();

    public float MaxLoadTime => _loadTimes.DefaultIfEmpty().Max();

    public float AverageFailTime => _failTimes.DefaultIfEmpty().Average();

    public float MinFailTime => _failTimes.DefaultIfEmpty().Min();

    public float MaxFailTime => _failTimes.DefaultIfEmpty().Max();

    /// <summary>
    /// Seven loads and one failure give 7 / 8 = 0.875. The cast comes before the division, which
    /// would otherwise drop the fraction. Display failures don't count here, and without any
    /// attempt the ratio is 1, so a format that hasn't been used doesn't look broken.
    /// </summary>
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
        log.LogLong($"AdLoaded event - [{OrEmpty(controller.AdUnitId)}], Network: [{OrEmpty(adInfo?.NetworkName)}]; CID {OrEmpty(adInfo?.CreativeId)}; time: {loadTime:F2} s");
        log.LogEvent("ad_loaded", new("ad_type", adType.ToString()), new("ad_network_name", adInfo?.NetworkName ?? ""), new("ad_creative_id", adInfo?.CreativeId ?? ""));
        _loadTimes.Add(loadTime);
        _loadFailuresInARow = 0;
        LoadCount++;
        Tell(IAdMetrics.MetricEventType.AdLoadSuccess);
        // Trimmed after Tell, so listeners still see the full list. The 20th load is reported with
        // 20 times, of which the first 10 then go.
        Trim(_loadTimes, "Success");
    });

    /// <summary>A load has failed, some seconds after it began.</summary>
    public void LogLoadFailure(AdError? errorInfo, float timeSpentWaiting) => Try(nameof(LogLoadFailure), () =>
    {
        // This affects only the text of the log: the time is added to _failTimes for every ad
        // type.
        var time = adType is AdType.Banner or AdType.Banned ? "N/A" : $"{timeSpentWaiting:F2}";
        // A failure without error details is logged with -1 and <empty>, and is counted like any
        // other.
        log.LogError($"LoadFailed({time} s), c: {errorInfo?.Code.ToString() ?? "-1"} - {OrEmpty(errorInfo?.Message)}");
        if (!string.IsNullOrEmpty(errorInfo?.LoadFailureInfo)) log.LogLong($"Info: {errorInfo.LoadFailureInfo}");
        log.LogError($"Network error info: {errorInfo?.NetworkErrorCode ?? 0}: {OrEmpty(errorInfo?.NetworkErrorMessage)}");
        log.LogEvent("ad_failed_to_load", new AnalyticsParameter("ad_type", adType.ToString()));
        _failTimes.Add(timeSpentWaiting);
        LoadFailureCount++;
        // The streak is raised before the comparison. With a maximum of 3, a streak going from 2
        // to 3 changes nothing, and the next failure makes both 4.
        MaxConsecutiveLoadFailures = Math.Max(MaxConsecutiveLoadFailures, ++_loadFailuresInARow);
        Tell(IAdMetrics.MetricEventType.AdLoadFailed, errorInfo: errorInfo);
        Trim(_failTimes, "Failure");
    });

    /// <summary>A loaded ad couldn't be shown.</summary>
    public void LogDisplayFailure(AdInfo? adInfo, AdError? errorInfo) => Try(nameof(LogDisplayFailure), () =>
    {
        // Counted apart from load failures: neither the streak nor SuccessRatio changes.
        DisplayFailureCount++;
        log.LogError($"AdDisplayFailed - Error code {errorInfo?.Code.ToString()}; {OrEmpty(errorInfo?.Message)}");
        if (!string.IsNullOrEmpty(errorInfo?.LoadFailureInfo)) log.LogError($"Ad load failure info: {errorInfo.LoadFailureInfo}");
        log.LogError($"Network info: Code {errorInfo?.NetworkErrorCode ?? 0}, {OrEmpty(errorInfo?.NetworkErrorMessage)}");
        log.LogEvent("ad_failed_to_display", new("ad_type", adType.ToString()), new("error_code", (int)(errorInfo?.Code ?? AdErrorCode.Unspecified)),
            new("ad_network_name", adInfo?.NetworkName ?? ""), new("ad_creative_id", adInfo?.CreativeId ?? ""));
        Tell(IAdMetrics.MetricEventType.DisplayFailed, adInfo, errorInfo);
    });

    /// <summary>
    /// Listeners run at once, within the Try of the caller. If one throws, the rest of that Log
    /// method is skipped, but the counts made before stay.
    /// </summary>
    void Tell(IAdMetrics.MetricEventType type, AdInfo? adInfo = null, AdError? errorInfo = null) => OnMetricEvent(controller, adType, type, adInfo, errorInfo);

    void Trim(List<float> times, string what)
    {
        if (times.Count < MostTimes) return;
        log.LogVerbose($"AdMetrics: {what} - have {times.Count} entries, trimming");
        // Removes from the front, where the oldest times are. The number follows from the actual
        // count, so a list that has grown to 21 loses 11 and also ends at 10.
        times.RemoveRange(0, times.Count - TimesKept);
    }

    static string OrEmpty(string? text) => string.IsNullOrEmpty(text) ? "<empty>" : text;

    // Counting must never keep ads from working.
    void Try(string name, Action count)
    {
        try { count(); }
        catch (Exception e) { log.Log(e, name); }
    }

    // The counts as people read them.

    /// <summary>All that is known of the format's ads, in several lines.</summary>
    public override string ToString()
    {
        // AdMetricMonitor puts this text into its report and sends it line by line, so each line
        // should make sense by itself.
        var text = new StringBuilder();
        text.AppendLine($"Metrics for {adType} [{controller.AdUnitId}]:");
        text.AppendLine("Summary:");
        text.AppendLine($">State: {controller.State}");
        text.AppendLine($">Loads: {LoadCount}; Fails: {LoadFailureCount}; DisplayFails: {DisplayFailureCount}");
        text.AppendLine($">Success rate: {SuccessRatio * 100:F2}%");
        text.AppendLine($">NotReady: {NotReadyCount}; consecutive not ready: {ConsecutiveNotReadyCount}");
        text.AppendLine($">Max consecutive load failures: {MaxConsecutiveLoadFailures}");
        text.AppendLine("->Timing (min/avg/max):");
        text.AppendLine($"-->Load: {MinLoadTime:F2} s/{AverageLoadTime:F2} s/{MaxLoadTime:F2} s");
        text.AppendLine($"-->Fail: {MinFailTime:F2} s/{AverageFailTime:F2} s/{MaxFailTime:F2} s");
        // Trimming leaves at least 10 times, so it never shortens this list of five.
        text.AppendLine($"-->Last {TimesShown} load times: {string.Join(',', _loadTimes.TakeLast(TimesShown).Select(time => $"{time:F2}"))}");
        if (controller.State == ControllerState.LoadingAd) text.AppendLine($"-->Wait time so far: {controller.AdWaitTime:F2} s");
        Describe(controller.LastKnownWaterfall, text);
        return text.ToString();
    }

    static void Describe(AdWaterfall? waterfall, StringBuilder text)
    {
        if (waterfall is null)
        {
            text.AppendLine("->Last Waterfall: <no last known waterfall info>");
            return;
        }
        text.AppendLine("->Last Waterfall:");
        text.AppendLine($"-->Name: {waterfall.Name}; TestName {waterfall.TestName}; Latency {waterfall.LatencyMilliseconds}");
        text.AppendLine("-->Network Responses");
        // An empty list gets a line of its own, which tells a waterfall without responses from a
        // missing one.
        if (waterfall.NetworkResponses.Count == 0) text.AppendLine("--->No information about waterfall network responses available!");
        foreach (var response in waterfall.NetworkResponses) Describe(response, text);
    }

    static void Describe(AdNetworkResponse response, StringBuilder text)
    {
        text.AppendLine($"--->MediatedNetwork: {response.NetworkName}");
        text.AppendLine($"---->AdLoadState: {response.LoadState}, latency {response.LatencyMilliseconds}");
        if (response.Credentials.Count > 0) text.AppendLine("---->Credentials");
        // The report leaves the device, so it names what there is and keeps the values.
        foreach (var (key, value) in response.Credentials)
        {
            // Only keys reach the text. Anything new written from Credentials should go through
            // the same mask, since the report leaves the device.
            if (value is not IReadOnlyDictionary<string, object?> several) text.AppendLine($"----->{key} = {Secret}");
            else text.Append("----->Dictionary").AppendJoin("", several.Keys.Select(inner => $"----->{inner} = {Secret}"));
        }
        // The error comes last in a response, so returning here skips nothing else.
        if (response.Error is not { } error) return;
        text.AppendLine($"---->ERROR code: {error.Code}; {error.Message}");
        if (!string.IsNullOrEmpty(error.LoadFailureInfo)) text.AppendLine($"----->LoadFailureInfo: {error.LoadFailureInfo}");
        text.AppendLine($"----->Code: {error.NetworkErrorCode}; {error.NetworkErrorMessage}");
    }
}
