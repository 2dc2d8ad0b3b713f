namespace TovraSDK;

// How it comes that there is always a user.
public static partial class Auth
{
    // How long a start waits for what can also be done at the next one.
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    /// <summary>
    /// Sees to it that somebody is signed in. A standard account stays; a guest may become a sister app's user; without anybody the
    /// guest of this device signs in. Whoever holds <see cref="SignInSemaphore"/> must not wait for it.
    /// </summary>
    /// <param name="initializing">Whether this is the start, which looks after a kept sign-in first.</param>
    /// <param name="attemptSharedSignIn">Whether to ask the sister apps.</param>
    /// <param name="signInToLimitedAccountIfNeeded">Whether the guest may sign in.</param>
    public static async Task AttemptToEnsureSignedInAsync(bool initializing, bool attemptSharedSignIn, bool signInToLimitedAccountIfNeeded)
    {
        ThreadDetect.ThrowIfNotMainThread();
        attemptSharedSignIn &= EnvironmentHelper.IsSharedSignInEnabled;
        if (!initializing)
        {
            if (!_authReady) Log.Info("AttemptToEnsureSignedInAsync: waiting for auth to be ready");
            await WaitForReadyAsync();
        }
        await UserTrackingManager.Instance.WaitForReadyAsync();
        if (_disableSignIn)
        {
            ULog.LogError("auth is disabled; cannot sign in. Expecting app to close soon.");
            await App.Exit.AsTask();
        }
        await SignInSemaphore.WaitAsync(App.Exit);
        try
        {
            if (initializing && HostedAuth.CurrentUser is not null) await ReloadKeptUser();
            if (initializing) await FinishSignUp();
            if (!User.IsLimitedAccount || (HostedAuth.CurrentUser is not null && !attemptSharedSignIn)) return;

            using var cts = CancellationTokenSource.CreateLinkedTokenSource(App.Exit);
            if (attemptSharedSignIn && await AttemptSharedSignInAsync(cts)) return;
            if (signInToLimitedAccountIfNeeded) await LimitedAccountSignInSequenceAsync(cts);
        }
        finally
        {
            SignInSemaphore.Release();
        }
    }

    // The account may be gone, or this sign-in void; without an answer the player stays who they were.
    static async Task ReloadKeptUser()
    {
        try
        {
            log.Log("Reloading user due to initialization");
            await TaskUtil.CreateRetryableTask(ReloadUser, nameof(ReloadUser), 3, App.Exit, backoffBaseSeconds: 0.5f,
                onRetriesExhausted: _ => log.LogErrorQueued("reload user attempts exhausted!"), backoffType: TaskUtil.BackoffType.Linear).WaitAsync(patience, App.Clock);
            await Task.Yield();
            if (HostedAuth.CurrentUser is null) log.LogWarning("user's refresh token was invalid and they were signed out");
        }
        catch (Exception e) when (!e.IsExit())
        {
            log.LogError("failed to reload user on initialization");
        }
    }

    /// <summary>Signs in as a sister app's user, if there is one; the caller holds the semaphore.</summary>
    static async Task<bool> AttemptSharedSignInAsync(CancellationTokenSource cts)
    {
        ThreadDetect.ThrowIfNotMainThread();
        if (!EnvironmentHelper.IsSharedSignInEnabled) return false;
        log.LogVerboseQueued("attempting shared sign in");
        try
        {
            if (await SharedSignIn.AttemptSharedSignInTask(cts).MeasureTime("attempt shared sign in") && HostedAuth.CurrentUser is not null)
            {
                await User.UpdateCurrentUserAsync(IdentityChangedEmitCondition.IfChanged);
                return true;
            }
            log.LogQueued("no sister app has a user to take over");
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            log.LogErrorQueued($"shared sign in attempt failed: {e.Message}");
        }
        return false;
    }
}
