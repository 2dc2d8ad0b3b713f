namespace TovraSDK;

/// <summary>Stands in for a format that is switched off: it never shows anything.</summary>
public class BannedAdController : AdController
{
    readonly AdType _adType;

    public BannedAdController(AdUnitConfig adUnits, AdType adType) : base(adUnits, AdType.Banned, delegate { }, delegate { }, delegate { }) =>
        (_adType, State) = (adType, ControllerState.Ready);

    /// <inheritdoc/>
    public override bool AdReady => true;

    /// <inheritdoc/>
    public override bool AdVisible => false;

    /// <inheritdoc/>
    public override float AdWaitTime => 0;

    /// <inheritdoc/>
    public override string AdUnitId => "NA";

    /// <inheritdoc/>
    public override bool Show(string? customData)
    {
        Log.Log($"do not show {_adType} ad, ID is NA");
        Log.LogEvent("ad_id_is_na", new AnalyticsParameter("ad_type", _adType.ToString()));
        return false;
    }

    /// <inheritdoc/>
    public override void PrepareNextAd(bool lastLoadSuccessful) { }

    /// <inheritdoc/>
    protected override void DoLoadAd(float timeWaited) { }
}
