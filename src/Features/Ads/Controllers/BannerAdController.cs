using static TovraSDK.CrashReportCustomKeys;
using Key = TovraSDK.CrashReportCustomKeys.Key;

namespace TovraSDK;

/// <summary>
/// Leads the ad at the lower edge of the picture: loads one ahead, lets it be looked at before the player sees it, and, as long as a
/// banner is wanted, shows one after the other.
/// </summary>
public sealed partial class BannerAdController : AdController
{
    readonly BannerAds ads = AdMediation.Banner;
    double _startLoadTime;
    bool _bannerIsDisplayed;

    static BannerAdController() => App.OnReset(() => NumBannersLoaded = NumBannersAnalyzed = NumAnalysisMissed = NumVerdictsOutOfOrder = 0);

    public BannerAdController(AdUnitConfig adUnits, RemoteConfig remoteConfig) : base(adUnits, AdType.Banner, delegate { }, delegate { }, delegate { })
    {
        if (AdUnitId.IsNA()) throw new ArgumentException("banner ad unit id is NA, use BannedAdController instead");
        ArgumentNullException.ThrowIfNull(remoteConfig); // Its values are needed from now on.
        ads.Clicked.Add(OnAdClicked);
        ads.Collapsed.Add(OnAdCollapsed);
        ads.Expanded.Add(OnAdExpanded);
        ads.Loaded.Add(OnAdLoaded);
        ads.LoadFailed.Add(OnAdLoadFailed);
        ads.RevenuePaid.Add(OnRevenuePaid);
        PrepareNextAd(true);
    }

    /// <summary>Raised when a banner can be shown.</summary>
    public event Action NewBannerAvailable = delegate { };

    /// <summary>How many banners were loaded in this run.</summary>
    public static int NumBannersLoaded { get; set; }

    /// <summary>How many of them were judged in time.</summary>
    public static int NumBannersAnalyzed { get; set; }

    /// <summary>How many of them weren't.</summary>
    public static int NumAnalysisMissed { get; set; }

    /// <summary>How many were judged before they were told to be loaded.</summary>
    public static int NumVerdictsOutOfOrder { get; set; }

    /// <inheritdoc/>
    public override string AdUnitId => AdUnits.Banner!;

    /// <inheritdoc/>
    public override bool AdReady => FirstLoadRequestedFlag && State == ControllerState.Ready;

    /// <inheritdoc/>
    public override bool AdVisible => _bannerIsDisplayed;

    /// <inheritdoc/>
    public override float AdWaitTime => State == ControllerState.LoadingAd ? LoadTime : 0;

    float LoadTime => (float)(Time.SinceStart - _startLoadTime);

    /// <inheritdoc/>
    protected override void DoLoadAd(float timeWaited)
    {
        _startLoadTime = Time.SinceStart;
        ads.RefreshesItself = false;
        if (!FirstLoadRequestedFlag) ads.Background = Color.Black;
        FirstLoadRequestedFlag = true;
        ads.Load(AdUnitId);
        State = ControllerState.LoadingAd;
        ULog.LogEvent("ad_load", "ad_type", AdType.ToString());
    }

    void OnAdLoadFailed(AdEvent told)
    {
        KeepWaterfall(told.Error?.Waterfall);
        Journal.LogLoadFailure(told.Error, LoadTime);
        ForgetTimes();
        State = ControllerState.Idle;
        PrepareNextAd(false);
    }

    void OnAdClicked(AdEvent told)
    {
        Log.Log("AdClicked event");
        LogAdEvent("ad_click_evt", told.Ad);
    }

    void OnAdExpanded(AdEvent told)
    {
        Log.Log("AdExpanded event");
        ULog.LogEvent("ad_banner_expanded", NamesOf(told.Ad));
    }

    void OnAdCollapsed(AdEvent told)
    {
        Log.Log("AdCollapsed event");
        ULog.LogEvent("ad_banner_collapsed", NamesOf(told.Ad));
    }

    static AnalyticsParameter[] NamesOf(AdInfo? ad) => [new("ad_network_name", ad?.NetworkName ?? ""), new("ad_creative_id", ad?.CreativeId ?? "")];

    void HideBanner()
    {
        if (!_bannerIsDisplayed) return;
        _bannerIsDisplayed = false;
        ads.Hide();
        Set(Key.BannerVisible, "False");
        Log.LogVerbose("banner ad dismissed");
        ULog.LogEvent("ad_dismissed", [.. NamesOf(LastLoadedAdInfo), new("ad_watch_time", LastAdWatchTimeSeconds)]);
    }
}
