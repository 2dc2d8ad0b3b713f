using static TovraSDK.CrashReportCustomKeys;
using Key = TovraSDK.CrashReportCustomKeys.Key;

namespace TovraSDK;

/// <summary>
/// Shows ads for the game and the reward layer: one before a play, and banners beside what stands still. It starts the services behind
/// them, and knows which formats the back end allows.
/// </summary>
public sealed partial class AdMediator : Singleton<AdMediator, AdMediatorFactory>
{
    readonly ITovraCustomLogger _log = ULogPrefixer.Get<AdMediator>();
    AdCycle _adCycle = null!;
    AppStatusPlugin? _appStatusPlugin;
    IGameConfiguration? _mediatorConfig;

    static AdMediator() => App.OnReset(() => (AdWatchComplete, AdWatchDismissed, _allowBanners) = (delegate { }, delegate { }, true));

    /// <summary>Whether ads can be shown, or are being prepared.</summary>
    public enum InitializationState { Uninitialized, Initializing, Initialized }

    /// <inheritdoc cref="InitializationState"/>
    public InitializationState State { get; private set; }

    /// <summary>Whether there can be ads now.</summary>
    public static bool IsReady => IsCreated && Instance.State == InitializationState.Initialized;

    /// <summary>Leads the ads that the player watches for a reward; none before there are ads.</summary>
    public IAdController? RewardedAdController { get; private set; }

    /// <summary>Leads the ads between two games; none before there are ads.</summary>
    public IAdController? InterstitialAdController { get; private set; }

    /// <summary>Leads the ad at the lower edge of the picture; none before there are ads.</summary>
    public IAdController? BannerAdController { get; internal set; }

    static string InternalState { set => Set(Key.AdMediatorInternalState, value); }

    /// <inheritdoc/>
    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (WasInitialized) _adCycle = new();
    }

    /// <inheritdoc/>
    protected override void Started()
    {
        if (!WasInitialized) return;
        InternalState = "load_ad_units";
        try { _appStatusPlugin = AppStatusPlugin.Instance; }
        catch (Exception e) { _log.LogError($"failed to initialize app status plugin: {e.Message}"); }
        _latestAdUnitIds = AdUnitConfig.Load();
        if (!_latestAdUnitIds.IsEmpty)
            _log.Log(_latestAdUnitIds.AreAllNA ? "found previous ad unit ids, but they are all NA" : "found previous ad unit ids");
        _mediatorConfig = ResolveService<IGameConfiguration>();
        _mediatorConfig?.OnAdMediatorCreated(this);
        Auth.IdentityChangedImmediate += OnUserIdentityChanged;
        UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;
        FetchAdUnitsFireAndForget();
        if (CanInitWithLatestAdUnits && EnvironmentHelper.AdsEnabled)
        {
            _log.Log("found existing ad units, will attempt to initialize ads");
            InternalState = "init_with_existing";
            AttemptInitialization();
        }
        else
        {
            _log.Log("no existing ad units; will fetch from server");
            InternalState = "fetch_ad_units";
        }
    }

    /// <inheritdoc/>
    protected override void OnObjectDestroyed()
    {
        base.OnObjectDestroyed();
        Auth.IdentityChanged -= OnUserIdentityChanged;
        UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;
        AdMediation.Initialized.Remove(OnMediationInitialized);
    }

    void OnUserRewardConfigUpdated(UserRewardConfig? config) => OnAdUnitsReceived(config?.AdUnits);
}

/// <summary>Makes the mediator's object.</summary>
public sealed class AdMediatorFactory : DefaultFactory<AdMediator>;
