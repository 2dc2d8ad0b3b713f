/*
 * Answers for a switched-off format as if an ad were ready, but refuses to show it and loads
 * nothing. The base gets AdType.Banned, so ad quality incidents match no format and no crash
 * report key is written.
 */
namespace TovraSDK;

/// <summary>Stands in for a format that is switched off: it never shows anything.</summary>
public class BannedAdController : AdController
{
    /// <summary>
    /// The real format, kept for the log and analytics because AdType says Banned.
    /// </summary>
    readonly AdType _adType;

    public BannedAdController(AdUnitConfig adUnits, AdType adType) : base(adUnits, AdType.Banned, delegate { }, delegate { }, delegate { }) =>
        (_adType, State) = (adType, ControllerState.Ready);

    public override bool AdReady => true;

    public override bool AdVisible => false;

    public override float AdWaitTime => 0;

    public override string AdUnitId => "NA";

    public override bool Show(string? customData)
    {
        Log.Log($"do not show {_adType} ad, ID is NA");
        Log.LogEvent("ad_id_is_na", new AnalyticsParameter("ad_type", _adType.ToString()));
        return false;
    }

    public override void PrepareNextAd(bool lastLoadSuccessful) { }

    protected override void DoLoadAd(float timeWaited) { }
}
