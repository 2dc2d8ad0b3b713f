namespace TovraSDK;

// How the account changes: every sign-in that the player or a sister app begins.
public static partial class Auth
{
    /// <summary>
    /// Changes who plays and announces it once, at the end. What the guest has earned moves into a standard account; when it can't,
    /// the player decides. Whatever fails brings back who was there before, if possible.
    /// </summary>
    /// <param name="signInFunc">Signs in or out. The user before stays until then, also when the app ends meanwhile.</param>
    /// <param name="waitForAuthReady">Whether to wait until it is settled who plays.</param>
    /// <param name="waitForSemaphore">Whether to take <see cref="SignInSemaphore"/>; not when the caller holds it.</param>
    /// <param name="mintFallbackToken">Whether the user before may be needed again.</param>
    public static async Task<IProxyUser> AttemptSignInAsync(Func<Task> signInFunc, bool waitForAuthReady, bool waitForSemaphore, bool mintFallbackToken)
    {
        var exit = App.Exit;
        if (waitForAuthReady) await WaitForReadyAsync();
        while (!HostedApp.IsConnected) await NextFrame(exit);
        exit.ThrowIfCancellationRequested();
        var (before, fallbackToken, holdsSemaphore) = (User.Snapshot(), "", false);
        try
        {
            if (waitForSemaphore)
            {
                await SignInSemaphore.WaitAsync(exit);
                (before, holdsSemaphore) = (User.Snapshot(), true);
            }
            await CloudUtil.WaitForNetworkAccessAsync(nameof(AttemptSignInAsync), exit);
            exit.ThrowIfCancellationRequested();
            if (mintFallbackToken && HostedAuth.CurrentUser is not null)
            {
                _suppressIdentityEvents = true; // It may come out that the user before is signed out already.
                fallbackToken = await MintFallbackToken(exit);
                exit.ThrowIfCancellationRequested();
            }
            KeepGuestToLink(before is { IsLimitedAccount: true, UncorrectedUserId: var guest } ? guest != "" ? guest : UserTrackingManager.Luid : "");
            await ChangeUser(signInFunc, before, fallbackToken, exit);
        }
        catch (OperationCanceledException) when (!App.Running)
        {
            Log.Warning("sign in attempt cancelled");
        }
        catch when (fallbackToken != "")
        {
            log.LogWarning("sign in attempt failed; using fallback token");
            await Restore(before, fallbackToken, exit);
            throw;
        }
        catch
        {
            log.Log("no fallback token available");
            throw;
        }
        finally
        {
            _suppressIdentityEvents = false;
            try { await User.UpdateCurrentUserAsync(User.IsSame(before) ? IdentityChangedEmitCondition.IfChanged : IdentityChangedEmitCondition.ForceEmit); }
            finally
            {
                if (holdsSemaphore) SignInSemaphore.Release();
            }
        }
        return User;
    }

    /// <summary>Signs in with a token that the back end has made for an account.</summary>
    public static async Task<IProxyUser> SignInWithCustomTokenAsync(string token, bool waitForAuthReady, bool waitForSignInSemaphore)
    {
        ArgumentException.ThrowIfNullOrEmpty(token);
        return await AttemptSignInAsync(() =>
        {
            log.Log("Signing in user with custom token");
            return HostedAuth.SignInWithCustomTokenAsync(token);
        }, waitForAuthReady, waitForSignInSemaphore, mintFallbackToken: true);
    }

    /// <summary>The ways into the account of an e-mail address.</summary>
    public static async Task<IReadOnlyCollection<string>> FetchProvidersForEmailAsync(string email)
    {
        RequireEmail(email);
        await WaitForReadyAsync();
        return await HostedAuth.ProvidersOfAsync(email);
    }

    /// <summary>Has the back end send an e-mail with which its owner can set a new password.</summary>
    public static async Task SendPasswordResetEmailAsync(string email)
    {
        RequireEmail(email);
        await WaitForReadyAsync();
        await HostedAuth.SendPasswordResetAsync(email);
    }

    static async Task ChangeUser(Func<Task> signInFunc, UserSnapshot before, string fallbackToken, CancellationToken exit)
    {
        _suppressIdentityEvents = true;
        log.LogVerbose("signing in using provided function");
        await signInFunc();
        exit.ThrowIfCancellationRequested();
        await NextFrame(exit); // What the sign-in tells arrives while nothing is announced.
        var uid = await GetCorrectedUserId();
        if (User.IsStandardAccount)
        {
            if (before is { IsAuthenticated: true, IsLimitedAccount: false }) await LeaveOtherAccounts(uid);
            else if (!await BringPoints(exit))
            {
                log.LogWarning("link attempt failed; signing back in to original account");
                await Restore(before, fallbackToken, exit);
                return;
            }
        }
        log.LogVerbose("sign in sequence successful");
    }

    static async Task LeaveOtherAccounts(string uid)
    {
        log.LogVerbose("switched between standard accounts; signing out other accounts");
        log.LogEvent("account_event", new("event_type", "SWITCHED_ACCOUNTS"), new("app_bundle_id", Device.BundleId), new("uid", uid));
        if (EnvironmentHelper.IsSharedSignInEnabled) await RemoteSignOutOfAllAccountsOtherThan(uid);
    }

    static void RequireEmail(string email)
    {
        ArgumentException.ThrowIfNullOrEmpty(email);
        if (!email.IsValidEmail()) throw new InvalidOperationException($"'{email}' is not a valid email");
    }

    static async Task NextFrame(CancellationToken token)
    {
        await Task.Yield();
        token.ThrowIfCancellationRequested();
    }
}
