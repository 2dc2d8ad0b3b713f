/*
 * Listens to ad events and decides when the state of the ads deserves a report. OnMetricEvent
 * updates the shared failure counter, warns of a load that drags on, and asks FindTrouble whether
 * a count has reached its threshold. If so, and both the limit for this run and the stored date
 * allow it, ReportAdMetrics sends the numbers and the text and stamps the date. The counts belong
 * to the IAdMetrics objects and are read afresh at each event, so they have to be updated before
 * the event is raised.
 */
using System.Globalization;
using static TovraSDK.IAdMetrics;

namespace TovraSDK;

/// <summary>
/// Watches the formats that cover the screen: warns of ads that take too long, and sends one full report when something looks wrong, at
/// most once a run and once in the interval that the back end sets.
/// </summary>
public sealed class AdMetricMonitor
{
    const string LastReportKey = "lastAdMetricsReport";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<AdMetricMonitor>();
    static readonly TimeSpan betweenLines = TimeSpan.FromMilliseconds(15);

    readonly IAdMetrics _rewardedMetrics, _interstitialMetrics, _bannerMetrics;
    /// <summary>
    /// With no stored date the epoch stands in, which puts NextReportDate far in the past and lets
    /// the first report go out at once.
    /// </summary>
    DateTime _lastReportDate = DateTime.UnixEpoch;
    /// <summary>
    /// One streak for rewarded and interstitial ads together. It also counts display failures,
    /// which the load failure counts of the metrics don't.
    /// </summary>
    int _consecutiveLoadFailures;
    /// <summary>
    /// Set by the first report and not cleared again, so this object sends one at most.
    /// </summary>
    bool _alreadyTriggered;

    public AdMetricMonitor(IAdMetrics rewardedMetrics, IAdMetrics interstitialMetrics, IAdMetrics bannerMetrics)
    {
        (_rewardedMetrics, _interstitialMetrics, _bannerMetrics) = (rewardedMetrics, interstitialMetrics, bannerMetrics);
        try
        {
            // A missing or empty text leaves the epoch in place.
            if (Preferences.GetText(LastReportKey) is { Length: > 0 } text)
                _lastReportDate = DateTime.FromBinary(long.Parse(text, CultureInfo.InvariantCulture)).ToUniversalTime();
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
        {
            // Text that is no number, a number too large for a long and a value that is no valid
            // date all end here. Each leaves the epoch, so a damaged entry allows a report instead
            // of blocking it.
            log.LogWarning($"failed to parse last report date: {e.Message}");
        }
        Tell(nameof(RemoteConfig.ConsecutiveNotReadyThresholdRewarded), RemoteConfig.ConsecutiveNotReadyThresholdRewarded);
        Tell(nameof(RemoteConfig.ConsecutiveNotReadyThresholdInterstitial), RemoteConfig.ConsecutiveNotReadyThresholdInterstitial);
        Tell(nameof(RemoteConfig.ConsecutiveNotReadyThreshold), RemoteConfig.ConsecutiveNotReadyThreshold);
        Tell(nameof(RemoteConfig.ConsecutiveLoadFailureThresholdRewarded), RemoteConfig.ConsecutiveLoadFailureThresholdRewarded);
        Tell(nameof(RemoteConfig.ConsecutiveLoadFailureThresholdInterstitial), RemoteConfig.ConsecutiveLoadFailureThresholdInterstitial);
        Tell(nameof(RemoteConfig.ConsecutiveLoadFailureThreshold), RemoteConfig.ConsecutiveLoadFailureThreshold);
        Tell(nameof(RemoteConfig.AdLoadTimeWarnThreshold), RemoteConfig.AdLoadTimeWarnThreshold);
        Tell(nameof(RemoteConfig.AdMetricReportIntervalHours), RemoteConfig.AdMetricReportIntervalHours);

        static void Tell(string name, float value) => log.LogVerbose($"{name} = {value}");
    }

    /// <summary>
    /// Worked out at each call, so a changed interval takes effect during the run. A last report at
    /// 10:00 and an interval of 6 give 16:00.
    /// </summary>
    DateTime NextReportDate => _lastReportDate.AddHours(RemoteConfig.AdMetricReportIntervalHours);

    static DateTime Now => App.Clock.GetUtcNow().UtcDateTime;

    /// <summary>Hears of all that happens to ads.</summary>
    public void OnMetricEvent(IAdController controller, AdType adType, MetricEventType evt, AdInfo? info, AdError? errorInfo)
    {
        // An undefined value is only logged; it then matches none of the cases below but still
        // goes through the check for trouble.
        if (!Enum.IsDefined(evt)) log.LogError($"'{evt}' is not a supported metric");
        // Banner events neither move the counter nor set off a report. Banner numbers only appear
        // in a report that another format has caused.
        if (adType is not (AdType.Rewarded or AdType.Interstitial)) return;
        // A failed rewarded load, a failed interstitial display and another failed rewarded load
        // make a streak of 3. One successful load of either format sets it back to 0.
        if (evt == MetricEventType.AdNotReady) WarnOfLongLoad(controller, adType);
        else if (evt == MetricEventType.AdLoadSuccess) _consecutiveLoadFailures = 0;
        else if (evt is MetricEventType.AdLoadFailed or MetricEventType.DisplayFailed) _consecutiveLoadFailures++;

        if (FindTrouble() is not { } reason) return;
        // Positive while the interval still runs. With a report at 10:00 and an interval of 24, it
        // is 6 at 04:00 the next day, and -6 at 16:00, when a report may go out. If both limits
        // apply, the log names the hours.
        var hours = (NextReportDate - Now).TotalHours;
        if (!_alreadyTriggered && hours <= 0) ReportAdMetrics(adType, reason);
        else log.LogVerbose($"ad metric conditions triggered, but ignored: {(hours > 0 ? $"{hours:F2} hours until report can be sent again" : "new session required")}");
    }

    static void WarnOfLongLoad(IAdController controller, AdType adType)
    {
        var threshold = RemoteConfig.AdLoadTimeWarnThreshold;
        // Warns only while a load is running and no ad is ready, from the threshold itself
        // onwards. It is asked at each not-ready event, so one long load can warn several times.
        if (controller.State != ControllerState.LoadingAd || controller.AdReady || controller.AdWaitTime < threshold) return;
        log.LogEvent("ad_long_load", new AnalyticsParameter("ad_type", adType.ToString()), new("ad_wait_time", controller.AdWaitTime));
        log.LogWarning($"wait time for {adType} exceeds threshold {threshold} s: {controller.AdWaitTime} s");
    }

    /// <summary>The first sign that something is wrong with the ads, or none.</summary>
    string? FindTrouble()
    {
        (string Text, int Count, int Threshold)[] signs =
        [
            ("rewarded consecutive not ready count", _rewardedMetrics.ConsecutiveNotReadyCount, RemoteConfig.ConsecutiveNotReadyThresholdRewarded),
            ("rewarded max consecutive load failures", _rewardedMetrics.MaxConsecutiveLoadFailures, RemoteConfig.ConsecutiveLoadFailureThresholdRewarded),
            ("interstitial consecutive not ready count", _interstitialMetrics.ConsecutiveNotReadyCount, RemoteConfig.ConsecutiveNotReadyThresholdInterstitial),
            ("interstitial max consecutive load failures", _interstitialMetrics.MaxConsecutiveLoadFailures, RemoteConfig.ConsecutiveLoadFailureThresholdInterstitial),
            ("consecutive not ready count (combined)", _rewardedMetrics.ConsecutiveNotReadyCount + _interstitialMetrics.ConsecutiveNotReadyCount,
                RemoteConfig.ConsecutiveNotReadyThreshold),
            ("combined consecutive load failures", _consecutiveLoadFailures, RemoteConfig.ConsecutiveLoadFailureThreshold),
        ];
        // The order of the array decides which reason is given, as evaluation stops at the first
        // match. A count of 5 with a threshold of 5 already matches and gives "... 5 >= 5". A
        // threshold of 0 matches at every call, because counts start at 0. The maximum of load
        // failures doesn't fall, so such a sign stays once it has appeared.
        return signs.Where(sign => sign.Count >= sign.Threshold).Select(sign => $"{sign.Text} {sign.Count} >= {sign.Threshold}").FirstOrDefault();
    }

    // The full report: numbers for the analytics, and a text for people.

    void ReportAdMetrics(AdType trigger, string reason)
    {
        try
        {
            log.LogVerbose($"Sending full ad metrics report: {reason}");
            // One parameter for the trigger and eight for each of the three formats, 25 in all.
            // The prefixes keep the names apart, and a number added to Numbers adds three
            // parameters.
            log.LogEvent("ad_metrics",
                [new("triggering_ad_type", trigger.ToString()), .. Numbers("rew", _rewardedMetrics), .. Numbers("int", _interstitialMetrics), .. Numbers("ban", _bannerMetrics)]);
            SendFireAndForget(string.Join('\n',
                "========== Ad Metrics Report ==========", $"consecutive load fails: {_consecutiveLoadFailures}",
                Section("Rewarded", _rewardedMetrics), Section("Interstitial", _interstitialMetrics), Section("Banner", _bannerMetrics),
                "======================================="));
        }
        catch (Exception e)
        {
            // Only logged, so that the date and the flag below are set in any case and a failing
            // report doesn't repeat at each event.
            log.Log(e, "AdMetricMonitor:ReportAdMetrics");
        }
        (_lastReportDate, _alreadyTriggered) = (Now, true);
        // Written and read with the invariant culture, so a changed device language doesn't make
        // the number unreadable.
        Preferences.SetText(LastReportKey, _lastReportDate.ToBinary().ToString(CultureInfo.InvariantCulture));
        log.LogVerbose($"Finished report, saved report timestamp. Min time to next report: {RemoteConfig.AdMetricReportIntervalHours} hours");
        Preferences.Save();
    }

    static string Section(string name, IAdMetrics metrics) => $">>>>> Metrics for {name} \n{metrics}\n<<<<< End metrics for {name}";

    static AnalyticsParameter[] Numbers(string prefix, IAdMetrics metrics) =>
    [
        new($"{prefix}_success_ratio", metrics.SuccessRatio),
        new($"{prefix}_load_count", metrics.LoadCount),
        new($"{prefix}_display_fail_count", metrics.DisplayFailureCount),
        new($"{prefix}_max_consecutive_load_fail_count", metrics.MaxConsecutiveLoadFailures),
        new($"{prefix}_avg_load_time", metrics.AverageLoadTime),
        new($"{prefix}_max_load_time", metrics.MaxLoadTime),
        new($"{prefix}_avg_fail_time", metrics.AverageFailTime),
        new($"{prefix}_max_consecutive_not_ready_count", metrics.ConsecutiveNotReadyCount),
    ];

    // One line after the other, the last one first, so that no frame has to send them all.
    static async void SendFireAndForget(string report)
    {
        // The caller can't await this, so ReportAdMetrics stamps and saves its date while the
        // lines are still going out.
        try
        {
            foreach (var line in report.Split('\n').Where(line => !string.IsNullOrWhiteSpace(line)).Reverse())
            {
                await Task.Delay(betweenLines, App.Clock, App.Exit);
                // The metrics build their text with AppendLine, which ends lines with \r\n on some
                // platforms. Splitting at \n leaves the \r behind.
                log.LogLong($"[metric] {line.TrimEnd('\r')}");
            }
        }
        catch (OperationCanceledException) { } // The app has ended.
    }
}
