/*
 * Turns what the ad quality service reports into log lines, analytics events and, for a blocked
 * ad, a new load. The constructor registers the three Filter methods with AdQuality; they hand the
 * incident and a reaction to Hear, which drops other formats, checks the thread and catches what
 * the reaction throws. The remaining methods build analytics events from the format and the ad
 * concerned. State and PrepareNextAd are shared with the loading code, so a blocked ad can change
 * what the controller does next.
 */
namespace TovraSDK;

// What the analytics hear of ads, and what the service that looks at ads has found out about them.
public abstract partial class AdController
{
    /// <summary>An ad may be shown.</summary>
    protected virtual void OnAdAnalyzed(AdIncident incident)
    {
        if (incident.Result == AdAnalysis.NotAnalyzedAdNetworkAdapterNotSupported)
            Log.LogWarning($"OnAdAnalyzed: {incident.Result} for {incident.Network}/{incident.Format}; shouldLoadNewAd: {incident.ShouldLoadNewAd}");
        else Log.LogLong($"OnAdAnalyzed: {incident.Result} for {incident.Network}/{incident.Format}; shouldLoadNewAd: {incident.ShouldLoadNewAd}");
        LogAdQualityEvent("ad_quality_ad_analyzed", incident);
    }

    /// <summary>An ad must not be shown.</summary>
    protected virtual void OnAdBlocked(AdIncident incident)
    {
        Log.LogLong($"OnAdBlocked: {incident.Result} for {incident.Network}/{incident.Format}; shouldLoadNewAd: {incident.ShouldLoadNewAd}");
        // Idle comes first because the base PrepareNextAd refuses to load while State is LoadingAd
        // or ExpBackoffDelay. True resets the count of failed attempts and loads without a pause,
        // inside the call, so the new load begins before the analytics event below is sent. With
        // an ad still ready, it goes back to Ready and loads nothing.
        if (incident.ShouldLoadNewAd)
        {
            State = ControllerState.Idle;
            if (AdReady) Log.LogWarning("incident data says we should load a new ad, but ad is already ready");
            PrepareNextAd(true);
        }
        LogAdQualityEvent("ad_quality_ad_blocked", incident);
    }

    /// <summary>Tells the analytics what an ad has earned.</summary>
    protected void OnRevenuePaid(AdEvent told)
    {
        // Events without an ad or for another ad unit are dropped, so revenue isn't counted for
        // the wrong unit.
        if (told.Ad is not { } ad || told.AdUnit != AdUnitId) return;
        AnalyticsEvents.SendAdRevenueEvent(AdUnitId, ad.NetworkName ?? "unknown", AdType, ad.CreativeId ?? "unknown", ad.Revenue, ad.RevenuePrecision);
    }

    /// <summary>Tells the analytics that the ad is shown which was loaded last.</summary>
    protected void LogAdShowForMostRecentlyLoadedAd() => ULog.LogEvent("ad_show",
        new("ad_type", AdType.ToString()), new("ad_network_name", LastLoadedAdInfo?.NetworkName ?? "<none>"), new("ad_creative_id", LastLoadedAdInfo?.CreativeId ?? ""));

    /// <summary>Tells the analytics what has happened to an ad.</summary>
    protected void LogAdEvent(string name, AdInfo? ad, params ReadOnlySpan<AnalyticsParameter> more) => ULog.LogEvent(name,
        [new("ad_type", AdType.ToString()), new("ad_network_name", ad?.NetworkName ?? ""), new("ad_creative_id", ad?.CreativeId ?? ""), .. more]);

    /// <summary>Tells the analytics what was found out about an ad.</summary>
    protected void LogAdQualityEvent(string eventName, AdIncident incident)
    {
        List<AnalyticsParameter> parameters =
        [
            new("ad_network_name", incident.Network), new("ad_type", AdType.ToString()), new("ad_creative_id", incident.CreativeId ?? ""),
            new("ad_quality_analyze_result", incident.Result.ToString()),
        ];
        // Joining no reasons gives an empty string, and the parameter is then left out; two
        // reasons a and b are sent as a;b.
        AddUnlessEmpty("ad_quality_block_reason", string.Join(';', incident.BlockReasons));
        AddUnlessEmpty("ad_quality_report_reason", string.Join(';', incident.ReportReasons));
        AddUnlessEmpty("ad_quality_user_defined_domain", incident.UserDefinedDomain);
        AddUnlessEmpty("ad_quality_user_defined_app", incident.UserDefinedApp);
        ULog.LogEvent(eventName, [.. parameters]);

        void AddUnlessEmpty(string name, string? value)
        {
            if (!string.IsNullOrEmpty(value)) parameters.Add(new(name, value));
        }
    }

    /// <summary>
    /// OnAdAnalyzed is virtual, so the method group runs the override of a derived controller.
    /// </summary>
    void FilterAdAnalyzed(AdIncident incident) => Hear(incident, OnAdAnalyzed, nameof(OnAdAnalyzed));

    void FilterAdBlocked(AdIncident incident) => Hear(incident, OnAdBlocked, nameof(OnAdBlocked));

    void FilterAdIncident(AdIncident incident) => Hear(incident, OnAdIncident, nameof(OnAdIncident));

    void Hear(AdIncident incident, Action<AdIncident> react, string name)
    {
        if (!IsForThisController(incident)) return;
        try
        {
            // Inside the try, so a call on another thread is logged and the reaction skipped,
            // without an exception reaching the caller.
            ThreadDetect.ThrowIfNotMainThread();
            react(incident);
        }
        catch (Exception e)
        {
            Log.Log(e, $"{Log.PrependMessage}:{name}");
        }
    }

    void OnAdIncident(AdIncident incident)
    {
        Log.LogLong($"OnAdIncident: {incident.Result}/{incident.Network}; CID {incident.CreativeId}; new load: {incident.ShouldLoadNewAd}");
        for (var i = 0; i < incident.BlockReasons.Count; i++) Log.LogLong($"Block reason {i + 1}: {incident.BlockReasons[i]}");
        for (var i = 0; i < incident.ReportReasons.Count; i++) Log.LogLong($"Report reason {i + 1}: {incident.ReportReasons[i]}");
        LogAdQualityEvent("ad_quality_ad_incident", incident);
    }

    /// <summary>
    /// A controller of type Banned matches no format, so its reactions don't run.
    /// </summary>
    bool IsForThisController(AdIncident incident)
    {
        switch (incident.Format)
        {
            case AdFormat.Banner: return AdType == AdType.Banner;
            case AdFormat.Interstitial: return AdType == AdType.Interstitial;
            case AdFormat.Rewarded: return AdType == AdType.Rewarded;
            // Controllers check this one by one, so a single incident can log the error several
            // times.
            case AdFormat.Native or AdFormat.RewardedInterstitial or AdFormat.SplashScreen:
                Pelmora.Engine.Log.Error($"Ad quality event for ad format we don't use was ignored: {incident.Format}");
                return false;
            default: return false;
        }
    }
}
