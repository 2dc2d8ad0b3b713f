using System.Globalization;

namespace TovraSDK;

/// <summary>
/// Lets the maker's apps on this device share a sign-in: each tells the others who is signed in to it, and a guest can become that
/// user. Only for the main thread.
/// </summary>
public static class SharedSignIn
{
    const string UidKey = "sharedSignInUid", TimeKey = "sharedSignInTs";
    const string NotEnabled = "Shared sign in is not enabled on this platform";
    const string Unknown = "UNKNOWN";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get("SharedSignIn");
    static readonly TimeSpan tokenLimit = TimeSpan.FromSeconds(60);

    static SharedSignIn() => App.OnReset(() => (ShouldAttemptOnAppFocus, IsSharedSignInAttemptInProgress) = (false, false));

    /// <summary>Who is signed in to a sister app.</summary>
    /// <param name="Uid">The standard account.</param>
    /// <param name="SourceBundleId">The app.</param>
    /// <param name="Timestamp">When the app last said so.</param>
    public readonly record struct SharedSignInAccount(string Uid, string SourceBundleId, DateTimeOffset Timestamp)
    {
        public override string ToString() => $"SharedSignInAccount: {SourceBundleId}/{Uid} ({Timestamp})";
    }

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

    /// <summary>
    /// Signs in as a sister app's user, the latest first; true when that worked. The caller holds <see cref="Auth.SignInSemaphore"/>.
    /// </summary>
    public static async Task<bool> AttemptSharedSignInTask(CancellationTokenSource cts)
    {
        if (IsSharedSignInAttemptInProgress)
            Log.Error("AttemptSharedSignInTask called while another attempt is in progress. Allowing it to continue, but we should handle this case better.");
        if (!EnvironmentHelper.IsSharedSignInEnabled) return App.IsDebugBuild ? throw new InvalidOperationException(NotEnabled) : false;
        IsSharedSignInAttemptInProgress = true;
        try
        {
            var accounts = RetrieveRemoteSignedInAccountsMostRecent();
            log.LogVerbose($"found {accounts.Count} possible targets to sign in with: {string.Join(',', accounts)}");
            if (accounts.Count == 0) log.Log("no other target accounts found to sign in with");
            foreach (var account in accounts)
            {
                if (await SignInAs(account, cts.Token)) return true;
            }
            return false;
        }
        finally
        {
            IsSharedSignInAttemptInProgress = false;
        }
    }

    /// <summary>Signs out every sister app that has another user than this one; false when one of them couldn't be.</summary>
    public static async Task<bool> SignOutOtherAccounts(string newUid)
    {
        ThreadDetect.ThrowIfNotMainThread();
        var (accounts, result) = (RetrieveRemoteSignedInAccountsMostRecent(), true);
        using var state = Begin("sign_out_other_accounts");
        foreach (var (uid, app, _) in accounts)
        {
            if (uid == newUid) continue;
            try
            {
                var gone = await TovraShareServiceConnection.Bind(TovraPreferences.Family, app).SignOutAsync();
                log.LogVerbose(gone is null ? $"{app}: not signed in, nothing to do" : $"successfully signed out of {app} {gone.MaskedIfGuest}");
            }
            catch (Exception e)
            {
                log.LogError($"failed to sign out of {app}: {e.Message}");
                result = false;
            }
        }
        return result;
    }

    /// <summary>The standard accounts of the sister apps that use the same back end, the latest first.</summary>
    public static IReadOnlyList<SharedSignInAccount> RetrieveRemoteSignedInAccountsMostRecent()
    {
        using var state = Begin("retrieve_accounts");
        var times = Published(TimeKey).ToDictionary(item => item.BundleId, item => item.Value);
        return
        [
            .. from item in Published(UidKey)
               where CloudUserExtensions.CanBeUserId(item.Value) && !Auth.HasLimitedAccountSuffix(item.Value)
               let time = TimeOf(times.GetValueOrDefault(item.BundleId))
               where time is not null
               orderby time descending
               select new SharedSignInAccount(item.Value, item.BundleId, time.Value),
        ];
    }

    /// <summary>Does <see cref="AttemptSharedSignInTask"/>; a failure is only logged.</summary>
    internal static async Task<bool> AttemptSharedSignInAsync(CancellationTokenSource cts)
    {
        log.LogVerboseQueued("attempting shared sign in");
        try
        {
            if (await AttemptSharedSignInTask(cts).MeasureTime("attempt shared sign in")) return true;
            log.LogQueued("no sister app has a user to take over");
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            log.LogErrorQueued($"shared sign in attempt failed: {e.Message}");
        }
        return false;
    }

    /// <summary>
    /// Called when the window gains or loses the keyboard: a guest who comes back may have signed in to a sister app meanwhile.
    /// </summary>
    internal static async void MaybeTrySharedSignInOnFocusChanged(bool hasFocus)
    {
        if (!hasFocus || !EnvironmentHelper.IsSharedSignInEnabled) return;
        var reason = !Auth.IsReady() ? "auth not ready; ignore focus event"
            : !ShouldAttemptOnAppFocus ? "focus event suppressed"
            : !Auth.User.IsLimitedAccount ? "not a limited account; ignore focus event"
            : null;
        if (reason is not null)
        {
            if (App.IsDebugBuild) Log.Info(reason);
            return;
        }
        try
        {
            await Auth.AttemptToEnsureSignedInAsync(initializing: false, attemptSharedSignIn: true, EnvironmentHelper.IsLimitedAccountEnabled);
        }
        catch (Exception e)
        {
            if (!e.IsExit()) log.LogErrorQueued($"failed to ensure signed in on focus gained: {e.Message}");
        }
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

    static DateTimeOffset? TimeOf(string? text) =>
        DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time) ? time : null;

    static IEnumerable<TovraPrefItem> Published(string key) => TovraPreferences.ReadString(key).Where(item =>
        item.BundleId != Device.BundleId && (item.EnvironmentName == EnvironmentHelper.Environment.ToString() || item.EnvironmentName == Unknown));

    static async Task<bool> SignInAs(SharedSignInAccount account, CancellationToken cancel)
    {
        var app = account.SourceBundleId;
        try
        {
            Tell("service_connection");
            var sister = TovraShareServiceConnection.Bind(TovraPreferences.Family, app);
            Tell("request_token");
            var answer = sister.RequestCustomTokenAsync();
            answer.FireAndForget(); // How it fails after the limit doesn't matter.
            if (await answer.WaitAsync(tokenLimit, App.Clock, cancel) is not { } token)
            {
                log.LogError($"failed to retrieve {app} token: nobody is signed in there");
                return false;
            }
            log.Log($"successfully retrieved token from {app}; attempting sign in");
            Tell("sign_in");
            var user = await Auth.SignInWithCustomTokenAsync(token.CustomAuthToken, waitForAuthReady: false, waitForSignInSemaphore: false);
            if (user.IsLimitedAccount) log.LogError($"sign in attempt for target {app} and result {token.Uid.MaskedIfGuest} failed!");
            else log.Log($"successfully signed in to {token.Uid} using shared sign in");
            return !user.IsLimitedAccount;
        }
        catch (Exception e) when (!cancel.IsCancellationRequested)
        {
            log.LogError($"failed to sign in to {account.Uid} from {app}: {e.Message}");
            return false;
        }
        finally
        {
            Tell("");
        }
    }

    // A crash report tells which step was under way.
    static void Tell(string state) => CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.SharedSignInState, state);

    static DisposeAction Begin(string step)
    {
        CrashReportCustomKeys.Push(CrashReportCustomKeys.Key.SharedSignInState, step);
        return new(() => CrashReportCustomKeys.Pop(CrashReportCustomKeys.Key.SharedSignInState));
    }
}
