namespace TovraSDK;

// What the guest of this device has earned moves into the standard account that somebody signs in to.
public static partial class Auth
{
    /// <summary>How it went to move what the guest has earned into a standard account.</summary>
    /// <param name="ResponseCode">What the back end answered.</param>
    /// <param name="RequestConfirmation">Whether the player must agree to lose the points.</param>
    public readonly record struct AccountLinkResult(LimitedLinkResponseCode ResponseCode, bool RequestConfirmation)
    {
        /// <summary>The guest's points have moved.</summary>
        public static AccountLinkResult Success { get; } = new(LimitedLinkResponseCode.Success, false);

        /// <summary>The guest's points haven't moved, and there is nothing to ask the player.</summary>
        public static AccountLinkResult Failed { get; } = new(LimitedLinkResponseCode.Failed, false);

        /// <summary>Whether the guest's points have moved.</summary>
        public bool Successful => ResponseCode == LimitedLinkResponseCode.Success;
    }

    /// <summary>
    /// Moves what the guest has earned into the account that is signed in. The back end does it once, also when its answer was lost
    /// and the call goes out again.
    /// </summary>
    public static async Task<AccountLinkResult> AttemptLinkAsync(CancellationToken cancelToken)
    {
        var luid = _guestToLink;
        if (luid == "" || HostedAuth.CurrentUser is null)
        {
            log.LogWarning(luid == "" ? "no luid available to link" : "no cloud user available to link to");
            return AccountLinkResult.Failed;
        }
        var uid = await User.GetUidAsync(ensureSignedIn: false);
        if (uid.Trim() == luid.Trim())
        {
            log.LogError("cannot link to self");
            return AccountLinkResult.Failed;
        }
        log.Log($"Linking '{luid.Masked}' to '{uid}'");
        await CloudFunctions.EndOfCallsUnderWay(); // A level that is being reported would still pay the guest.
        try
        {
            return await Take(await AskToLink(uid, cancelToken), uid);
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("link attempt cancelled");
            return AccountLinkResult.Failed;
        }
        catch (Exception e)
        {
            if (e is not AggregateException) log.Log(e, nameof(AttemptLinkAsync));
            return new(LimitedLinkResponseCode.Failed, RequestConfirmation: true);
        }
    }

    /// <summary>Asks every sister app with another account than this one to sign out; a failure is only logged.</summary>
    public static async Task RemoteSignOutOfAllAccountsOtherThan(string uid)
    {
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

    // Moves the guest's points; false when the player wants the guest back.
    static async Task<bool> BringPoints(CancellationToken exit)
    {
        if (!EnvironmentHelper.IsLimitedAccountEnabled) return true;
        log.Log("attempting to link limited account");
        return await Settle(await AttemptLinkAsync(exit), exit);
    }

    static Task<IServerResponse<LimitedLinkResponse, LimitedLinkResponseCode>> AskToLink(string uid, CancellationToken cancelToken)
    {
        return TaskUtil.CreateRetryableTask(Ask, nameof(AttemptLinkAsync), 3, cancelToken, backoffBaseSeconds: 0.5f,
            (attempt, e) => log.LogWarning($"limited account link attempt {attempt} failed: {e.Message}"),
            _ =>
            {
                log.LogError("link attempts exhausted! Giving up.");
                LogLimitedEvent("LinkFailedNoServerResponse", _guestToLink);
            });

        async Task<IServerResponse<LimitedLinkResponse, LimitedLinkResponseCode>> Ask()
        {
            await CloudUtil.WaitForNetworkAccessAsync("AttemptLinkAsync:Operation", cancelToken);
            return await CloudFunctions.CallHttpsFunctionAsync<LimitedLinkServerResponse, LimitedLinkResponse, LimitedLinkResponseCode>(
                "tovrasdk-linkLimitedAccount", new() { ["uid"] = uid, ["luid"] = _guestToLink }, limitedCall);
        }
    }

    static async Task<AccountLinkResult> Take(IServerResponse<LimitedLinkResponse, LimitedLinkResponseCode> response, string uid)
    {
        var code = response.ResponseCode;
        if (response.Success)
        {
            log.Log($"linked {response.Result.Luid.Masked} to account {response.Result.Uid}");
            if (!EnvironmentHelper.IsSharedSignInEnabled) return AccountLinkResult.Success;
            await RemoteSignOutOfAllAccountsOtherThan(uid);
            UserTrackingManager.SetLuid("", replicate: true);
            return AccountLinkResult.Success;
        }
        var (reason, type) = code switch
        {
            LimitedLinkResponseCode.AlreadyUsed => ("failed to link limited account: already used", "LinkFailedAlreadyLinked"),
            LimitedLinkResponseCode.TooManyLinksRecently => ("failed to link limited account: too many recent links", "LinkFailedTooManyRecentLinks"),
            LimitedLinkResponseCode.TooMuchCrossover => ("failed to link limited account: too much crossover", "LinkFailedTooMuchCrossover"),
            LimitedLinkResponseCode.Failed => ("failed to link limited account", "LinkFailed"),
            _ => ($"unknown response code {code}", "LinkFailed"),
        };
        log.LogError(reason);
        LogLimitedEvent(type, _guestToLink);
        if (code != LimitedLinkResponseCode.AlreadyUsed) return new(code, RequestConfirmation: true);
        UserTrackingManager.SetLuid("", replicate: true);
        return new(code, RequestConfirmation: false);
    }
}
