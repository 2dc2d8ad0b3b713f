namespace TovraSDK;

/// <summary>Who plays: there is always somebody, a guest of this device if nobody has signed in. Only for the main thread.</summary>
public static partial class Auth
{
    const string GuestEnding = "_L";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get("Auth");

    static bool _authReady, _disableSignIn, _suppressIdentityEvents;

    static Auth() => App.OnReset(() =>
    {
        (_authReady, _disableSignIn, _suppressIdentityEvents, _lastIdentitySnapshot, _guestToLink) = (false, false, false, null, "");
        (User, SignInSemaphore, IdentityChanged) = (new(), new(1, 1), delegate { });
    });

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

    /// <summary>Asks the back end for the current user as it is now, if somebody is signed in.</summary>
    public static Task ReloadUser() => HostedAuth.CurrentUser?.ReloadAsync() ?? Task.CompletedTask;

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
}
