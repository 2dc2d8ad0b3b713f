namespace TovraSDK;

/// <summary>
/// Shows ads for the game and the reward layer: one before a play, and banners beside what stands still. <see cref="AdCycle"/> says whose
/// turn it is, <see cref="AdWatch"/> what becomes of the ad, and <see cref="AdStart"/> how ads come to be.
/// </summary>
public sealed partial class AdMediator : Singleton<AdMediator, AdMediatorFactory>
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<AdMediator>();
    static bool _allowBanners = true;

    readonly AdCycle _adCycle = new();
    readonly AdPlaces places = new();
    readonly AdStart start;
    readonly AdWatch watch;
    IGameConfiguration? _mediatorConfig;
    string? _customData;

    static AdMediator() => App.OnReset(() => (AdWatchComplete, AdWatchDismissed, _allowBanners) = (delegate { }, delegate { }, true));

    public AdMediator()
    {
        (start, watch) = (new(this, places, CreateControllers), new(this, OnAdEnded));
        places.Changed += HideWhatIsNa;
    }

    /// <summary>Raised when the player has watched the ad and may play.</summary>
    public static event Action AdWatchComplete = delegate { };

    /// <summary>Raised when the player has left the ad before its end.</summary>
    public static event Action AdWatchDismissed = delegate { };

    /// <summary>Whether ads can be shown, or are being prepared.</summary>
    public enum InitializationState { Uninitialized, Initializing, Initialized }

    /// <summary>Whether there can be ads now.</summary>
    public static bool IsReady => IsCreated && Instance.State == InitializationState.Initialized;

    /// <summary>Whether the next play begins with an ad, as far as that can be known before.</summary>
    public static bool IsAdDue => IsReady && !AdWatch.SkipsNext
        && (Instance.CanBeShown(AdType.Rewarded) || Instance.CanBeShown(AdType.Interstitial)) && !Instance.IsNextPlayFree(out _);

    /// <summary>Whether a banner is on screen.</summary>
    public static bool BannerAdActive => IsCreated && Instance.BannerAdController is { AdVisible: true };

    /// <inheritdoc cref="InitializationState"/>
    public InitializationState State => start.State;

    /// <summary>Whether the ad that was asked for last counts as watched.</summary>
    public bool AdFinished => watch.AdFinished;

    /// <summary>Whether an ad is on screen, or was until a few seconds ago.</summary>
    public bool WasWatchingAd => watch.WasWatchingAd;

    /// <summary>Leads the ads that the player watches for a reward; none before there are ads.</summary>
    public IAdController? RewardedAdController { get; private set; }

    /// <summary>Leads the ads between two games; none before there are ads.</summary>
    public IAdController? InterstitialAdController { get; private set; }

    /// <summary>Leads the ad at the lower edge of the picture; none before there are ads.</summary>
    public IAdController? BannerAdController { get; internal set; }

    /// <summary>Shows the ad before a play; false when there is none, and then no event follows.</summary>
    public bool ShowAd()
    {
        var log = ULogPrefixer.Get("AdMediator:ShowAd");
        if (AdWatch.SkipsNext)
        {
            SkipNextAd(false);
            log.Log("Player had a previous ad in progress. Skipping ad...");
            log.LogEvent("ad_bypass", new AnalyticsParameter("generic_string_param", 1));
            return false;
        }
        _adCycle.RegenerateIfRateChanged();
        SkipWhatCanNotBeShown();
        var type = _adCycle.Peek();
        watch.AdFinished = false;
        log.LogVerbose($"current ad type: [{type}]");
        if (!IsAbleToShowAd(type))
        {
            if (IsReady) TellIfNa(type);
            return false;
        }
        if (IsNextPlayFree(out var reason))
        {
            log.Log($"skipping ad: {reason}");
            _mediatorConfig!.DeductFreePlay();
            return false;
        }
        try
        {
            return Show(type) || ShowOtherInstead(type);
        }
        catch (Exception e)
        {
            log.Log(e, "AdMediator:ShowAd");
            return false;
        }
    }

    /// <summary>Whether the next play begins without an ad, with a reason for the log.</summary>
    public bool IsNextPlayFree(out string reason)
    {
        reason = "";
        return _mediatorConfig is { } config && config.NextPlayIsFree(out reason);
    }

    /// <summary>Whether an ad of a format may be shown now; why not stands in the log.</summary>
    public bool IsAbleToShowAd(AdType adType)
    {
        var log = ULogPrefixer.Get($"AdMediator: IsAbleToShowAd [{adType}]");
        if (!IsReady)
        {
            LogReasonWhyMediatorNotReady(log);
            return false;
        }
        if (IsNewerThanLatestLiveBuild())
        {
            log.LogError("Failed - Reason: Latest live version");
            return false;
        }
        var reason = IsAdNa(adType) ? "ad unit id is NA" : adType == AdType.Banner && !_allowBanners ? "banners are not currently allowed" : null;
        if (reason is null) return true;
        log.Log($"Failed - {reason}");
        return false;
    }

    /// <summary>Whether a format is switched off in this run: at once when the back end says so, and until the next start when it was off at this one.</summary>
    public bool IsAdNa(AdType adType) => places.IsOff(adType);

    /// <summary>Takes new ids of the places for ads, and keeps them for the next start.</summary>
    public void OnAdUnitsReceived(AdUnitConfig? updatedAdUnits) => places.Receive(updatedAdUnits);

    /// <summary>Sets a text that goes along with every ad from now on.</summary>
    public void SetCustomData(string? customData)
    {
        _customData = customData;
        Log.Info($"AdMediator: Custom data for the next ad watch = [{customData}]");
    }

    /// <summary>Sets whether the next ad is left out.</summary>
    public void SkipNextAd(bool toggle)
    {
        AdWatch.SkipsNext = toggle;
        Log.Info($"AdMediator: SkipNextAd() [{toggle}]");
    }

    /// <summary>Allows banners or forbids them; either way the one on screen leaves, and only the next <see cref="ShowBanner"/> brings another.</summary>
    public static void EnableBanners(bool bannersAllowed)
    {
        _allowBanners = bannersAllowed;
        if (!IsShuttingDown && BannerAdActive) Instance.DismissBanner();
    }

    /// <summary>Shows a banner, if there may be one.</summary>
    public void ShowBanner()
    {
        var isShown = IsAbleToShowAd(AdType.Banner) && BannerAdController!.Show(_customData);
        log.Log($"ShowBanner() - banner ad {(isShown ? "shown" : "not shown")}");
        if (!isShown) TellIfNa(AdType.Banner);
    }

    /// <summary>Takes the banner away.</summary>
    public void DismissBanner()
    {
        if (IsReady) BannerAdController!.Hide();
    }

    /// <summary>Writes into a log why there are no ads now.</summary>
    public void LogReasonWhyMediatorNotReady(ICustomLogger log)
    {
        if (TestLoops.IsTestScenario) log.Log("mediator not ready - test scenario");
        else if (!places.CanInitWithLatestAdUnits) log.Log("mediator not ready - empty or NA ad units");
        else if (!EnvironmentHelper.AdsEnabled) log.LogWarning("mediator not ready - ads are disabled");
        else if (!TermsAgreement.Instance.AreTermsAgreed) log.LogError("mediator not ready - terms weren't agreed to");
        else log.LogError($"mediator not ready - mediator state {State}");
    }

    protected override void Started()
    {
        if (!WasInitialized) return;
        watch.FindAppStatus();
        _mediatorConfig = ResolveService<IGameConfiguration>();
        _mediatorConfig?.OnAdMediatorCreated(this);
        UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;
        start.Begin();
    }

    protected override void OnObjectDestroyed()
    {
        base.OnObjectDestroyed();
        UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;
        start.End();
    }

    bool CanBeShown(AdType type) => IsReady && !IsAdNa(type);

    bool Show(AdType type) => watch.Show(type, ControllerOf(type), _customData);

    IAdController ControllerOf(AdType type) => (type switch
    {
        AdType.Interstitial => InterstitialAdController,
        AdType.Banner => BannerAdController,
        _ => RewardedAdController,
    })!;

    void SkipWhatCanNotBeShown()
    {
        if (CanBeShown(_adCycle.Peek()) || !_adCycle.Any(CanBeShown)) return;
        while (!CanBeShown(_adCycle.Peek())) _adCycle.Next();
        log.LogWarning($"ShowAd() - skipped to {_adCycle.Peek()} in cycle");
    }

    bool ShowOtherInstead(AdType type)
    {
        var otherType = type == AdType.Rewarded ? AdType.Interstitial : AdType.Rewarded;
        var preferred = ControllerOf(type);
        if (!CanBeShown(otherType) || preferred.AdReady || !ControllerOf(otherType).AdReady) return false;
        log.LogWarning($"{type} was not ready but {otherType} is");
        _adCycle.Back(); // When the other one has ended, it is this one's turn again.
        var shows = Show(otherType);
        if (!shows) _adCycle.Next();
        log.LogEvent("ad_not_ready_swap", new("ad_type", type.ToString()), new("preferred_ad_wait_time", preferred.AdWaitTime));
        return shows;
    }

    // A version that makes no sense must not keep anybody from what comes after the ad.
    static bool IsNewerThanLatestLiveBuild()
    {
        var latest = RemoteConfig.GetLatestLiveBuild();
        try
        {
            return RizizeZUZ.Version.Compare(latest, App.Version) < 0;
        }
        catch (Exception e) when (e is FormatException or OverflowException or IndexOutOfRangeException)
        {
            log.LogError($"can't compare the latest live build '{latest}' with this one, '{App.Version}'");
            return false;
        }
    }

    void OnAdEnded(bool isEarned)
    {
        if (isEarned) _adCycle.Next();
        (isEarned ? AdWatchComplete : AdWatchDismissed)();
    }

    IAdController[] CreateControllers(AdUnitConfig adUnits, RemoteConfig remoteConfig)
    {
        _adCycle.RegenerateIfRateChanged();
        return
        [
            RewardedAdController = IsAdNa(AdType.Rewarded) ? new BannedAdController(adUnits, AdType.Rewarded)
                : new RewardedAdController(adUnits, watch.AdInProgress, watch.ReportAdCompletion, watch.AdDismissed),
            InterstitialAdController = IsAdNa(AdType.Interstitial) ? new BannedAdController(adUnits, AdType.Interstitial)
                : new InterstitialAdController(adUnits, watch.AdInProgress, watch.ReportAdCompletion, watch.AdDismissed),
            BannerAdController = IsAdNa(AdType.Banner) ? new BannedAdController(adUnits, AdType.Banner) : new BannerAdController(adUnits, remoteConfig),
        ];
    }

    void HideWhatIsNa()
    {
        if (!IsReady) return;
        foreach (var type in new[] { AdType.Rewarded, AdType.Interstitial, AdType.Banner }.Where(IsAdNa))
        {
            log.Log($"{type.ToString().ToLowerInvariant()} ads NA");
            ControllerOf(type).Hide();
        }
    }

    void TellIfNa(AdType type)
    {
        if (IsAdNa(type)) log.LogEvent("ad_id_is_na", new AnalyticsParameter("ad_type", type.ToString()));
    }

    void OnUserRewardConfigUpdated(UserRewardConfig? config) => OnAdUnitsReceived(config?.AdUnits);
}

/// <summary>Makes the mediator's object.</summary>
public sealed class AdMediatorFactory : DefaultFactory<AdMediator>;
