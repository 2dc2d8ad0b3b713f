namespace TovraSDK;

// The start, step by step.
public sealed partial class CloudManager
{
    /// <inheritdoc/>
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

    /// <inheritdoc/>
    protected override void AppFocused(bool focused)
    {
        CrashReportCustomKeys.OnFocusChanged(focused);
        if (focused) HostedAuth.SignOutIfAsked();
        Auth.MaybeTrySharedSignInOnFocusChanged(focused);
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
        var (title, message) = status == HostedStatus.Outdated
            ? ("Upgrade Required", $"Another game on this device is newer than {GameConfig.GameName}, and they share your points. " +
                "Please upgrade to the latest version before continuing.")
            : ("Error S4", "Failed to initialize. Please try again.");
        new Alert(title, message, cancelable: true)
            .SetPositiveButton("Okay", AppUtil.ExitGameDueToError, dismissOnClick: true)
            .Show();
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
