/*
 * Writes the state of all three ad formats to two places: one analytics event with the numbers,
 * and a text that goes to the log line by line. ReportAdMetrics builds both and then stamps the
 * time, which holds back the next report. The lines are still being sent after it has returned,
 * since SendFireAndForget runs on by itself.
 */
using System.Globalization;

namespace TovraSDK;

// The full report: numbers for the analytics, and a text for people.
public sealed partial class AdMetricMonitor
{
    static readonly TimeSpan betweenLines = TimeSpan.FromMilliseconds(15);

    void ReportAdMetrics(AdType trigger, string reason)
    {
        try
        {
            log.LogVerbose($"Sending full ad metrics report: {reason}");
            ULog.LogEvent("ad_metrics",
                [new("triggering_ad_type", trigger.ToString()), .. Numbers("rew", _rewardedMetrics), .. Numbers("int", _interstitialMetrics), .. Numbers("ban", _bannerMetrics)]);
            SendFireAndForget(string.Join('\n',
                "========== Ad Metrics Report ==========", $"consecutive load fails: {_consecutiveLoadFailures}",
                Section("Rewarded", _rewardedMetrics), Section("Interstitial", _interstitialMetrics), Section("Banner", _bannerMetrics),
                "======================================="));
        }
        catch (Exception e)
        {
            // The time is stamped below even after a failure, so a report that throws isn't tried
            // again at the next ad event.
            ULog.Log(e, "AdMetricMonitor:ReportAdMetrics");
        }
        (_lastReportDate, _alreadyTriggered) = (Now, true);
        // ToBinary keeps the kind of the date along with its ticks, so the text reads back as UTC.
        Preferences.SetText(LastReportKey, _lastReportDate.ToBinary().ToString(CultureInfo.InvariantCulture));
        log.LogVerbose($"Finished report, saved report timestamp. Min time to next report: {RemoteConfig.AdMetricReportIntervalHours} hours");
        Preferences.Save();
    }

    /// <summary>
    /// Formatting metrics calls its ToString, so the whole multi-line description lands between the
    /// two markers.
    /// </summary>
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
        try
        {
            foreach (var line in report.Split('\n').Where(line => !string.IsNullOrWhiteSpace(line)).Reverse())
            {
                // At 15 ms a line, a report of 40 lines takes about 0.6 s. The delay ends with an
                // OperationCanceledException when App.Exit is cancelled.
                await Task.Delay(betweenLines, App.Clock, App.Exit);
                ULog.LogLong($"[metric] {line.TrimEnd('\r')}");
            }
        }
        catch (OperationCanceledException) { } // The app has ended.
    }
}
