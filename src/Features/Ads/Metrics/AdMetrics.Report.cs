/*
 * Turns the counters, the load times and the last waterfall of one ad format into indented text,
 * where longer arrows mark deeper levels. ToString writes the summary and passes the same
 * StringBuilder to the two Describe methods, first for the waterfall and then for each network
 * response in it. It changes no counts, so it can be called at any moment.
 */
using System.Text;

namespace TovraSDK;

// The counts as people read them.
public sealed partial class AdMetrics
{
    const int TimesShown = 5;
    const string Secret = "***";

    /// <summary>All that is known of the format's ads, in several lines.</summary>
    public override string ToString()
    {
        var text = new StringBuilder();
        text.AppendLine($"Metrics for {adType} [{controller.AdUnitId}]:");
        text.AppendLine("Summary:");
        text.AppendLine($">State: {controller.State}");
        text.AppendLine($">Loads: {LoadCount}; Fails: {LoadFailureCount}; DisplayFails: {DisplayFailureCount}");
        // The ratio lies between 0 and 1: 0.875 is written as 87.50%, and a format without any
        // attempt so far shows 100.00%.
        text.AppendLine($">Success rate: {SuccessRatio * 100:F2}%");
        text.AppendLine($">NotReady: {NotReadyCount}; consecutive not ready: {ConsecutiveNotReadyCount}");
        text.AppendLine($">Max consecutive load failures: {MaxConsecutiveLoadFailures}");
        text.AppendLine("->Timing (min/avg/max):");
        text.AppendLine($"-->Load: {MinLoadTime:F2} s/{AverageLoadTime:F2} s/{MaxLoadTime:F2} s");
        text.AppendLine($"-->Fail: {MinFailTime:F2} s/{AverageFailTime:F2} s/{MaxFailTime:F2} s");
        // Oldest first, and fewer than five if there aren't that many. Before the first load
        // nothing follows the label.
        text.AppendLine($"-->Last {TimesShown} load times: {string.Join(',', _loadTimes.TakeLast(TimesShown).Select(time => $"{time:F2}"))}");
        // The wait time is written only during a load.
        if (controller.State == ControllerState.LoadingAd) text.AppendLine($"-->Wait time so far: {controller.AdWaitTime:F2} s");
        Describe(controller.LastKnownWaterfall, text);
        return text.ToString();
    }

    static void Describe(AdWaterfall? waterfall, StringBuilder text)
    {
        // Without a known waterfall one line says so, and the report still ends normally.
        if (waterfall is null)
        {
            text.AppendLine("->Last Waterfall: <no last known waterfall info>");
            return;
        }
        text.AppendLine("->Last Waterfall:");
        text.AppendLine($"-->Name: {waterfall.Name}; TestName {waterfall.TestName}; Latency {waterfall.LatencyMilliseconds}");
        text.AppendLine("-->Network Responses");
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
            // A value of null isn't a dictionary either, so it gets the same mask as a plain
            // value. For a nested dictionary the inner keys are listed and each value is masked.
            if (value is not IReadOnlyDictionary<string, object?> several) text.AppendLine($"----->{key} = {Secret}");
            else text.Append("----->Dictionary").AppendJoin("", several.Keys.Select(inner => $"----->{inner} = {Secret}"));
        }
        // A response without an error ends here, so the lines below appear only for networks that
        // reported one.
        if (response.Error is not { } error) return;
        text.AppendLine($"---->ERROR code: {error.Code}; {error.Message}");
        if (!string.IsNullOrEmpty(error.LoadFailureInfo)) text.AppendLine($"----->LoadFailureInfo: {error.LoadFailureInfo}");
        text.AppendLine($"----->Code: {error.NetworkErrorCode}; {error.NetworkErrorMessage}");
    }
}
