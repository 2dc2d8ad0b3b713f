namespace TovraSDK;

/// <summary>Values that the back end can change without a new version of the app; each has a default of its own.</summary>
public sealed partial class RemoteConfig : Singleton<RemoteConfig, DefaultFactory<RemoteConfig>>
{
    static RemoteConfig() => App.OnReset(() => OnBecameReady = null);

    /// <summary>Raised each time an attempt to fetch the values has ended, well or not.</summary>
    public static event Action<RemoteConfig>? OnBecameReady;

    /// <summary>Whether the first attempt to fetch the values has ended, well or not.</summary>
    public static bool IsReady => IsCreated && Instance.IsServerRemoteConfigInitialized;

    /// <inheritdoc cref="IsReady"/>
    public bool IsServerRemoteConfigInitialized { get; private set; }

    /// <summary>Waits until the first attempt to fetch the values has ended; makes no service.</summary>
    public static async Task<RemoteConfig> WaitForReadyAsync(CancellationToken token = default)
    {
        while (!IsReady)
        {
            token.ThrowIfCancellationRequested();
            App.Exit.ThrowIfCancellationRequested();
            await Task.Yield();
        }
        return Instance;
    }

    /// <summary>Fetches the values anew.</summary>
    public void UpdateConfigs() => OnBecameReady?.Invoke(this);
}
