namespace TovraSDK;

/// <summary>Watches whether the back end can be reached, and tells the player when it can't.</summary>
public sealed class CheckNetworkHandler : Singleton<CheckNetworkHandler, DefaultFactory<CheckNetworkHandler>>
{
    const float kINTERNET_CHECK_INTERVAL = 10, kRETRY_DELAY_IN_SCENARIO = 1;
    const int kMAX_RETRIES_IN_SCENARIO = 3;
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<CheckNetworkHandler>();
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);
    long _lastResponse = -1;

    static CheckNetworkHandler() => App.OnReset(() => OnConnectionFound = OnConnectionLost = delegate { });

    /// <summary>Raised when there is a connection to the back end.</summary>
    public static event Action OnConnectionFound = delegate { };

    /// <summary>Raised when there is no connection to the back end.</summary>
    public static event Action OnConnectionLost = delegate { };

    /// <summary>Whether the last check found a connection.</summary>
    public bool IsConnected { get; private set; } = true;

    /// <summary>Whether the device has any network.</summary>
    public static bool IsConnectedToNetwork => Device.HasNetwork;

    /// <summary>The page whose answer proves a connection; none before the back end is there.</summary>
    static Uri? SITE_TO_CHECK => HostedApp.HealthAddress;

    /// <summary>Checks the connection now.</summary>
    public void CheckConnectionAsync()
    {
        Log.Info("CheckNetworkHandler.CheckConnectionAsync()");
        Run(RunConnectionCheck());
    }

    /// <summary>Tells everybody that there is a connection.</summary>
    public static void ConnectionFound() => OnConnectionFound();

    /// <summary>Tells everybody, and the player, that there is no connection.</summary>
    public void ConnectionLost(string reason)
    {
        log.LogError($"No internet connection detected. {reason}");
        Alert.Tell("Network Status", $"We were unable to detect a network connection. A network connection is required to play {GameConfig.GameName}.",
            "Retry", CheckConnectionAsync);
        OnConnectionLost();
    }

    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (!WasInitialized) return;
        Log.Info("Starting Check Network Timer...");
        Run(CheckNowAndThen());
    }

    protected override void Step()
    {
        if (!Input.Pressed(Key.I) || !(App.IsDebugBuild || EnvironmentHelper.IsStaging)) return;
        if (PlatformGameManager.Instance is { GameStatus: PlatformGameState.Playing }) ConnectionLost("simulated failure");
    }

    IEnumerator<Wait> CheckNowAndThen()
    {
        while (true)
        {
            yield return Wait.Seconds(kINTERNET_CHECK_INTERVAL);
            while (!IsConnected) yield return Wait.NextFrame;
            yield return Wait.For(RunConnectionCheck());
        }
    }

    IEnumerator<Wait> RunConnectionCheck(int retries = 0)
    {
        if (SITE_TO_CHECK is not { } site) yield break;
        if (!IsConnectedToNetwork)
        {
            Log.Info("CheckConnection(): NetworkReachability NotReachable");
            IsConnected = false;
        }
        var request = Web.Send(new(HttpMethod.Get, site), limit: patience, token: Life);
        yield return Wait.Until(() => request.IsCompleted);
        if (WasInternetReachable(request.Result, out var failReason))
        {
            IsConnected = true;
            ConnectionFound();
        }
        else if (TestLoops.IsTestScenario && retries < kMAX_RETRIES_IN_SCENARIO)
        {
            Log.Info($"CheckConnection(): Connection not found - {request.Result.Status}, retry #{retries}");
            yield return Wait.Seconds(kRETRY_DELAY_IN_SCENARIO);
            yield return Wait.For(RunConnectionCheck(retries + 1));
        }
        else
        {
            IsConnected = false;
            ConnectionLost(failReason);
        }
    }

    // Any answer proves a connection, whatever it says.
    bool WasInternetReachable(WebResult finishedRequest, out string failReason)
    {
        failReason = finishedRequest.Status == 0 ? finishedRequest.Error ?? "unknown error" : "";
        if (finishedRequest.Status != _lastResponse)
        {
            _lastResponse = finishedRequest.Status;
            if (failReason == "") log.Log($"new response {finishedRequest.Status}");
            else log.LogWarning($"new error {failReason}");
        }
        return failReason == "";
    }
}
