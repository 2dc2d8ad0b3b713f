namespace TovraSDK;

/// <summary>Brings all that talks to the back end into service, in one fixed order, and tells when the back end can be used.</summary>
public sealed partial class CloudManager : Singleton<CloudManager, DefaultFactory<CloudManager>>
{
    const float UnusuallyLong = 15;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<CloudManager>();
    static bool ready;
    static InitState state;

    static CloudManager() => App.OnReset(() => (ready, state, IsCheckingDependencies) = (false, InitState.HasNotStarted, true));

    /// <summary>The steps of the start; crash reports name them.</summary>
    public enum InitState { HasNotStarted, CheckingDependencies, InitTracking, InitCloudFunctions, InitSharedSignIn, InitAuth, InitRemoteConfig, Ready }

    /// <summary>Whether it isn't known yet that there is a back end.</summary>
    public static bool IsCheckingDependencies { get; private set; } = true;

    /// <summary>Whether there is a back end.</summary>
    public static bool IsAppCreated => !IsCheckingDependencies && HostedApp.IsConnected;

    /// <summary>Where the start stands. After a failure it stays where it was.</summary>
    public static InitState CurrentState
    {
        get => state;
        private set
        {
            if (state == value) return;
            state = value;
            CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.CloudState, value.ToString());
        }
    }

    /// <summary>Whether the back end can be used; once true it stays so.</summary>
    public static bool IsReady(bool forceCreation = true)
    {
        if (IsShuttingDown || !App.Running) return false;
        if (forceCreation) EnsureCreated();
        return ready;
    }

    /// <summary>Waits until the back end can be used, however long that takes.</summary>
    public static async Task WaitForReadyAsync(CancellationToken cancelToken = default, bool forceCreation = true)
    {
        var (start, waitedLongTime) = (Time.SinceStart, false);
        while (!cancelToken.IsCancellationRequested && App.Running && !IsReady(forceCreation))
        {
            await Task.Yield();
            if (!App.Running) break;
            if (!CheckNetworkHandler.Instance.IsConnected) start = Time.SinceStart;
            if (Time.SinceStart - start <= UnusuallyLong || !PrivacyManager.IsTrackingAllowed) continue;
            log.LogWarningQueued($"waiting unusually long duration: {CurrentState}");
            (start, waitedLongTime) = (Time.SinceStart, true);
        }
        cancelToken.ThrowIfCancellationRequested();
        App.Exit.ThrowIfCancellationRequested();
        if (waitedLongTime) log.LogWarningQueued("waited a long time for the cloud to be ready, but it's now ready");
    }
}
