/*
 * Writes a shown ad's earnings to the analytics log, then sends them as one event; it keeps no
 * state, so a repeated call reports the same earnings again.
 */
namespace TovraSDK;

/// <summary>What ads tell the analytics.</summary>
public static class AdEvents
{
    /// <summary>
    /// The receiver has no name, so callers write AnalyticsEvents.SendAdRevenueEvent, on the type
    /// itself.
    /// </summary>
    extension(AnalyticsEvents)
    {
        /// <summary>Tells the analytics that a shown ad has earned something.</summary>
        public static void SendAdRevenueEvent(string? adUnitId, string? adNetwork, AdType adType, string? creativeId, double revenueUsd, string precision)
        {
            AnalyticsEvents.Log.LogLong($"AdRevenueEvent[{adUnitId}]: {adNetwork}/{adType}/{creativeId}; {revenueUsd}/{precision}");
            // Missing ids become empty text, so no parameter is null. The amount goes out twice,
            // 0.02 as both ad_revenue and value, and must already be in dollars, since nothing
            // converts it.
            AnalyticsEvents.Log.LogEvent("ad_revenue_paid",
                new("ad_type", adType.ToString()), new("ad_revenue", revenueUsd), new("precision", precision), new("ad_network_name", adNetwork ?? ""),
                new("ad_unit", adUnitId ?? ""), new("ad_creative_id", creativeId ?? ""), new("currency", "USD"), new("value", revenueUsd));
        }
    }
}
