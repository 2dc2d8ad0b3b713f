namespace TovraSDK;

/// <summary>Tells the analytics of earlier runs that ended as they should not, each once.</summary>
public static class AndroidExitReasonReporter
{
    const string ReportedKey = "__exitReasonReportedPids";

    static readonly ExitReason[] unusual =
    [
        ExitReason.LowMemory, ExitReason.Crash, ExitReason.CrashNative, ExitReason.ANR, ExitReason.InititalizationFailure,
        ExitReason.ExcessiveResourceUsage, ExitReason.DependencyDied,
    ];

    static bool _reported;

    static AndroidExitReasonReporter() => App.OnReset(() => _reported = false);

    /// <summary>Whether a run should not end so.</summary>
    public static bool IsUnusualExitReason(ExitReason reason) => unusual.Contains(reason);

    /// <summary>Looks for them, once a run.</summary>
    public static void CheckAndReportUnusualExits()
    {
        if (_reported) return;
        _reported = true;
        try { Report(PastExits.Read()); }
        catch (Exception e) { ULog.LogError($"Failed to report exit reasons: {e.Message}"); }
    }

    internal static void Report(IEnumerable<PastExit> exits)
    {
        var stored = Preferences.GetText(ReportedKey);
        var reported = new SortedSet<string>(stored.Split(';', StringSplitOptions.RemoveEmptyEntries), StringComparer.Ordinal);
        foreach (var (code, description, process) in exits)
        {
            var reason = (ExitReason)code;
            if (!IsUnusualExitReason(reason) || !reported.Add($"{process}")) continue;
            Log.Warning($"Exit {reason} {description} {process}");
            AnalyticsEvents.SendExitReasonEvent(reason, description, process);
        }
        var all = string.Join(';', reported);
        if (all == stored) return;
        ULog.LogWarning("new exit reasons reported, updating stored pids");
        Preferences.SetText(ReportedKey, all);
        Preferences.Save();
    }
}
