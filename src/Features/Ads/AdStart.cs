/*
 * Takes ads from stored or fetched ids to working controllers, with State as the guard against a
 * second start while one is under way. Begin tries the stored ids while a fetch for newer ones
 * runs beside it; the fetch or a later sign-in can begin a start that wasn't possible before. From
 * there control passes through callbacks: InitializeFireAndForget starts the mediation,
 * OnMediationInitialized takes its answer and waits for the terms, and
 * OnInitializedAndTermsAgreedAsync makes the controllers. Where no start is under way, the terms
 * are asked for here instead. AdPlaces holds the ids that these steps share.
 */
using static TovraSDK.AdMediator;
using static TovraSDK.CrashReportCustomKeys;
using Key = TovraSDK.CrashReportCustomKeys.Key;

namespace TovraSDK;

/// <summary>
/// How ads come to be: the back end names the places for them, the service that looks at ads starts, then the one that brings them, and
/// once the player has agreed to the terms each format gets its controller.
/// </summary>
/// <param name="owner">Lives as long as there are ads.</param>
/// <param name="places">The places for ads.</param>
/// <param name="createControllers">Makes the controllers: for rewarded ads, interstitials and banners.</param>
sealed class AdStart(Component owner, AdPlaces places, Func<AdUnitConfig, RemoteConfig, IAdController[]> createControllers)
{
    const string kGET_AD_UNIT_ID_LIST_FUNCTION_NAME = "getGameAdUnitIdList";
    const float LongestWaitForTerms = 5;
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<AdMediator>();

    /// <inheritdoc cref="InitializationState"/>
    public InitializationState State { get; private set; }

    /// <summary>
    /// Written at each step, so that a crash report shows how far the start had come; decisions
    /// rest on State, not on this.
    /// </summary>
    static string InternalState { set => Set(Key.AdMediatorInternalState, value); }

    /// <summary>Begins with the places that the last run has left, if any, and asks for the newest.</summary>
    public void Begin()
    {
        InternalState = "load_ad_units";
        Auth.IdentityChangedImmediate += OnUserIdentityChanged;
        // Not awaited, so a start with stored ids needn't wait for the network. Ids that arrive
        // while that start is under way are stored by AdPlaces, but this start keeps the ones it
        // began with.
        FetchAdUnitsFireAndForget();
        var canBegin = places.CanInitWithLatestAdUnits && EnvironmentHelper.AdsEnabled;
        log.Log(canBegin ? "found existing ad units, will attempt to initialize ads" : "no existing ad units; will fetch from server");
        InternalState = canBegin ? "init_with_existing" : "fetch_ad_units";
        if (canBegin) AttemptInitialization();
    }

    /// <summary>Hears of nothing any more.</summary>
    public void End()
    {
        Auth.IdentityChanged -= OnUserIdentityChanged;
        // Matters when the end comes before the mediation has answered; after an answer the
        // handler has already removed itself.
        AdMediation.Initialized.Remove(OnMediationInitialized);
    }

    async void FetchAdUnitsFireAndForget()
    {
        using var life = owner.DestroyedOrExitedCancellationToken(out var token);
        try
        {
            log.Log("fetching ad units from server");
            // The start waits for the terms, and the terms for this call, so it must not wait until the back end is ready.
            var reply = await TaskUtil.CreateRetryableTask(
                () => CloudFunctions.CallHttpsFunctionAsync(kGET_AD_UNIT_ID_LIST_FUNCTION_NAME, options: new()),
                "FetchAdUnits", numAttempts: 5, token, backoffBaseSeconds: 2);
            // Stops a reply that came after the cancellation from changing the stored ids or
            // starting ads.
            token.ThrowIfCancellationRequested();
            var fetched = AdUnitConfig.From(reply.Values);
            places.Receive(fetched);
            // State is still Uninitialized only if the stored ids led to no start or that start
            // has failed. With "NA" for all three formats there is nothing to start.
            if (!fetched.AreAllNA && State == InitializationState.Uninitialized)
            {
                InternalState = "init_with_fetched";
                AttemptInitialization();
            }
            // Does nothing if the call above has begun a start, since State then changes before
            // that call returns. It asks for the terms when, for example, all ids are "NA" and the
            // terms are still open.
            LaunchTovraTermsAgreementIfAdsWontInit();
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("FetchAdUnits: task was canceled");
        }
        catch (Exception e)
        {
            // With ids from an earlier run the game can go on, so the player isn't troubled.
            // Without any, the alert offers a retry, which runs this whole method again with a new
            // set of five attempts.
            if (places.AreKnown) LaunchTovraTermsAgreementIfAdsWontInit();
            else
            {
                log.LogError("FetchAdUnits: failed to fetch ad units ");
                new Alert("Error R11", "Could not communicate with server. Please make sure you are connected to the internet and try again.", cancelable: true)
                    .SetPositiveButton("Retry", FetchAdUnitsFireAndForget).SetNegativeButton("Exit", AppUtil.ExitGame).Show();
            }
            log.Log(e, nameof(FetchAdUnitsFireAndForget));
        }
    }

    void AttemptInitialization()
    {
        // Begin, the fetch and a sign-in can all lead here, and this check keeps them from
        // starting ads twice. The branches below that refuse leave State as it is, so a later call
        // may still succeed.
        if (State != InitializationState.Uninitialized) return;
        if (TestLoops.IsTestScenario)
        {
            log.Log("not starting ads; in a test scenario");
            InternalState = "test_scenario";
        }
        else if (!places.CanInitWithLatestAdUnits)
        {
            log.LogVerbose("cannot init with latest ad units");
            InternalState = "no_ad_units";
        }
        else if (EnvironmentHelper.AdsEnabled)
        {
            log.Log("initializing ads is allowed");
            InitializeFireAndForget();
        }
        else
        {
            log.Log("not starting ads; they are disabled");
            InternalState = "ads_disabled";
        }
    }

    async void InitializeFireAndForget()
    {
        // Set before the first await, so callers see the change as soon as this method returns to
        // them.
        State = InitializationState.Initializing;
        try
        {
            AdMediation.IsVerbose = false;
            // Only ever switches these on here; without permission they keep the values they had.
            if (PrivacyManager.IsTrackingAllowed) AdMediation.HasUserConsent = SocialNetwork.CollectsAdvertiserId = SocialNetwork.LogsAppEvents = true;
            if (App.IsDebugBuild) SocialNetwork.DataProcessingOptions = ["LDU"];
            // Must come before Started is read, as it copies the newest ids into it. Ids received
            // later don't alter that copy.
            places.Start();
            // Leaves out formats that are switched off: "a", "NA", "b" gives "a", "b".
            string[] ids = [.. places.Started.Where(id => !string.IsNullOrEmpty(id) && !id.IsNA()).Select(id => id!)];
            // Added before the mediation starts, so that its answer can't be missed; the catch
            // below removes it again if the start fails.
            AdMediation.Initialized.Add(OnMediationInitialized);
            log.Log($"ad units: {string.Join(',', ids)}");
            TermsAgreement.EnsureCreated();
            // Counted from before the wait for the quality service, so a slow answer there doesn't
            // put off the question.
            owner.After(LongestWaitForTerms, AskForTermsIfNobodyDid);

            InternalState = "initializing_ad_quality";
            // Has its own catch because ads can do without this service: its failure is logged and
            // the mediation starts all the same.
            try { await AdQualityMediator.InitializeAsync(places.Started); }
            catch (Exception e) { log.Log(e, nameof(InitializeFireAndForget)); }
            InternalState = "initializing_ad_mediation";
            AdMediation.Start(ids);
        }
        catch (Exception e)
        {
            AdMediation.Initialized.Remove(OnMediationInitialized);
            log.Log(e, nameof(InitializeFireAndForget));
            log.LogError("failed to initialize the ad mediation");
            GiveUp();
        }
    }

    void OnMediationInitialized(bool succeeded)
    {
        AdMediation.Initialized.Remove(OnMediationInitialized);
        if (!TermsAgreement.Instance.AreTermsAgreed) InternalState = "wait_terms";
        // A failure goes this way too, so it is dealt with only when the event runs this handler.
        // The result is captured here because the event doesn't carry it.
        TermsAgreement.Instance.AgreedImmediate += () => OnInitializedAndTermsAgreedAsync(succeeded);
    }

    async void OnInitializedAndTermsAgreedAsync(bool succeeded)
    {
        if (!succeeded)
        {
            log.LogError("failed to initialize!");
            InternalState = "init_failed";
            GiveUp();
            return;
        }
        using var life = owner.DestroyedOrExitedCancellationToken(out var token);
        try
        {
            RemoteConfig.EnsureCreated();
            // The controllers are made from the remote config, so they can't be created before it
            // is ready.
            var remoteConfig = await RemoteConfig.WaitForReadyAsync(token);
            (SocialNetwork.CollectsAdvertiserId, SocialNetwork.LogsAppEvents) = (PrivacyManager.IsTrackingAllowed, true);

            InternalState = "init_ad_controllers";
            log.Log($"init [{places.Started.ToShortString()}]");
            var controllers = createControllers(places.Started, remoteConfig);

            InternalState = "init_metrics";
            // Relies on the order in which createControllers returns them: rewarded, interstitial,
            // banner. Fewer than three would throw here and end in the catch below.
            var monitor = new AdMetricMonitor(controllers[0].Metrics, controllers[1].Metrics, controllers[2].Metrics);
            foreach (var controller in controllers)
            {
                controller.Metrics.OnMetricEvent += monitor.OnMetricEvent;
                PlayHandler.OnAdCallbacksTimedOut += controller.CancelWatchTimer;
            }
            log.Log("initialization complete");
            InternalState = "ready";
            // Set only when the controllers are wired up; from now on a change of user just passes
            // on the new id.
            State = InitializationState.Initialized;
            // A sign-in during the start was ignored by OnUserIdentityChanged, so the current user
            // is looked up now.
            SetUserIdFireAndForget();
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("OnInitializedAndTermsAgreedAsync: operation was canceled");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(OnInitializedAndTermsAgreedAsync));
            State = InitializationState.Uninitialized;
        }
    }

    // A later sign-in may try again.
    void GiveUp()
    {
        // Must come before the call for the terms below, which returns at once in any other state.
        State = InitializationState.Uninitialized;
        log.LogEvent("ad_mediation_initialization_failed");
        LaunchTovraTermsAgreementIfAdsWontInit();
    }

    // Where ads start they ask for the terms; where they don't, nobody else would.
    void LaunchTovraTermsAgreementIfAdsWontInit()
    {
        // Goes on only if no start is under way or done. With ads enabled, terms already agreed
        // end it here; with ads disabled, the agreement isn't looked at.
        if (State != InitializationState.Uninitialized || (EnvironmentHelper.AdsEnabled && TermsAgreement.Instance.AreTermsAgreed)) return;
        log.LogWarning("launching Tovra terms agreement dialog because ads won't initialize in this session");
        InternalState = "wait_tovra_terms";
        TermsAgreement.Instance.ShowStandardTovraTermsDialog();
    }

    // The terms come with the ads, and a new player sees nothing but the loading screen until then: a silent service must not keep them there.
    static void AskForTermsIfNobodyDid()
    {
        // Run by the timer, by which time the player may have agreed; then nothing is shown.
        if (TermsAgreement.Instance is { AreTermsAgreed: false } terms) terms.ShowStandardTovraTermsDialog();
    }

    void OnUserIdentityChanged(Auth.IProxyUser user)
    {
        // While a start is under way neither branch applies, and the start itself sets the user id
        // at its end.
        if (State == InitializationState.Initialized) SetUserIdFireAndForget();
        else if (State == InitializationState.Uninitialized && places.CanInitWithLatestAdUnits)
        {
            log.Log("user just signed in and ads aren't initialized, beginning init");
            AttemptInitialization();
        }
        else if (State == InitializationState.Uninitialized) log.Log("OnUserIdentityChanged: user is signed in, but can't init with latest ad units");
    }

    static async void SetUserIdFireAndForget()
    {
        try
        {
            // Asks Auth for the user rather than taking one from the caller, as the end of the
            // start has none to hand over. A failure is only logged, and ads go on without the new
            // id.
            var uid = await (await Auth.GetUser()).GetUidAsync();
            log.Log($"setting user id to '{uid.MaskedIfGuest}'");
            AdMediation.UserId = uid;
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("SetUserId: task was canceled");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(SetUserIdFireAndForget));
        }
    }
}
