namespace TovraSDK;

/// <summary>
/// Who plays: there is always somebody, a guest of this device if nobody has signed in. Whoever signs in does so through
/// <see cref="AttemptSignInAsync"/>. Only for the main thread.
/// </summary>
public static partial class Auth
{
    const string GuestEnding = "_L";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get("Auth");

    // How long a start waits for what can also be done at the next one.
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    static bool _authReady, _disableSignIn, _suppressIdentityEvents;
    static GuestPoints guestPoints = new(RemoteSignOutOfAllAccountsOtherThan);

    // Whoever signs in goes before the guest, who may be unable to for long: how many do so now, and what ends the guest's attempts meanwhile.
    static int _signIns;
    static CancellationTokenSource _guestsTurn = new();

    static Auth() => App.OnReset(() =>
    {
        (_authReady, _disableSignIn, _suppressIdentityEvents, _signIns, _guestsTurn) = (false, false, false, 0, new());
        (User, SignInSemaphore, IdentityChanged, guestPoints) = (new(), new(1, 1), delegate { }, new(RemoteSignOutOfAllAccountsOtherThan));
    });

    /// <summary>Hears of the current user.</summary>
    public delegate void UserIdentityEvent(IProxyUser user);

    /// <summary>Raised when somebody else plays from now on, once when it is settled, and at the end of every sign-in. A listener that fails keeps it from those after it.</summary>
    public static event UserIdentityEvent IdentityChanged = delegate { };

    /// <summary>
    /// Raised as <see cref="IdentityChanged"/> is; whoever joins once the back end is ready is also told at once who plays.
    /// </summary>
    public static event UserIdentityEvent IdentityChangedImmediate
    {
        add
        {
            IdentityChanged += value;
            if (App.Running && CloudManager.IsCreated && CloudManager.IsReady()) value(User);
        }
        remove => IdentityChanged -= value;
    }

    /// <summary>Whether a change is announced.</summary>
    public enum IdentityChangedEmitCondition { Suppress, IfChanged, ForceEmit }

    /// <summary>The one current user, whoever that is.</summary>
    public static ProxyUser User { get; private set; } = new();

    /// <inheritdoc cref="User"/>
    public static IProxyUser CurrentUser => User;

    /// <summary>Whoever signs in, out or changes ways to sign in holds it, so that these take turns. Never ask for a uid that ensures a sign-in while holding it.</summary>
    public static SemaphoreSlim SignInSemaphore { get; private set; } = new(1, 1);

    /// <summary>Whether it is settled who plays.</summary>
    public static bool IsReady() => _authReady;

    /// <summary>Waits until it is settled who plays, at worst until the app ends.</summary>
    public static async Task WaitForReadyAsync(CancellationToken cancelToken = default)
    {
        while (true)
        {
            cancelToken.ThrowIfCancellationRequested();
            App.Exit.ThrowIfCancellationRequested();
            if (_authReady) return;
            await Task.Yield();
        }
    }

    /// <summary>The current user, as soon as it is settled who that is.</summary>
    public static async Task<IProxyUser> GetUser()
    {
        ThreadDetect.ThrowIfNotMainThread();
        await WaitForReadyAsync();
        return User;
    }

    /// <summary>Whether a uid is that of a guest.</summary>
    public static bool HasLimitedAccountSuffix(string? uid) => uid?.EndsWith(GuestEnding, StringComparison.Ordinal) == true;

    /// <summary>Whether it makes sense to ask for somebody who is signed in.</summary>
    public static bool UserIsSignedInOrCanBeSignedIn() => EnvironmentHelper.IsLimitedAccountEnabled || HostedAuth.CurrentUser is not null;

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
        try
        {
            return waitForSemaphore ? await BeforeTheGuest(InTurn) : await InTurn();
        }
        catch (OperationCanceledException) when (exit.IsCancellationRequested)
        {
            Log.Warning("sign in attempt cancelled");
            return User;
        }

        async Task<IProxyUser> InTurn()
        {
            await CloudUtil.WaitForNetworkAccessAsync(nameof(AttemptSignInAsync), exit);
            exit.ThrowIfCancellationRequested();
            var change = new UserChange(User, guestPoints, RemoteSignOutOfAllAccountsOtherThan);
            try { await WithoutEvents(() => change.MakeAsync(signInFunc, mintFallbackToken, exit)); }
            finally { await User.UpdateCurrentUserAsync(change.HasChanged ? IdentityChangedEmitCondition.ForceEmit : IdentityChangedEmitCondition.IfChanged); }
            return User;
        }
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

    /// <summary>Runs something in its turn: a sign-in, or a change of the ways to sign in.</summary>
    /// <param name="operation">Begins it.</param>
    /// <param name="operationName">What the log calls it.</param>
    public static async Task<T> AcquireSemaphoreThen<T>(Func<Task<T>> operation, string operationName)
    {
        ThreadDetect.ThrowIfNotMainThread();
        log.LogVerboseQueued($"waiting for semaphore for operation {operationName}");
        await SignInSemaphore.WaitAsync(App.Exit);
        try
        {
            log.LogVerboseQueued($"acquired semaphore for operation {operationName}");
            App.Exit.ThrowIfCancellationRequested();
            return await operation();
        }
        finally
        {
            SignInSemaphore.Release();
        }
    }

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
            await AttemptToEnsureSignedInAsync(initializing: true, attemptSharedSignIn: EnvironmentHelper.IsAndroid || !EnvironmentHelper.IsLimitedAccountEnabled,
                EnvironmentHelper.IsLimitedAccountEnabled).MeasureTime("Auth.InitializeAsync: ensure signed in");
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
            log.LogError("auth is disabled; cannot sign in. Expecting app to close soon.");
            await App.Exit.AsTask();
        }
        await SignInSemaphore.WaitAsync(App.Exit);
        try
        {
            if (initializing && HostedAuth.CurrentUser is not null) await ReloadKeptUser();
            if (initializing && !await guestPoints.FinishMoveAsync(await GetCorrectedUserId(), patience, App.Exit)) HostedAuth.SignOut();
            if (User.IsStandardAccount || (HostedAuth.CurrentUser is not null && !attemptSharedSignIn)) return;

            using var cts = CancellationTokenSource.CreateLinkedTokenSource(App.Exit);
            if (attemptSharedSignIn && await SharedSignIn.AttemptSharedSignInAsync(cts)) return;
            using var guest = CancellationTokenSource.CreateLinkedTokenSource(cts.Token, _guestsTurn.Token);
            if (signInToLimitedAccountIfNeeded) await GuestSignIn.LimitedAccountSignInSequenceAsync(guest);
            return;
        }
        catch (OperationCanceledException) when (_signIns > 0 && App.Running) { } // The player who signs in goes first.
        finally
        {
            SignInSemaphore.Release();
        }
        await AttemptToEnsureSignedInAsync(initializing, attemptSharedSignIn, signInToLimitedAccountIfNeeded);
    }

    /// <summary>
    /// Lets nobody sign in any more, because the guest of this device was deleted and the app is about to close: whoever waits for a
    /// sign-in waits until then.
    /// </summary>
    public static async void DisableAuthFireAndForget()
    {
        log.LogWarning("disabling auth - client will not be able to perform most auth operations! expecting app to close soon.");
        _disableSignIn = true;
        SharedSignIn.EnableAttemptOnAppFocus(false);
        try { await SignInSemaphore.WaitAsync(App.Exit); } // Never released.
        catch (OperationCanceledException) { }
    }

    /// <summary>Asks every sister app with another account than this one to sign out; a failure is only logged.</summary>
    public static async Task RemoteSignOutOfAllAccountsOtherThan(string uid)
    {
        if (!EnvironmentHelper.IsSharedSignInEnabled) return;
        CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.SharedSignInState, "sign_out_remote_accounts");
        try
        {
            if (!await SharedSignIn.SignOutOtherAccounts(uid)) log.LogError("one or more remote sign outs failed");
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            log.LogError($"failed to sign out other accounts: {e.Message}");
        }
        finally
        {
            CrashReportCustomKeys.Unset(CrashReportCustomKeys.Key.SharedSignInState);
        }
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

    /// <summary>Asks the back end for the current user as it is now, if somebody is signed in.</summary>
    public static Task ReloadUser() => HostedAuth.CurrentUser?.ReloadAsync() ?? Task.CompletedTask;

    /// <summary>The uid of whoever is signed in, taken from the ID token when the reported one can't be right; empty without anybody.</summary>
    public static async Task<string> GetCorrectedUserId()
    {
        ThreadDetect.ThrowIfNotMainThread();
        App.Exit.ThrowIfCancellationRequested();
        if (HostedAuth.CurrentUser is { } user) return await user.CorrectedUidAsync();
        log.LogVerbose("no user available; cannot retrieve corrected uid");
        return "";
    }

    /// <summary>A token that ends when somebody else plays. Dispose the answer when the work has ended.</summary>
    public static IDisposable CreateIdentityChangedCancellationToken(out CancellationToken token)
    {
        var source = new CancellationTokenSource();
        var released = false;
        token = source.Token;
        IdentityChanged += Cancel;
        return new DisposeAction(() =>
        {
            IdentityChanged -= Cancel;
            released = true;
            source.Dispose();
        });

        void Cancel(IProxyUser user)
        {
            // Another listener of the same announcement may have disposed it just now.
            if (released || source.IsCancellationRequested) return;
            Log.Warning("user identity changed; cancelling token");
            source.Cancel();
        }
    }

    // The steps of a sign-in, one by one: for an app that needs more than whole sign-ins, which this one doesn't.

    /// <inheritdoc cref="GuestPoints.AttemptLinkAsync"/>
    public static async Task<AccountLinkResult> AttemptLinkAsync(CancellationToken cancelToken) =>
        await guestPoints.AttemptLinkAsync(await GetCorrectedUserId(), cancelToken);

    /// <inheritdoc cref="GuestPoints.AskUserToConfirmSignInIfNeeded"/>
    public static Task<bool> AskUserToConfirmSignInIfNeeded(AccountLinkResult linkResult, CancellationToken cancelToken) =>
        GuestPoints.AskUserToConfirmSignInIfNeeded(linkResult, cancelToken);

    /// <summary>A token that signs the current user in again.</summary>
    public static Task<string> MintAuthTokenForCurrentUserAsync(CancellationToken cancellationToken) => UserChange.MintAuthTokenAsync(User, cancellationToken);

    /// <summary>Brings back the user whom <see cref="MintAuthTokenForCurrentUserAsync"/> made the token for, and announces nothing.</summary>
    public static Task SignBackInWithFallbackTokenAsync(string customAuthToken) => WithoutEvents(() => UserChange.SignBackInAsync(customAuthToken));

    /// <summary>Signs the current user out and announces nothing.</summary>
    public static Task SignOutCurrentUserWithoutEventAsync(CancellationToken cancellationToken) => WithoutEvents(() =>
    {
        HostedAuth.SignOut();
        return NextFrame(cancellationToken);
    });

    static async Task<IProxyUser> BeforeTheGuest(Func<Task<IProxyUser>> signIn)
    {
        _signIns++;
        _guestsTurn.Cancel();
        try { return await AcquireSemaphoreThen(signIn, nameof(AttemptSignInAsync)); }
        finally
        {
            if (--_signIns == 0) _guestsTurn = new();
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

    static async Task WithoutEvents(Func<Task> change)
    {
        var outer = _suppressIdentityEvents;
        _suppressIdentityEvents = true;
        try { await change(); }
        finally { _suppressIdentityEvents = outer; }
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
