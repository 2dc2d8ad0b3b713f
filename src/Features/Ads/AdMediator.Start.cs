/*
 * Takes the mediator from Uninitialized through Initializing to Initialized, or back again when a
 * step fails. AttemptInitialization decides whether to begin, InitializeFireAndForget starts the
 * ad services, and OnMediationInitialized passes the outcome through the terms to
 * OnInitializedAndTermsAgreedAsync, which creates the controllers that ads are shown through.
 * State guards this path, as an attempt passes only while it is Uninitialized, and InternalState
 * records the step that was reached.
 */
namespace TovraSDK;

// How ads come to be: the service that looks at them starts, then the one that brings them, and once the player has agreed to the terms
// each format gets its controller.
public sealed partial class AdMediator
{
    /// <summary>
    /// Seconds from the beginning of the start until AskForTermsIfNobodyDid looks whether the terms
    /// are still open.
    /// </summary>
    const float LongestWaitForTerms = 5;
    /// <summary>
    /// The started ids are a copy taken when the start begins; the initialized ones are set from
    /// them just before the controllers are created.
    /// </summary>
    AdUnitConfig _initializedAdUnitIds = AdUnitConfig.Empty, _startedAdUnitIds = AdUnitConfig.Empty;

    bool CanInitWithLatestAdUnits => _latestAdUnitIds is { IsEmpty: false, AreAllNA: false };

    /// <summary>
    /// Both a fetch and a sign-in can lead here. A refusal leaves State at Uninitialized, so a
    /// later call can still succeed, for example once ids have arrived.
    /// </summary>
    void AttemptInitialization()
    {
        if (State != InitializationState.Uninitialized) return;
        if (TestLoops.IsTestScenario)
        {
            _log.Log("not starting ads; in a test scenario");
            InternalState = "test_scenario";
        }
        else if (!CanInitWithLatestAdUnits)
        {
            _log.LogVerbose("cannot init with latest ad units");
            InternalState = "no_ad_units";
        }
        else if (EnvironmentHelper.AdsEnabled)
        {
            _log.Log("initializing ads is allowed");
            InitializeFireAndForget();
        }
        else
        {
            _log.Log("not starting ads; they are disabled");
            InternalState = "ads_disabled";
        }
    }

    async void InitializeFireAndForget()
    {
        // Set before the first await, so that a second AttemptInitialization in the meantime
        // returns at once.
        State = InitializationState.Initializing;
        try
        {
            AdMediation.IsVerbose = false;
            if (PrivacyManager.IsTrackingAllowed) AdMediation.HasUserConsent = SocialNetwork.CollectsAdvertiserId = SocialNetwork.LogsAppEvents = true;
            if (App.IsDebugBuild) SocialNetwork.DataProcessingOptions = ["LDU"];
            // New ids may arrive during the awaits; the copy keeps the controllers on the ids that
            // the mediation was started with.
            _startedAdUnitIds = _latestAdUnitIds.Clone();
            // Formats without a usable id are left out: one real id, one NA and one null give a
            // list of one.
            string[] ids = [.. _startedAdUnitIds.Where(id => !string.IsNullOrEmpty(id) && !id.IsNA()).Select(id => id!)];
            // Added before AdMediation.Start, so that the answer can't be missed.
            AdMediation.Initialized.Add(OnMediationInitialized);
            _log.Log($"ad units: {string.Join(',', ids)}");
            TermsAgreement.EnsureCreated();
            // The clock runs before the ad quality service is awaited, so a service that hangs
            // there can't hold back the terms.
            After(LongestWaitForTerms, AskForTermsIfNobodyDid);

            InternalState = "initializing_ad_quality";
            // A failure here is logged and goes no further; the mediation is started all the same.
            try { await AdQualityMediator.InitializeAsync(_startedAdUnitIds); }
            catch (Exception e) { ULog.Log(e, nameof(InitializeFireAndForget)); }
            InternalState = "initializing_ad_mediation";
            AdMediation.Start(ids);
        }
        catch (Exception e)
        {
            // Left in place, the handler would be there twice after the next attempt, and one
            // answer would be handled twice.
            AdMediation.Initialized.Remove(OnMediationInitialized);
            ULog.Log(e, nameof(InitializeFireAndForget));
            _log.LogError("failed to initialize the ad mediation");
            GiveUp();
        }
    }

    /// <summary>
    /// Takes itself off the event first, because each attempt adds it anew. A failure goes by way
    /// of AgreedImmediate too, and is dealt with behind it.
    /// </summary>
    void OnMediationInitialized(bool succeeded)
    {
        AdMediation.Initialized.Remove(OnMediationInitialized);
        if (!TermsAgreement.Instance.AreTermsAgreed) InternalState = "wait_terms";
        TermsAgreement.Instance.AgreedImmediate += () => OnInitializedAndTermsAgreedAsync(succeeded, _startedAdUnitIds);
    }

    async void OnInitializedAndTermsAgreedAsync(bool succeeded, AdUnitConfig adUnits)
    {
        var log = ULogPrefixer.Get("AdMediator:OnInitialized");
        if (!succeeded)
        {
            log.LogError("failed to initialize!");
            InternalState = "init_failed";
            GiveUp();
            return;
        }
        // Ends the wait for the remote config when the mediator is destroyed or the app exits.
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        try
        {
            RemoteConfig.EnsureCreated();
            var remoteConfig = await RemoteConfig.WaitForReadyAsync(token);
            _adCycle.RegenerateIfRateChanged();
            (SocialNetwork.CollectsAdvertiserId, SocialNetwork.LogsAppEvents) = (PrivacyManager.IsTrackingAllowed, true);

            InternalState = "init_ad_controllers";
            log.Log($"init [{adUnits.ToShortString()}]");
            // IsAdNa reads these ids, so they must be in place before the controllers are chosen
            // below.
            _initializedAdUnitIds = adUnits.Clone();
            // A format that is off gets a BannedAdController, so all three properties are filled
            // before State says Initialized. OnAdUnitsReceived doesn't replace controllers: a
            // banner that is NA now stays banned even if a later fetch brings an id for it.
            IAdController[] controllers =
            [
                RewardedAdController = IsAdNa(AdType.Rewarded) ? new BannedAdController(adUnits, AdType.Rewarded)
                    : new RewardedAdController(adUnits, AdInProgress, ReportAdCompletion, AdDismissed),
                InterstitialAdController = IsAdNa(AdType.Interstitial) ? new BannedAdController(adUnits, AdType.Interstitial)
                    : new InterstitialAdController(adUnits, AdInProgress, ReportAdCompletion, AdDismissed),
                BannerAdController = IsAdNa(AdType.Banner) ? new BannedAdController(adUnits, AdType.Banner) : new BannerAdController(adUnits, remoteConfig),
            ];

            InternalState = "init_metrics";
            var monitor = new AdMetricMonitor(RewardedAdController.Metrics, InterstitialAdController.Metrics, BannerAdController.Metrics);
            foreach (var controller in controllers)
            {
                controller.Metrics.OnMetricEvent += monitor.OnMetricEvent;
                PlayHandler.OnAdCallbacksTimedOut += controller.CancelWatchTimer;
            }
            log.Log("initialization complete");
            InternalState = "ready";
            // Must follow the controllers, since IsReady depends on it and callers then use them
            // without a null check. It must also precede the next call, which returns early while
            // ads aren't ready.
            State = InitializationState.Initialized;
            SetUserIdFireAndForget();
        }
        catch (OperationCanceledException)
        {
            // State stays at Initializing, so AttemptInitialization won't begin again on this
            // object.
            log.LogWarning("OnInitializedAndTermsAgreedAsync: operation was canceled");
        }
        catch (Exception e)
        {
            ULog.Log(e, nameof(OnInitializedAndTermsAgreedAsync));
            State = InitializationState.Uninitialized;
        }
    }

    // A later sign-in may try again.
    void GiveUp()
    {
        // Must come first, because LaunchTovraTermsAgreementIfAdsWontInit does nothing in any
        // other state.
        State = InitializationState.Uninitialized;
        ULog.LogEvent("ad_mediation_initialization_failed");
        LaunchTovraTermsAgreementIfAdsWontInit();
    }

    // The terms come with the ads, and a new player sees nothing but the loading screen until then: a silent service must not keep them there.
    void AskForTermsIfNobodyDid()
    {
        if (TermsAgreement.Instance is { AreTermsAgreed: false } terms) terms.ShowStandardTovraTermsDialog();
    }

    /// <summary>
    /// While State is Initializing nothing happens here; the end of the start sets the user id
    /// itself.
    /// </summary>
    void OnUserIdentityChanged(Auth.IProxyUser user)
    {
        if (State == InitializationState.Initialized) SetUserIdFireAndForget();
        else if (State == InitializationState.Uninitialized && CanInitWithLatestAdUnits)
        {
            _log.Log("user just signed in and ads aren't initialized, beginning init");
            AttemptInitialization();
        }
        else if (State == InitializationState.Uninitialized) _log.Log("OnUserIdentityChanged: user is signed in, but can't init with latest ad units");
    }

    /// <summary>
    /// Nobody can await this, so failures end in the log, and State stays as it is.
    /// </summary>
    async void SetUserIdFireAndForget()
    {
        if (!IsReady) return;
        try
        {
            var uid = await (await Auth.GetUser()).GetUidAsync();
            _log.Log($"setting user id to '{uid.MaskedIfGuest}'");
            AdMediation.UserId = uid;
        }
        catch (OperationCanceledException)
        {
            _log.LogWarning("SetUserId: task was canceled");
        }
        catch (Exception e)
        {
            ULog.Log(e, nameof(SetUserIdFireAndForget));
        }
    }
}
