using Key = TovraSDK.CrashReportCustomKeys.Key;

namespace TovraSDK;

/// <summary>Leads the ads that the player watches for a reward; the reward comes before the ad can be closed.</summary>
public sealed class RewardedAdController : FullScreenAdController
{
    static readonly ReportKeys keys = new(Key.RewardedLastNetworkLoaded, Key.RewardedLastCidLoaded, Key.RewardedLastNetworkDisplayed, Key.RewardedLastCidDisplayed);

    public RewardedAdController(AdUnitConfig adUnits, Action<int> adInProgress, Action watched, Action dismissed)
        : base(adUnits, AdType.Rewarded, AdMediation.Rewarded, keys, adInProgress, watched, dismissed) =>
        AdMediation.Rewarded.RewardReceived.Add(OnAdReceivedReward);

    public override string AdUnitId => AdUnits.Rewarded!;

    private protected override void OnAdLoaded(AdEvent told)
    {
        LastLoadedAdInfo = null;
        base.OnAdLoaded(told);
    }

    private protected override void Close(Action tellAnalytics)
    {
        State = ControllerState.Idle;
        tellAnalytics();
        TellOwner(AdWasDismissed, "RewardedAdController:OnAdHidden");
    }

    private protected override void OnAdDisplayFailed(AdEvent told)
    {
        base.OnAdDisplayFailed(told);
        PrepareNextAd(true);
    }

    void OnAdReceivedReward(AdEvent told)
    {
        KeepWaterfall(told.Ad?.Waterfall);
        LogLine("AdReceivedReward - ", told);
        Log.LogEvent("ad_received_reward", new("ad_network_name", told.Ad?.NetworkName ?? ""), new("ad_creative_id", told.Ad?.CreativeId ?? ""),
            new("ad_watch_time", LastAdWatchTimeSeconds));
        AdWasWatched();
    }
}
