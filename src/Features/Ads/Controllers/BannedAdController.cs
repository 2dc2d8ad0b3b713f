namespace TovraSDK;

/// <summary>Stands in for a format that is switched off: it never shows anything.</summary>
public class BannedAdController(AdUnitConfig adUnits, AdType adType) : AdController(adUnits, AdType.Banned, delegate { }, delegate { }, delegate { })
{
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
        Log.Log($"do not show {adType} ad, ID is NA");
        ULog.LogEvent("ad_id_is_na", "ad_type", adType.ToString());
        return false;
    }

    /// <inheritdoc/>
    public override void PrepareNextAd(bool lastLoadSuccessful) { }

    /// <inheritdoc/>
    protected override void DoLoadAd(float timeWaited) { }
}
