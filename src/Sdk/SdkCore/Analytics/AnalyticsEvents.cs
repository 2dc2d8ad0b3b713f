namespace TovraSDK;

/// <summary>Events that more than one part of the app tells the analytics, in one form.</summary>
public static class AnalyticsEvents
{
    static readonly ITovraCustomLogger Log = ULogPrefixer.Get(nameof(AnalyticsEvents));

    /// <summary>An earlier run ended as it should not.</summary>
    public static void SendExitReasonEvent(ExitReason reason, string? description, int pid)
    {
        ThreadDetect.ThrowIfNotMainThread();
        description ??= "no description";
        Log.LogLong($"logging exit reason {reason}; desc {description}; pid {pid}");
        Log.LogEventQueued("unusual_exit", new("reason", reason.ToString()), new("description", description), new("pid", pid));
    }

    /// <summary>A shown ad has earned something.</summary>
    public static void SendAdRevenueEvent(string? adUnitId, string? adNetwork, AdType adType, string? creativeId, double revenueUsd, string precision)
    {
        Log.LogLong($"AdRevenueEvent[{adUnitId}]: {adNetwork}/{adType}/{creativeId}; {revenueUsd}/{precision}");
        Log.LogEvent("ad_revenue_paid",
            new("ad_type", adType.ToString()), new("ad_revenue", revenueUsd), new("precision", precision), new("ad_network_name", adNetwork ?? ""),
            new("ad_unit", adUnitId ?? ""), new("ad_creative_id", creativeId ?? ""), new("currency", "USD"), new("value", revenueUsd));
    }
}
