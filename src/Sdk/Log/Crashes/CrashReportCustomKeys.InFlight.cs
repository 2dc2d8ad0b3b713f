/*
 * Counts the cloud function calls under way by name and mirrors the counts into one crash report
 * key. A counted begin needs a matching end, or its name stays listed.
 */
namespace TovraSDK;

// Which cloud functions are on their way.
public static partial class CrashReportCustomKeys
{
    /// <summary>
    /// Counts stay at 1 or more; a finished name is removed.
    /// </summary>
    static readonly SortedDictionary<string, int> InFlightCloudFunctions = [];

    /// <summary>A call of a function has begun.</summary>
    public static void AddInFlightCloudFunction(string functionName)
    {
        ThreadDetect.ThrowIfNotMainThread();
        if (string.IsNullOrEmpty(functionName)) return;
        var calls = InFlightCloudFunctions[functionName] = InFlightCloudFunctions.GetValueOrDefault(functionName) + 1;
        log.LogVerbose($"Adding in-flight cloud function '{functionName}', instances {calls}");
        UpdateInFlightCloudFunctionValue();
    }

    /// <summary>A call of a function has ended.</summary>
    public static void RemoveInFlightCloudFunction(string functionName)
    {
        ThreadDetect.ThrowIfNotMainThread();
        if (string.IsNullOrEmpty(functionName) || !InFlightCloudFunctions.TryGetValue(functionName, out var calls)) return;
        // Two overlapping calls of one function count 2, then 1, then the name goes, so "name:0"
        // is not reported.
        if (calls > 1) InFlightCloudFunctions[functionName] = calls - 1;
        else InFlightCloudFunctions.Remove(functionName);
        UpdateInFlightCloudFunctionValue();
    }

    /// <summary>
    /// Rebuilds the whole text, sorted by name, such as "load:2, save:1"; with no calls it is
    /// empty.
    /// </summary>
    static void UpdateInFlightCloudFunctionValue() =>
        Set(Key.InFlightFunctions, string.Join(", ", InFlightCloudFunctions.Select(calls => $"{calls.Key}:{calls.Value}")));
}
