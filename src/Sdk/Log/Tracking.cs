namespace TovraSDK;

/// <summary>What the app tells about its use and its crashes: nothing before the player has agreed to the terms.</summary>
public static class Tracking
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get("Tracking");

    static Tracking() => App.OnReset(() => (CloudInstanceId, CloudPseudoId, AttributionId, AnalyticsEnabled) = ("", "", "", false));

    /// <summary>The address of this install for push messages; empty until known.</summary>
    public static string CloudInstanceId { get; private set; } = "";

    /// <summary>The id of this install in the analytics; empty until known.</summary>
    public static string CloudPseudoId { get; private set; } = "";

    /// <summary>By what the attribution service knows this install; empty until known.</summary>
    public static string AttributionId { get; set; } = "";

    /// <summary>Whether analytics and crash reports are collected.</summary>
    public static bool AnalyticsEnabled { get; private set; }

    /// <summary>Prepares everything; the tracking itself begins when the terms are agreed.</summary>
    public static async Task InitializeAsync()
    {
        log.LogQueued("initializing");
        CrashReports.ReportsUncaught = true;
        CrashReportCustomKeys.Initialize();
        if (!TermsAgreement.Instance.AreTermsAgreed) SetAnalyticsEnabled(false);
        await UserTrackingManager.Instance.WaitForReadyAsync().MeasureTime("wait for user tracking ready");
        TermsAgreement.Instance.AgreedImmediate += BeginFireAndForget;
        log.LogQueued("initialized");
    }

    /// <summary>Switches analytics and crash reports on or off.</summary>
    public static void SetAnalyticsEnabled(bool tf)
    {
        CrashReports.Enabled = Analytics.Enabled = AnalyticsEnabled = tf;
        log.LogQueued($"crash reports and analytics {(tf ? "enabled" : "disabled")}");
    }

    static async void BeginFireAndForget()
    {
        try
        {
            log.LogQueued("terms are agreed; allow initialization");
            SetAnalyticsEnabled(true);
            PushMessages.TokenReceived += TakeToken;
            PushMessages.RegisterAtStart = true;
            await Task.WhenAll(GetPushTokenAsync().MeasureTime("fetch push token"), GetCloudPseudoIdAsync().MeasureTime("fetch pseudo id"))
                .MeasureTime("tracking init tasks");
        }
        catch (OperationCanceledException)
        {
            Log.Warning("Tracking: InitializeAsync: operation canceled");
        }
        catch (Exception e)
        {
            log.Log(e, "TrackingInitializeAsync");
        }
    }

    static async Task GetPushTokenAsync()
    {
        if (CloudInstanceId != "") return;
        log.LogQueued("Fetching push token");
        try
        {
            TakeToken(await PushMessages.TokenAsync());
        }
        catch (Exception e)
        {
            if (!TestLoops.IsTestScenario) log.LogQueued(e, nameof(GetPushTokenAsync));
            else log.LogQueued("failed, but in test scenario - ignore failure");
        }
    }

    // The token is the address for messages to this player: it stays out of the log.
    static void TakeToken(string token)
    {
        if (CloudInstanceId == token) return;
        CloudInstanceId = token;
        log.LogQueued("The push token is known.");
    }

    static async Task GetCloudPseudoIdAsync()
    {
        if (CloudPseudoId != "") return;
        log.LogQueued("Fetching cloud pseudo id");
        var id = await Analytics.InstanceIdAsync();
        App.Exit.ThrowIfCancellationRequested();
        CloudPseudoId = id ?? "";
        if (CloudPseudoId == "") log.LogErrorQueued("pseudo id is null or empty");
        else log.LogQueued($"Fetched cloud pseudo id: {id}");
    }
}
