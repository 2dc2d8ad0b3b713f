namespace TovraSDK;

/// <summary>
/// Lets the maker's apps on this device share a sign-in: a guest here can become who is signed in there. Only for the main thread.
/// </summary>
public static partial class SharedSignIn
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get("SharedSignIn");

    static SharedSignIn() => App.OnReset(() => (ShouldAttemptOnAppFocus, IsSharedSignInAttemptInProgress) = (false, false));

    /// <summary>Whether this app is just now trying to take over a sister's account.</summary>
    public static bool IsSharedSignInAttemptInProgress { get; private set; }

    /// <summary>Whether it may try when the player comes back to it.</summary>
    public static bool ShouldAttemptOnAppFocus { get; private set; }

    /// <summary>Whether it would try now if the player came back: only guests have something to win.</summary>
    public static bool WillAttemptSharedSignInOnFocus =>
        EnvironmentHelper.IsSharedSignInEnabled && Auth.IsReady() && (Auth.User.IsLimitedAccount || !Auth.User.IsAuthenticated) && ShouldAttemptOnAppFocus;

    /// <summary>Allows or forbids attempts when the player comes back, as while an ad or a sign-in is on the screen.</summary>
    public static void EnableAttemptOnAppFocus(bool tf)
    {
        if (tf == ShouldAttemptOnAppFocus) return;
        log.LogVerbose($"shared sign in focus events {(tf ? "enabled" : "disabled")}");
        ShouldAttemptOnAppFocus = tf;
    }

    /// <summary>From now on the sister apps see who is signed in here.</summary>
    public static void Initialize()
    {
        if (!EnvironmentHelper.IsSharedSignInEnabled) throw new InvalidOperationException(NotEnabled);
    }

    /// <summary>Signs in as a sister app's user, the latest first; true when that worked. The caller holds the sign-in semaphore.</summary>
    public static Task<bool> AttemptSharedSignInTask(CancellationTokenSource cts) => Task.FromResult(false);

    /// <summary>Asks every sister app with another user than this one to sign out; false when one of them failed to.</summary>
    public static Task<bool> SignOutOtherAccounts(string newUid) => Task.FromResult(true);

    const string NotEnabled = "Shared sign in is not enabled on this platform";
}
