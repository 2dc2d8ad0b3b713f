namespace TovraSDK;

/// <summary>Shows ads for the game and the reward layer. It knows which formats the back end allows; there are no ads yet.</summary>
public sealed partial class AdMediator : Singleton<AdMediator, AdMediatorFactory>
{
    const string kGET_AD_UNIT_ID_LIST_FUNCTION_NAME = "getGameAdUnitIdList";
    readonly ITovraCustomLogger _log = ULogPrefixer.Get<AdMediator>();
    AdUnitConfig _latestAdUnitIds = AdUnitConfig.Empty;

    static AdMediator() => App.OnReset(() => (AdWatchComplete, AdWatchDismissed, BannerAdActive) = (delegate { }, delegate { }, false));

    /// <summary>Raised when the player has watched the ad and may play.</summary>
    public static event Action AdWatchComplete = delegate { };

    /// <summary>Raised when the player has left the ad before its end.</summary>
    public static event Action AdWatchDismissed = delegate { };

    /// <summary>Whether ads can be shown, or are being prepared.</summary>
    public enum InitializationState { Uninitialized, Initializing, Initialized }

    /// <inheritdoc cref="InitializationState"/>
    public InitializationState State { get; private set; }

    /// <summary>Whether there can be ads now.</summary>
    public static bool IsReady => IsCreated && Instance.State == InitializationState.Initialized;

    /// <summary>Whether a banner is on screen.</summary>
    public static bool BannerAdActive { get; internal set; }

    /// <summary>Whether an ad is on screen, or was until a few seconds ago.</summary>
    public bool WasWatchingAd { get; private set; }

    /// <summary>Shows the ad between two games; false when there is none, and then no event follows.</summary>
    public bool ShowAd()
    {
        if (IsReady) return false;
        LogReasonWhyMediatorNotReady(ULogPrefixer.Get("AdMediator:ShowAd"));
        return false;
    }

    /// <inheritdoc/>
    protected override void Started()
    {
        CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.AdMediatorInternalState, "load_ad_units");
        _latestAdUnitIds = AdUnitConfig.Load();
        if (!_latestAdUnitIds.IsEmpty)
            _log.Log(_latestAdUnitIds.AreAllNA ? "found previous ad unit ids, but they are all NA" : "found previous ad unit ids");
        UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;
        FetchAdUnitsFireAndForget();
    }

    /// <inheritdoc/>
    protected override void OnObjectDestroyed()
    {
        base.OnObjectDestroyed();
        UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;
    }

    void OnUserRewardConfigUpdated(UserRewardConfig? config) => OnAdUnitsReceived(config?.AdUnits);
}

/// <summary>Makes the mediator's object.</summary>
public sealed class AdMediatorFactory : DefaultFactory<AdMediator>;
