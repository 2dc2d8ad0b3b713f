namespace TovraSDK;

/// <summary>
/// The app's one contact with the attribution service, which learns what players do after a campaign has brought them. It works
/// only once the terms are agreed.
/// </summary>
public sealed class AttributionHandler : Singleton<AttributionHandler, AttributionHandlerFactory>
{
    const int kATT_CONSENT_WAITING_INTERVAL_SECONDS = 120;
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<AttributionHandler>();
    static readonly List<Action> TrackingStatusObservers = [];

    static AttributionHandler() => App.OnReset(() =>
    {
        IsReady = false;
        TrackingStatusObservers.Clear();
        OnEventSuccess = OnEventFailure = delegate { };
        OnUserClosedAttDialog = delegate { };
    });

    /// <summary>Runs its listeners once: at once when the service has started, else as soon as it has.</summary>
    public static event Action OnAttributionStarted
    {
        add
        {
            if (IsReady) value();
            else TrackingStatusObservers.Add(value);
        }
        remove => TrackingStatusObservers.Remove(value);
    }

    /// <summary>Raised with each event that the service has taken.</summary>
    public static event Action<AttributionResult> OnEventSuccess = delegate { };

    /// <summary>Raised with each event that the service hasn't taken.</summary>
    public static event Action<AttributionResult> OnEventFailure = delegate { };

    /// <summary>Whether the service has started.</summary>
    public static bool IsReady { get; private set; }

    /// <summary>The service itself.</summary>
    public required Attribution attribution { get; init; }

    /// <summary>Tells the service of an event.</summary>
    public static void TrackEvent(string eventToken) => Instance.attribution.Track(eventToken);

    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (!WasInitialized) return;
        Auth.IdentityChangedImmediate += OnLoginStatusChanged;
        TermsAgreement.Instance.AgreedImmediate += () =>
        {
            log.LogVerbose("terms agreed, initializing attribution");
            InitializeAsync(sendInBackground: false);
        };
        if (TermsAgreement.Instance.AreTermsAgreed) return;
        log.Log("terms have not been agreed; waiting for terms agreement to initialize attribution");
        attribution.IsOn = false;
    }

    protected override void OnObjectDestroyed()
    {
        if (WasInitialized) Auth.IdentityChangedImmediate -= OnLoginStatusChanged;
        base.OnObjectDestroyed();
    }

    async void InitializeAsync(bool sendInBackground)
    {
        var isProduction = !App.IsDebugBuild && !EnvironmentHelper.IsStaging && !TestLoops.IsTestScenario;
        if (TestLoops.IsTestScenario) log.Log("attribution initializing in test scenario");
        log.Log($"attribution initializing ({(isProduction ? "PRODUCTION" : "SANDBOX")})");
        try
        {
            await UserTrackingManager.Instance.WaitForReadyAsync();
            App.Exit.ThrowIfCancellationRequested();
        }
        catch (OperationCanceledException)
        {
            Log.Warning("UserTrackingManager not ready, attribution initialization cancelled");
            return;
        }
        Log.Info($"AttributionHandler: events are {(isProduction ? "real, the log has only errors" : "a trial, the log has them all")}");
        if (UserTrackingManager.TovraDeviceGuid == "") log.LogError("unable to set attribution external device id");
        attribution.Begin(new(GameConfig.AttributionAppToken, EventSuccessDelegate, EventFailureDelegate)
        {
            IsProduction = isProduction,
            IsVerbose = !isProduction,
            SendsInBackground = sendInBackground,
            DeferredLinkArrived = ProcessDeferredDeepLinkAsync,
            SocialAppId = GetAppId(),
            ExternalDeviceId = UserTrackingManager.TovraDeviceGuid,
            ConsentWaitingSeconds = kATT_CONSENT_WAITING_INTERVAL_SECONDS,
        });
        attribution.IsOn = true;
        attribution.AskForDeviceId(TakeDeviceId);
        DispatchAttributionInitializedEvent();
    }

    static void DispatchAttributionInitializedEvent()
    {
        IsReady = true;
        var waiting = TrackingStatusObservers.ToArray();
        TrackingStatusObservers.Clear();
        foreach (var observer in waiting) observer();
    }

    void TakeDeviceId(string? id)
    {
        if (string.IsNullOrEmpty(id)) log.LogError("attributionid is null or empty");
        Tracking.AttributionId = id ?? "";
        log.Log($"attribution ID set: {Tracking.AttributionId}");
    }

    // The old player's id must go with nothing that the new one does.
    async void OnLoginStatusChanged(Auth.IProxyUser user)
    {
        try
        {
            attribution.AddParameter("appdeviceguid", UserTrackingManager.AppDeviceGuid);
            attribution.AddParameter("iid", Tracking.CloudInstanceId);
            attribution.AddParameter("tovradeviceguid", UserTrackingManager.TovraDeviceGuid);
            attribution.AddParameter("user_pseudo_id", Tracking.CloudPseudoId);
            attribution.RemoveParameter("uid");
            attribution.AddParameter("uid", await user.GetUidAsync());
        }
        catch (Exception e)
        {
            log.Log(e, nameof(OnLoginStatusChanged));
        }
    }

    static void EventSuccessDelegate(AttributionResult result)
    {
        Log.Info($"AttributionHandler - event success {result.EventToken}");
        OnEventSuccess(result);
    }

    static void EventFailureDelegate(AttributionResult result)
    {
        Log.Info($"AttributionHandler - event failure {result.EventToken}, {result.Message}");
        OnEventFailure(result);
    }

    static string GetAppId()
    {
        var known = SocialNetwork.AppLabels.Zip(SocialNetwork.AppIds).FirstOrDefault(app => app.First == GameConfig.GameName);
        if (known.Second is { } id) return id;
        if (!EnvironmentHelper.IsProduction) Log.Warning($"AttributionHandler: social app label not found for game name '{GameConfig.GameName}'");
        return "";
    }

    // What the service brings from outside: the link that has led the player here, and the answer whether they may be followed.

    /// <summary>Raised when the player has answered whether they may be followed across apps.</summary>
    public static event Action OnUserClosedAttDialog = delegate { };

    /// <summary>Asks the player whether they may be followed across apps.</summary>
    public static void AskForTrackingPermission() => Instance.attribution.AskToTrack(status =>
    {
        string[] told =
        [
            "User has not been asked for app tracking.", "User is not allowing app tracking in Settings.",
            "User does not consent to app tracking.", "User consents to app tracking.",
        ];
        if (told.ElementAtOrDefault(status) is { } line) Log.Info($"AttributionHandler: {line}");
        if (status == 3) SocialNetwork.AllowsAdvertiserTracking = true;
        Log.Info("User selected option in popup window");
        OnUserClosedAttDialog();
    });

    async void ProcessDeferredDeepLinkAsync(string link)
    {
        try
        {
            log.LogWarning($"OnDeferredDeepLink: '{link.WithMaskedCode}'");
            if (!await DeepLinkManager.Instance.ProcessExternalDeepLinkAsync(link))
                log.LogWarning("Deep link was not processed by DeepLinkManager");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(ProcessDeferredDeepLinkAsync));
        }
    }
}

/// <summary>Makes the handler from its template, which holds the service.</summary>
public sealed class AttributionHandlerFactory : FromResourcesFolderFactory<AttributionHandler>
{
    /// <summary>Where the template is registered.</summary>
    public const string TemplatePath = "Prefabs/Attribution Handler Singleton";

    /// <summary>The handler and the service on one object.</summary>
    public static readonly Template<AttributionHandler> Template = new(() =>
    {
        var service = new Attribution();
        return new("Attribution") { Components = [service, new AttributionHandler { attribution = service }] };
    });

    protected override string ResourcePath => TemplatePath;
}
