/*
 * Signs the device's guest in with a token from the back end and then refreshes the current user.
 * The sequence runs one attempt up to ten times; an attempt fetches a luid and token, stores the
 * luid, then trades the token for a user. Failure travels as exceptions, which is what makes the
 * retry go round again. The stored luid is shared between attempts: a refusal clears it and a new
 * answer replaces it.
 */
namespace TovraSDK;

// The guest of this device signs in.
public static partial class Auth
{
    // These calls are a part of the start, so they can't wait for its end, and there is no user yet.
    static readonly CloudFunctions.Options limitedCall = new() { InsertTrackingData = true };

    /// <summary>Signs the guest in, with patience; the caller holds the semaphore. In the end the player reads that there is no connection.</summary>
    static async Task LimitedAccountSignInSequenceAsync(CancellationTokenSource cts)
    {
        if (!EnvironmentHelper.IsLimitedAccountEnabled) throw new InvalidOperationException("Limited accounts are not enabled on this platform");
        if (HostedAuth.CurrentUser is not null) return;
        // Cancelling the caller's own source, not just throwing, lets everything else that holds
        // its token stop too.
        if (!App.Running) cts.Cancel();
        cts.Token.ThrowIfCancellationRequested();
        await TaskUtil.CreateRetryableTask(SignInWithLimitedAccountAsync, nameof(SignInWithLimitedAccountAsync), 10, cts.Token, backoffBaseSeconds: 0.5f,
            OnAttemptFailed, OnExhausted, TaskUtil.BackoffType.Linear);
        cts.Token.ThrowIfCancellationRequested();
        await User.UpdateCurrentUserAsync(IdentityChangedEmitCondition.IfChanged);

        void OnAttemptFailed(int attempt, Exception e)
        {
            log.LogWarningQueued($"limited account attempt {attempt} failed: {e}");
            if (User.IsLimitedAccount) return; // If it is signed in by now, the next attempt finds that out.
            log.LogWarningQueued("user signed in during limited account attempt; cancelling");
            cts.Cancel();
        }

        void OnExhausted(AggregateException all)
        {
            log.LogErrorQueued("sign in attempts exhausted!");
            Alert.CouldNotCommunicateWithServer(AppUtil.ExitGame).Show();
        }
    }

    static async Task<HostedUser> SignInWithLimitedAccountAsync()
    {
        // An earlier attempt may have signed the guest in and thrown afterwards, say while reading
        // the uid; this one then returns that user without another call.
        if (HostedAuth.CurrentUser is { } present)
            return User.IsLimitedAccount ? present : throw new InvalidOperationException("already signed in to a standard account");
        if (UserTrackingManager.TovraDeviceGuid == "")
            throw new InvalidOperationException("cannot sign in with limited account because no TovraDeviceGuid was found");

        var response = await CloudFunctions.CallHttpsFunctionAsync<LimitedSignInServerResponse, LimitedSignInResponse, LimitedSignInResponseCode>(
            "tovrasdk-signInToLimitedAccount", options: limitedCall);
        App.Exit.ThrowIfCancellationRequested();
        // Has to come before the result is read, since it throws on every code but Success.
        RefuseFailure(response.ResponseCode);
        var (luid, token) = response.Result;
        log.LogQueued($"retrieved limited account sign in response: {response.ResponseCode} - {luid.Masked}");
        // Stored before the token is used, so the luid is kept even if the sign-in below throws.
        TakeLuid(luid);
        // Checked again because somebody may have signed in during the call; returning that user
        // ends the attempts without replacing the account.
        if (HostedAuth.CurrentUser is { } other && !User.IsLimitedAccount)
        {
            log.LogErrorQueued("User is signed in to standard account; cannot sign in with limited account");
            return other;
        }
        var user = await HostedAuth.SignInWithCustomTokenAsync(token);
        App.Exit.ThrowIfCancellationRequested();
        // A missing uid becomes "" and so shows up as a mismatch below, which is logged but
        // doesn't undo the sign-in.
        var uid = await user.UserIdFromJwtAsync() ?? "";
        LogLimitedEvent("SignedIn", uid);
        if (uid != luid) log.LogErrorQueued($"luid mismatch; server luid {luid.Masked} unexpectedly different from signed in luid {uid.Masked}");
        return user;
    }

    // A luid that the back end doesn't take is forgotten, so that the next attempt goes without one.
    static void RefuseFailure(LimitedSignInResponseCode code)
    {
        if (code == LimitedSignInResponseCode.Success) return;
        // An unknown code throws here, before the stored luid is cleared.
        if (code is not (LimitedSignInResponseCode.InvalidLuidFormat or LimitedSignInResponseCode.Failed))
            throw new ArgumentOutOfRangeException(nameof(code), $"unknown response {code}");
        // Read before the clearing, or the messages below would show an empty luid.
        var luid = UserTrackingManager.Luid.Masked;
        UserTrackingManager.SetLuid("", replicate: true);
        throw new InvalidOperationException(code == LimitedSignInResponseCode.InvalidLuidFormat
            ? $"server refuses to sign in with our luid of {luid}"
            : $"failed to sign in with tovradeviceguid '{UserTrackingManager.TovraDeviceGuid.Masked}' and luid '{luid}'");
    }

    static void TakeLuid(string luid)
    {
        var stored = UserTrackingManager.Luid;
        if (luid == stored) return;
        log.LogLong($"server gave us a new luid: {luid.Masked}");
        // The event names the luid being replaced, so it goes out before the overwrite. With ""
        // stored, "A" is saved silently; when "B" follows, "A" is reported first.
        if (stored != "") LogLimitedEvent("NewLuidReceived", stored);
        UserTrackingManager.SetLuid(luid, replicate: true);
    }

    static void LogLimitedEvent(string type, string luid) =>
        ULog.LogEvent("limited_account_event", new("luid", luid), new("event_type", type), new("app_bundle_id", Device.BundleId));
}
