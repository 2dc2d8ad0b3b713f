namespace TovraSDK;

// The start, and what the hosted sign-in and the window tell later.
public static partial class Auth
{
    /// <summary>
    /// Settles who plays, and announces it: who was signed in before, a sister app's user or the guest of this device. When that
    /// fails it stays unsettled until the app ends; the player has read why.
    /// </summary>
    public static async Task InitializeAsync()
    {
        try
        {
            log.LogQueued("initializing auth");
            if (EnvironmentHelper.IsLimitedAccountEnabled)
            {
                UserTrackingManager.EnsureCreated();
                await Task.Yield();
            }
            HostedAuth.StateChanged += OnAuthStateChanged;
            HostedAuth.SignedOutFromElsewhere += OnSignedOutFromElsewhere;
            await Task.Yield();
            await SignOutUnwantedGuest();
            App.Exit.ThrowIfCancellationRequested();
            await SettleUser();
            App.Exit.ThrowIfCancellationRequested();
            _authReady = true;
            SharedSignIn.EnableAttemptOnAppFocus(true);
            await User.UpdateCurrentUserAsync(IdentityChangedEmitCondition.ForceEmit).MeasureTime("Auth.InitializeAsync:UpdateCurrentUserAsync");
        }
        catch (Exception e)
        {
            log.LogQueued(e, nameof(InitializeAsync));
            throw;
        }
    }

    /// <summary>
    /// Called when the window gains or loses the keyboard: a guest who comes back may have signed in to a sister app meanwhile.
    /// </summary>
    internal static async void MaybeTrySharedSignInOnFocusChanged(bool hasFocus)
    {
        if (!hasFocus || !EnvironmentHelper.IsSharedSignInEnabled) return;
        var reason = !_authReady ? "auth not ready; ignore focus event"
            : !SharedSignIn.ShouldAttemptOnAppFocus ? "focus event suppressed"
            : !User.IsLimitedAccount ? "not a limited account; ignore focus event"
            : _disableSignIn ? "sign in disabled; focus event suppressed"
            : null;
        if (reason is not null)
        {
            if (App.IsDebugBuild) Log.Info(reason);
            return;
        }
        try
        {
            await AttemptToEnsureSignedInAsync(initializing: false, attemptSharedSignIn: true, EnvironmentHelper.IsLimitedAccountEnabled);
        }
        catch (Exception e)
        {
            if (!e.IsExit()) log.LogErrorQueued($"failed to ensure signed in on focus gained: {e.Message}");
        }
    }

    // Signs out a guest that was kept from a build with guests.
    static async Task SignOutUnwantedGuest()
    {
        if (EnvironmentHelper.IsLimitedAccountEnabled || HostedAuth.CurrentUser is not { Uid: var uid } || !HasLimitedAccountSuffix(uid)) return;
        log.LogErrorQueued($"user is signed in to a limited account uid '{uid.MaskedIfGuest}' when limited accounts are disabled! Signing out...");
        HostedAuth.SignOut();
        await Task.Yield();
    }

    static async Task SettleUser()
    {
        if (EnvironmentHelper.IsLimitedAccountEnabled)
        {
            await AttemptToEnsureSignedInAsync(initializing: true, attemptSharedSignIn: EnvironmentHelper.IsAndroid, signInToLimitedAccountIfNeeded: true)
                .MeasureTime("Auth.InitializeAsync: ensure signed in");
            return;
        }
        if (!EnvironmentHelper.IsSharedSignInEnabled) return;
        using var cts = CancellationTokenSource.CreateLinkedTokenSource(App.Exit);
        try { await AttemptSharedSignInAsync(cts).MeasureTime("Auth.InitializeAsync: shared sign in"); }
        catch (Exception e) { log.LogQueued(e, nameof(InitializeAsync)); }
    }

    static async void OnAuthStateChanged()
    {
        if (CloudManager.IsShuttingDown) return;
        try
        {
            var uid = HostedAuth.CurrentUser?.Uid;
            log.LogQueued($"internal auth state is now {(uid is null ? "signed out" : $"signed in ({uid.MaskedIfGuest})")}");
            CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.AccountType, uid is null ? "none" : User.IsLimitedAccount ? "limited" : "standard");
            await User.UpdateCurrentUserAsync(_authReady && !_suppressIdentityEvents ? IdentityChangedEmitCondition.IfChanged : IdentityChangedEmitCondition.Suppress);
        }
        catch (Exception e)
        {
            if (!e.IsExit()) log.LogErrorQueued($"failed to handle auth state changed: {e.Message}");
        }
    }

    // Whoever changes the account just now is signed in again by the end of that; everybody else wonders where the points are.
    static async void OnSignedOutFromElsewhere(HostedUser user)
    {
        if (HasLimitedAccountSuffix(user.Uid)) return;
        try
        {
            await SignInSemaphore.WaitAsync(App.Exit);
            SignInSemaphore.Release();
            if (!User.IsStandardAccount) Alert.YouWereSignedOut().Show();
        }
        catch (OperationCanceledException) { }
    }
}
