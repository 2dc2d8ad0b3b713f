namespace TovraSDK;

/// <summary>
/// Lets the maker's apps on this device share a sign-in: each tells the others who is signed in to it, and a guest can become that
/// user. Only for the main thread.
/// </summary>
public static partial class SharedSignIn
{
    const string UidKey = "sharedSignInUid", TimeKey = "sharedSignInTs";
    const string NotEnabled = "Shared sign in is not enabled on this platform";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get("SharedSignIn");

    static SharedSignIn() => App.OnReset(() => (ShouldAttemptOnAppFocus, IsSharedSignInAttemptInProgress) = (false, false));

    /// <summary>Whether this app is just now trying to become a sister app's user.</summary>
    public static bool IsSharedSignInAttemptInProgress { get; private set; }

    /// <summary>Whether this app may try to become a sister app's user when the player comes back to it.</summary>
    public static bool ShouldAttemptOnAppFocus { get; private set; }

    /// <summary>
    /// Whether this app would try to become a sister app's user if the player came back now: only guests have something to win.
    /// </summary>
    public static bool WillAttemptSharedSignInOnFocus =>
        EnvironmentHelper.IsSharedSignInEnabled && Auth.IsReady() && (Auth.User.IsLimitedAccount || !Auth.User.IsAuthenticated) && ShouldAttemptOnAppFocus;

    /// <summary>Allows or forbids attempts when the player comes back, as while an ad or a sign-in is on the screen.</summary>
    public static void EnableAttemptOnAppFocus(bool tf)
    {
        if (tf == ShouldAttemptOnAppFocus) return;
        log.LogVerbose($"shared sign in focus events {(tf ? "enabled" : "disabled")}");
        ShouldAttemptOnAppFocus = tf;
    }

    /// <summary>Lets the sister apps see from now on who is signed in here.</summary>
    public static void Initialize()
    {
        if (!EnvironmentHelper.IsSharedSignInEnabled) throw new InvalidOperationException(NotEnabled);
        Auth.IdentityChangedImmediate += TrackStandardAccountSignIn;
    }

    // The guest is the same in all apps of this device, so there is nothing to tell about it.
    static async void TrackStandardAccountSignIn(Auth.IProxyUser user)
    {
        try
        {
            if (user.IsLimitedAccount)
            {
                log.LogVerbose("clearing shared sign in tracking");
                TovraPreferences.DeleteKeySolo(UidKey);
                TovraPreferences.DeleteKeySolo(TimeKey);
                return;
            }
            var uid = await Auth.User.GetUidAsync(ensureSignedIn: false);
            log.LogVerbose($"tracking signed in uid {uid}");
            TovraPreferences.WriteStringSolo(UidKey, uid);
            TovraPreferences.WriteStringSolo(TimeKey, App.Clock.GetUtcNow().UtcDateTime.ToString("O"));
        }
        catch (Exception e)
        {
            log.Log(e, nameof(TrackStandardAccountSignIn));
        }
    }
}
