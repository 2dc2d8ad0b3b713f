using static TovraSDK.Auth;

namespace TovraSDK;

/// <summary>
/// What the guest of this device has earned, on its way into the standard account that somebody signs in to. The end of the app only
/// holds it up, and when it can't move, the player decides.
/// </summary>
/// <param name="leaveOtherAccounts">Signs the sister apps out of all accounts but that of a uid.</param>
sealed class GuestPoints(Func<string, Task> leaveOtherAccounts)
{
    const string GuestToLinkKey = "guestToLink";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get("Auth");

    // The guest who played before the last sign-in, until the points have moved or the player has decided. It outlives the app.
    string _guestToLink = "";

    /// <summary>Takes down whose points a sign-in has to move: none but a guest's.</summary>
    public void Expect(UserSnapshot before) =>
        Keep(!before.IsLimitedAccount ? "" : before.UncorrectedUserId != "" ? before.UncorrectedUserId : UserTrackingManager.Luid);

    /// <summary>Moves them, or asks the player whether to go on without; false when they would rather be the guest again.</summary>
    public async Task<bool> MoveAsync(string uid, CancellationToken exit)
    {
        if (!EnvironmentHelper.IsLimitedAccountEnabled) return true;
        log.Log("attempting to link limited account");
        return await Settle(await AttemptLinkAsync(uid, exit), exit);
    }

    /// <summary>
    /// Does so at a start, if the end of the app has broken it off. Without an answer in time it waits for another start; this one must
    /// go on.
    /// </summary>
    public async Task<bool> FinishMoveAsync(string uid, TimeSpan patience, CancellationToken exit)
    {
        try { _guestToLink = TovraPreferences.ReadStringSolo(GuestToLinkKey); }
        catch (Exception e) { log.LogErrorQueued($"failed to read the guest to link: {e.GetType().Name}"); }
        if (_guestToLink == "") return true;
        if (uid == "" || HasLimitedAccountSuffix(uid) || !UserTrackingManager.IsLuid(_guestToLink))
        {
            Keep(""); // It never came to a sign-in, or the file is damaged.
            return true;
        }
        using var limit = new CancellationTokenSource(patience, App.Clock);
        using var end = CancellationTokenSource.CreateLinkedTokenSource(limit.Token, exit);
        AccountLinkResult result;
        try
        {
            log.Log("linking the limited account of a sign-up that was broken off");
            result = await Link(uid, end.Token);
        }
        catch (Exception e) when (!e.IsExit())
        {
            log.LogWarning($"the limited account is linked at another start: {e.Message}");
            return true;
        }
        return await Settle(result, exit);
    }

    /// <summary>
    /// Moves what the guest has earned into the account that is signed in. The back end does it once, also when its answer was lost
    /// and the call goes out again.
    /// </summary>
    public async Task<AccountLinkResult> AttemptLinkAsync(string uid, CancellationToken cancelToken)
    {
        if (_guestToLink == "" || uid == "")
        {
            log.LogWarning(_guestToLink == "" ? "no luid available to link" : "no cloud user available to link to");
            return AccountLinkResult.Failed;
        }
        if (uid == _guestToLink)
        {
            log.LogError("cannot link to self");
            return AccountLinkResult.Failed;
        }
        log.Log($"Linking '{_guestToLink.Masked}' to '{uid}'");
        await CloudFunctions.EndOfCallsUnderWay(); // A level that is being reported would still pay the guest.
        try
        {
            return await Link(uid, cancelToken);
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

    /// <summary>Asks the player whether to go on without the points, if they couldn't move.</summary>
    public static async Task<bool> AskUserToConfirmSignInIfNeeded(AccountLinkResult linkResult, CancellationToken cancelToken)
    {
        if (linkResult.Successful) return true;
        if (!linkResult.RequestConfirmation)
        {
            log.Log("account link has failed but user confirmation is not needed");
            return true;
        }
        log.Log("account link has failed; prompting user to confirm account switch");
        var answer = MainThread.Completion<bool>();
        var reason = linkResult.ResponseCode switch
        {
            LimitedLinkResponseCode.TooManyLinksRecently => "Unable to transfer points due to too many recent transfers.",
            LimitedLinkResponseCode.TooMuchCrossover => "Unable to transfer points due to parallel activity with another account.",
            _ => "We were unable to transfer points to this account.",
        };
        new Alert("Error", $"{reason} Do you want to proceed? You will not be able to recover any lost points.", cancelable: true)
            .SetPositiveButton("Yes", () => answer.TrySetResult(true)).SetNegativeButton("No", () => answer.TrySetResult(false)).Show();
        var goesOn = await answer.Task.WaitAsync(cancelToken);
        log.Log($"User response: {(goesOn ? "continue with sign in" : "cancel sign in")}");
        return goesOn;
    }

    // Ends the matter, unless the player wants the guest back: then it is false.
    async Task<bool> Settle(AccountLinkResult result, CancellationToken exit)
    {
        if (!await AskUserToConfirmSignInIfNeeded(result, exit)) return false;
        exit.ThrowIfCancellationRequested(); // The end of the app is no answer.
        if (result.RequestConfirmation) UserTrackingManager.SetLuid("", replicate: true);
        Keep("");
        return true;
    }

    async Task<AccountLinkResult> Link(string uid, CancellationToken cancelToken)
    {
        var response = await TaskUtil.CreateRetryableTask(Ask, nameof(AttemptLinkAsync), 3, cancelToken, backoffBaseSeconds: 0.5f,
            (attempt, e) => log.LogWarning($"limited account link attempt {attempt} failed: {e.Message}"),
            _ =>
            {
                log.LogError("link attempts exhausted! Giving up.");
                GuestSignIn.LogLimitedEvent("LinkFailedNoServerResponse", _guestToLink);
            }).WaitAsync(cancelToken);
        if (response.Success)
        {
            log.Log($"linked {response.Result.Luid.Masked} to account {response.Result.Uid}");
            await leaveOtherAccounts(uid);
            UserTrackingManager.SetLuid("", replicate: true);
            return AccountLinkResult.Success;
        }
        var code = response.ResponseCode;
        var (reason, type) = code switch
        {
            LimitedLinkResponseCode.AlreadyUsed => ("failed to link limited account: already used", "LinkFailedAlreadyLinked"),
            LimitedLinkResponseCode.TooManyLinksRecently => ("failed to link limited account: too many recent links", "LinkFailedTooManyRecentLinks"),
            LimitedLinkResponseCode.TooMuchCrossover => ("failed to link limited account: too much crossover", "LinkFailedTooMuchCrossover"),
            LimitedLinkResponseCode.Failed => ("failed to link limited account", "LinkFailed"),
            _ => ($"unknown response code {code}", "LinkFailed"),
        };
        log.LogError(reason);
        GuestSignIn.LogLimitedEvent(type, _guestToLink);
        if (code != LimitedLinkResponseCode.AlreadyUsed) return new(code, RequestConfirmation: true);
        UserTrackingManager.SetLuid("", replicate: true);
        return new(code, RequestConfirmation: false);

        async Task<IServerResponse<LimitedLinkResponse, LimitedLinkResponseCode>> Ask()
        {
            await CloudUtil.WaitForNetworkAccessAsync("AttemptLinkAsync:Operation", cancelToken);
            return await CloudFunctions.CallHttpsFunctionAsync<LimitedLinkServerResponse, LimitedLinkResponse, LimitedLinkResponseCode>(
                "tovrasdk-linkLimitedAccount", new() { ["uid"] = uid, ["luid"] = _guestToLink }, GuestSignIn.LimitedCall);
        }
    }

    void Keep(string luid)
    {
        if (luid == _guestToLink) return;
        _guestToLink = luid;
        try
        {
            if (luid == "") TovraPreferences.DeleteKeySolo(GuestToLinkKey);
            else TovraPreferences.WriteStringSolo(GuestToLinkKey, luid);
        }
        catch (Exception e)
        {
            log.LogErrorQueued($"failed to save the guest to link: {e.GetType().Name}");
        }
    }
}
