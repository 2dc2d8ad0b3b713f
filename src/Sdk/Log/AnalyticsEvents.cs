namespace TovraSDK;

/// <summary>Events that the analytics know in one form. Each feature adds its own.</summary>
public static class AnalyticsEvents
{
    /// <summary>Their line in the log.</summary>
    public static readonly ITovraCustomLogger Log = ULogPrefixer.Get(nameof(AnalyticsEvents));

    /// <summary>An earlier run ended as it should not.</summary>
    public static void SendExitReasonEvent(ExitReason reason, string? description, int pid)
    {
        ThreadDetect.ThrowIfNotMainThread();
        description ??= "no description";
        Log.LogLong($"logging exit reason {reason}; desc {description}; pid {pid}");
        Log.LogEventQueued("unusual_exit", new("reason", reason.ToString()), new("description", description), new("pid", pid));
    }
}
