using static TovraSDK.Auth;

namespace TovraSDK;

/// <summary>How the guest of this device signs in: for as long as the player wants to wait.</summary>
static class GuestSignIn
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get("Auth");

    // How long the player waits before being asked.
    static readonly TimeSpan silence = TimeSpan.FromSeconds(15);

    /// <summary>How the back end is called about guests: as a part of the start, so without waiting for its end, and without a user.</summary>
    public static CloudFunctions.Options LimitedCall { get; } = new() { InsertTrackingData = true };

    // Whether the owner of a standard account has signed in meanwhile.
    static bool IsTaken => HostedAuth.CurrentUser is { } user && !HasLimitedAccountSuffix(user.Uid);

    /// <summary>
    /// Signs the guest in. Ten attempts can take two minutes: whoever doesn't want to wait for them may leave, or ask for ten new ones.
    /// The caller holds <see cref="SignInSemaphore"/>.
    /// </summary>
    public static async Task LimitedAccountSignInSequenceAsync(CancellationTokenSource cts)
    {
        if (!EnvironmentHelper.IsLimitedAccountEnabled) throw new InvalidOperationException("Limited accounts are not enabled on this platform");
        if (HostedAuth.CurrentUser is not null) return;
        cts.Token.ThrowIfCancellationRequested();
        while (!await AttemptLimitedSignIns(cts)) log.LogQueued("the player wants more attempts");
    }

    /// <summary>Tells the analytics what has happened to a guest.</summary>
    public static void LogLimitedEvent(string type, string luid) =>
        log.LogEvent("limited_account_event", new("luid", luid), new("event_type", type), new("app_bundle_id", Device.BundleId));

    // False when the player has asked for new ones.
    static async Task<bool> AttemptLimitedSignIns(CancellationTokenSource cts)
    {
        using var round = CancellationTokenSource.CreateLinkedTokenSource(cts.Token);
        var alert = Alert.CouldNotCommunicateWithServer()
            .SetPositiveButton("Retry", round.Cancel).SetNegativeButton("Okay", AppUtil.ExitGame);
        var attempts = TaskUtil.CreateRetryableTask(SignInWithLimitedAccountAsync, nameof(SignInWithLimitedAccountAsync), 10, round.Token, backoffBaseSeconds: 0.5f,
            OnAttemptFailed, _ => log.LogErrorQueued("sign in attempts exhausted!"), TaskUtil.BackoffType.Linear);
        if (await Task.WhenAny(attempts, Task.Delay(silence, App.Clock)) != attempts || attempts.IsFaulted) alert.Show();
        await attempts.End();
        if (attempts.IsFaulted) await Task.Delay(Timeout.Infinite, round.Token).End(); // Now it is up to the player.
        alert.Dismiss();
        if (!round.IsCancellationRequested) await attempts; // Nobody asked for new ones: it ends as they did.
        cts.Token.ThrowIfCancellationRequested();
        return attempts.IsCompletedSuccessfully;

        void OnAttemptFailed(int attempt, Exception e)
        {
            log.LogWarningQueued($"limited account attempt {attempt} failed: {e}");
            if (!IsTaken) return; // If the guest is signed in by now, the next attempt finds that out.
            log.LogWarningQueued("user signed in during limited account attempt; cancelling");
            cts.Cancel();
        }
    }

    static async Task<HostedUser> SignInWithLimitedAccountAsync()
    {
        if (HostedAuth.CurrentUser is { } present) return !IsTaken ? present : throw new InvalidOperationException("already signed in to a standard account");
        if (UserTrackingManager.TovraDeviceGuid == "")
            throw new InvalidOperationException("cannot sign in with limited account because no TovraDeviceGuid was found");

        var response = await CloudFunctions.CallHttpsFunctionAsync<LimitedSignInServerResponse, LimitedSignInResponse, LimitedSignInResponseCode>(
            "tovrasdk-signInToLimitedAccount", options: LimitedCall);
        App.Exit.ThrowIfCancellationRequested();
        RefuseFailure(response.ResponseCode);
        var (luid, token) = response.Result;
        log.LogQueued($"retrieved limited account sign in response: {response.ResponseCode} - {luid.Masked}");
        TakeLuid(luid);
        if (IsTaken)
        {
            log.LogErrorQueued("User is signed in to standard account; cannot sign in with limited account");
            return HostedAuth.CurrentUser!;
        }
        var user = await HostedAuth.SignInWithCustomTokenAsync(token);
        App.Exit.ThrowIfCancellationRequested();
        var uid = await user.UserIdFromJwtAsync() ?? "";
        LogLimitedEvent("SignedIn", uid);
        if (uid != luid) log.LogErrorQueued($"luid mismatch; server luid {luid.Masked} unexpectedly different from signed in luid {uid.Masked}");
        return user;
    }

    // A luid that the back end doesn't take is forgotten, so that the next attempt goes without one.
    static void RefuseFailure(LimitedSignInResponseCode code)
    {
        if (code == LimitedSignInResponseCode.Success) return;
        if (code is not (LimitedSignInResponseCode.InvalidLuidFormat or LimitedSignInResponseCode.Failed))
            throw new ArgumentOutOfRangeException(nameof(code), $"unknown response {code}");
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
        if (stored != "") LogLimitedEvent("NewLuidReceived", stored);
        UserTrackingManager.SetLuid(luid, replicate: true);
    }
}
