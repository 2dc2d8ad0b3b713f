namespace TovraSDK;

/// <summary>Brings all that talks to the back end into service, in one fixed order, and tells when the back end can be used.</summary>
public sealed class CloudManager : Singleton<CloudManager, DefaultFactory<CloudManager>>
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

    // The start, step by step.

    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (!WasInitialized) return;
        PastExits.Watch();
        log.LogLongQueued("Checking to ensure cloud dependencies are available...");
        IsCheckingDependencies = true;
        CurrentState = InitState.CheckingDependencies;
        CheckDependenciesFireAndForget();
    }

    protected override void AppFocused(bool focused)
    {
        CrashReportCustomKeys.OnFocusChanged(focused);
        if (focused) HostedAuth.SignOutIfAsked();
        SharedSignIn.MaybeTrySharedSignInOnFocusChanged(focused);
    }

    async void CheckDependenciesFireAndForget()
    {
        var status = HostedStatus.NotStarted;
        try
        {
            status = await HostedApp.CheckAsync();
            if (status == HostedStatus.Available)
            {
                Log.Info("Dependencies found for the cloud -- starting init");
                IsCheckingDependencies = false;
                InitializeCloudFireAndForget();
                return;
            }
            Log.Error($"Could not resolve all cloud dependencies: {status}");
        }
        catch (Exception e)
        {
            if (!App.Running) return;
            Log.Error($"Cloud dependencies check failed with an exception: {e}");
        }
        var (title, message) = status switch
        {
            HostedStatus.Outdated => ("Upgrade Required", $"Another game on this device is newer than {GameConfig.GameName}, and they share your points. " +
                "Please upgrade to the latest version before continuing."),
            HostedStatus.DiskFull => ("The disk is full", $"{GameConfig.GameName} has no room to save your points. Please free some space on this device, then start it again."),
            HostedStatus.AccessDenied => ("Nothing can be saved", $"Please make sure that you may read and change everything in {Family.NearestFolder}, then start {GameConfig.GameName} again."),
            _ => ("Error S4", "Failed to initialize. Please try again."),
        };
        new Alert(title, message, cancelable: true).SetPositiveButton("Okay", AppUtil.ExitGameDueToError).Show();
    }

    async void InitializeCloudFireAndForget()
    {
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        try
        {
            await Take(InitState.InitTracking, "tracking", Tracking.InitializeAsync);
            await Take(InitState.InitCloudFunctions, "Cloud Functions", CloudFunctions.InitializeAsync);
            if (EnvironmentHelper.IsSharedSignInEnabled) await Take(InitState.InitSharedSignIn, "Shared Sign In", ShareSignIn);
            await Take(InitState.InitAuth, "Auth", Auth.InitializeAsync);
            await Take(InitState.InitRemoteConfig, "Remote Config", FetchRemoteConfig);
            Log.Info("Remote Config initialized");
            if (!TermsAgreement.Instance.AreTermsAgreed) Log.Info("waiting for Terms Agreement");
            await TermsAgreement.Instance.WaitForTermsAgreementAsync().MeasureTime("wait for terms agreement");
            token.ThrowIfCancellationRequested();
            await Task.Yield();
            token.ThrowIfCancellationRequested();
            CurrentState = InitState.Ready;
            ready = true;
            log.Log($"[PERF] cloud ready at R:{Time.SinceStart:F2}s");
            AndroidExitReasonReporter.CheckAndReportUnusualExits();
        }
        catch (Exception) when (token.IsCancellationRequested || !App.Running)
        {
            log.LogWarning("task was canceled");
        }
        catch (Exception e)
        {
            log.LogQueued(e, nameof(InitializeCloudFireAndForget));
        }

        async Task Take(InitState step, string name, Func<Task> work)
        {
            Log.Info($"initializing {name}");
            CurrentState = step;
            await work().MeasureTime($"init {name.ToLowerInvariant()}");
            token.ThrowIfCancellationRequested();
        }
    }

    static Task ShareSignIn()
    {
        SharedSignIn.Initialize();
        return Task.CompletedTask;
    }

    // Nobody else is sure to make the remote configuration before the back end is ready.
    static Task FetchRemoteConfig()
    {
        RemoteConfig.EnsureCreated();
        return RemoteConfig.WaitForReadyAsync();
    }
}
