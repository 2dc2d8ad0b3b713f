namespace TovraSDK;

/// <summary>
/// The calls that bring the player's rewards. Whoever asks while one runs can wait for that one; an answer for somebody else is refused.
/// </summary>
sealed class RewardCalls
{
    const string LevelCompleteFunc = "tovrasdk-levelComplete", UserRewardConfigFunc = "tovrasdk-userRewardConfig";
    const float kMAX_WAIT_FOR_EXISTING_SECONDS = 10;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<UserDataManager>();

    Task<CallResult>? level, rewards;
    Auth.UserSnapshot? askedLast;

    /// <summary>Whether an answer is on its way.</summary>
    public bool AreRunning => IsLevelRunning || rewards is { IsCompleted: false };

    /// <summary>Whether the account is to be reloaded beside the next call.</summary>
    public bool ReloadsAccount { get; set; } = true;

    bool IsLevelRunning => level is { IsCompleted: false };

    /// <summary>Begins anew for another player.</summary>
    public void ForgetPlayer() => (rewards, ReloadsAccount) = (null, true);

    /// <summary>Reports a completed level.</summary>
    public async Task<LevelCompletedResult> CompleteLevel(int? earnedTovraPoints)
    {
        var data = earnedTovraPoints is { } points ? new Dictionary<string, object?> { ["earnedTovraPoints"] = points } : null;
        var user = await Auth.GetUser();
        await user.GetUidAsync(); // However long that takes: a call waits only ten seconds for somebody to sign in, and nobody reports the level again.
        while (IsLevelRunning) await level!.End(); // An older balance that comes later would take the place of the newer one.
        level = CloudFunctions.CallHttpsFunctionAsync(LevelCompleteFunc, data, CloudFunctions.Paying);
        // Kept apart from the field, which the next call overwrites: the reply belongs to who played.
        var player = askedLast = user.Snapshot();
        CallResult reply;
        try
        {
            reply = await level;
        }
        catch (FunctionException e) when (e.Code == FunctionError.Unauthenticated && !Auth.User.IsSame(player))
        {
            return await CompleteLevel(earnedTovraPoints); // The sign-in was void: the level counts for the guest, who plays on.
        }
        if (Auth.User.IsSame(player)) return LevelCompletedResult.From(player, reply);
        log.LogError("ReportLevelCompleted() => user mismatch; ignoring");
        throw new UserChangedException("user changed during LevelComplete call; ignoring result");
    }

    /// <summary>Fetches the rewards.</summary>
    public async Task<UserRewardConfig> Fetch()
    {
        log.Log("UpdateUserRewardConfig()");
        App.Exit.ThrowIfCancellationRequested();
        rewards = CloudFunctions.CallHttpsFunctionAsync(UserRewardConfigFunc).MeasureTime(nameof(UserDataManager.UpdateUserRewardConfig));
        var player = askedLast = Auth.User.Snapshot();
        if (ReloadsAccount && Auth.User.IsAuthenticated) rewards = WithReload(rewards, player);
        var reply = await rewards;
        App.Exit.ThrowIfCancellationRequested();
        if (Auth.User.IsSame(player)) return UserRewardConfig.From(player, reply);
        log.LogError("UpdateUserRewardConfig() => user mismatch");
        throw new UserChangedException("the user changed while URC was in flight; URC update task is no longer valid");
    }

    /// <summary>
    /// Waits for the call that runs. False when none does for this player, when somebody else signs in meanwhile, or when it
    /// takes too long: a level's report has more time than a screen that waits for the rewards.
    /// </summary>
    public async Task<bool> Share()
    {
        var player = askedLast;
        if (!AreRunning || !Auth.User.IsSame(player)) return false;
        log.Log($"UpdateURC() => reusing {(IsLevelRunning ? "LevelComplete" : nameof(UserRewardConfig))}");
        try
        {
            await (IsLevelRunning ? level : rewards)!.WithTimeout(App.Exit, TimeSpan.FromSeconds(kMAX_WAIT_FOR_EXISTING_SECONDS));
            return Auth.User.IsSame(player);
        }
        catch (TimeoutException)
        {
            log.LogWarning("UpdateURC() => the running request takes too long");
            return false;
        }
    }

    // The account reloads while the call runs, and for no longer. The outcome is that of the call; an account that didn't reload is reloaded
    // the next time.
    async Task<CallResult> WithReload(Task<CallResult> call, Auth.UserSnapshot player)
    {
        try
        {
            await Auth.User.ReloadAsync().WaitAsync(TimeSpan.FromSeconds(kMAX_WAIT_FOR_EXISTING_SECONDS), App.Clock);
            // Whoever signed in meanwhile still has to be reloaded.
            if (Auth.User.IsSame(player)) ReloadsAccount = false;
        }
        catch (Exception e)
        {
            log.LogWarning($"the account wasn't reloaded: {e.Message}");
        }
        return await call;
    }
}

/// <summary>Thrown when somebody else signed in while an answer was on its way.</summary>
public sealed class UserChangedException(string message) : Exception(message);
