namespace TovraSDK;

/// <summary>
/// Values that the back end can change without a new version of the app. They are fetched at the start, when somebody else signs
/// in and when the dashboard opens; until then, and without a connection, earlier ones or the defaults hold.
/// </summary>
public sealed partial class RemoteConfig : Singleton<RemoteConfig, DefaultFactory<RemoteConfig>>
{
    const float LongWait = 30;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<RemoteConfig>();

    static RemoteConfig() => App.OnReset(() => OnBecameReady = null);

    /// <summary>Raised each time an attempt to fetch the values has ended, well or not.</summary>
    public static event Action<RemoteConfig>? OnBecameReady;

    /// <summary>Whether the first attempt to fetch the values has ended, well or not.</summary>
    public static bool IsReady => IsCreated && Instance.IsServerRemoteConfigInitialized;

    /// <summary>Whether the defaults are set.</summary>
    public bool IsDefaultRemoteConfigInitialized { get; private set; }

    /// <inheritdoc cref="IsReady"/>
    public bool IsServerRemoteConfigInitialized { get; private set; }

    /// <summary>Whether this is the first run of a new version of the app.</summary>
    public bool IsUpdatedVersion { get; private set; }

    static string State { set => CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.RemoteConfigState, value); }

    /// <summary>Waits until the first attempt to fetch the values has ended, well or not; makes no service.</summary>
    public static async Task<RemoteConfig> WaitForReadyAsync(CancellationToken token = default)
    {
        while (true)
        {
            token.ThrowIfCancellationRequested();
            App.Exit.ThrowIfCancellationRequested();
            if (CloudManager.IsCreated && IsReady) return Instance;
            await Task.Yield();
        }
    }

    /// <summary>Begins to fetch the values anew.</summary>
    public void UpdateConfigs() => UpdateConfigsAsync().FireAndForget(e => log.Log(e, "RemoteConfig::UpdateConfigs"));

    /// <summary>Fetches the values anew; ends at once while that is under way for the same user.</summary>
    public Task UpdateConfigsAsync()
    {
        log.Log("UpdateConfigs()");
        return IsDefaultRemoteConfigInitialized ? FetchDataAsync() : Task.CompletedTask;
    }

    /// <inheritdoc/>
    protected override void Started()
    {
        if (WasInitialized) Run(InitializeCloud());
    }

    /// <inheritdoc/>
    protected override void OnObjectDestroyed()
    {
        base.OnObjectDestroyed();
        Auth.IdentityChanged -= OnIdentityChanged;
    }

    IEnumerator<Wait> InitializeCloud()
    {
        log.Log("InitializeCloud() - Waiting for the cloud to be ready...");
        State = "waiting_for_cloud";
        var start = Time.SinceStart;
        var appears = new WaitUntilWithTimeout(() => CloudManager.IsAppCreated, null, LongWait, TimeScale.Realtime);
        yield return appears;
        while (appears.TimedOut)
        {
            State = "waiting_for_cloud_long";
            log.LogError($"InitializeCloud() - {Time.SinceStart - start:F2}s have passed, the cloud is not ready ({CloudManager.CurrentState})");
            appears.ClearForReuse();
            yield return appears;
        }
        State = "init_local_defaults";
        HostedSettings.SetDefaults(CreateDefaultValues());
        IsDefaultRemoteConfigInitialized = true;
        log.Log("InitializeDefaults() - RemoteConfig defaults are set.");
        UpdateConfigs();
        yield return Wait.Until(Auth.IsReady);
        Auth.IdentityChanged += OnIdentityChanged;
    }

    void OnIdentityChanged(Auth.IProxyUser user) => UpdateConfigs();
}
