using Key = TovraSDK.CrashReportCustomKeys.Key;

namespace TovraSDK;

/// <summary>Leads the ads between two games; each that is closed counts as watched.</summary>
public sealed class InterstitialAdController(AdUnitConfig adUnits, Action<int> adInProgress, Action watched, Action dismissed)
    : FullScreenAdController(adUnits, AdType.Interstitial, AdMediation.Interstitial, keys, adInProgress, watched, dismissed)
{
    static readonly ReportKeys keys =
        new(Key.InterstitialLastNetworkLoaded, Key.InterstitialLastCidLoaded, Key.InterstitialLastNetworkDisplayed, Key.InterstitialLastCidDisplayed);

    public override string AdUnitId => AdUnits.Interstitial!;

    private protected override void Close(Action tellAnalytics)
    {
        tellAnalytics();
        State = ControllerState.Idle;
        TellOwner(() =>
        {
            AdWasWatched();
            AdWasDismissed();
        }, "Interstitial:OnAdHidden");
    }

    private protected override void OnAdDisplayFailed(AdEvent told)
    {
        base.OnAdDisplayFailed(told);
        PrepareNextAd(false);
    }
}
