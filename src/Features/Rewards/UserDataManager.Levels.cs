namespace TovraSDK;

// The report of a level: the back end decides what it earned.
public sealed partial class UserDataManager
{
    static readonly string LevelCompleteFunc = "tovrasdk-levelComplete";
    Task<CallResult>? _fetchingLevelCompleteTask;
    bool _isFetchingLevelComplete;

    /// <summary>Whether a level is being reported.</summary>
    public bool IsFetchingLevelComplete() => _isFetchingLevelComplete;

    /// <summary>Reports a completed level, and announces what it earned; a failure is only logged.</summary>
    public async Task ReportLevelCompleted(int? earnedTovraPoints = null)
    {
        await Auth.WaitForReadyAsync();
        if (!Auth.User.IsAuthenticated)
        {
            log.Log("ReportLevelCompleted() - no auth, so the user will not be rewarded.");
            return;
        }
        if (_isFetchingLevelComplete)
        {
            Log.Error("ReportLevelCompleted() - Already level complete fetch already in progress; " +
                "make sure we aren't double-rewarding the user!");
        }
        try
        {
            log.Log("ReportLevelCompleted() - Calling function to reward points...");
            _isFetchingLevelComplete = true;
            OnLevelFetchReward(null);
            var reply = await CallForLevel(earnedTovraPoints);
            Take(reply);
        }
        catch (Exception e)
        {
            log.Log(e, nameof(ReportLevelCompleted));
        }
        finally
        {
            _isFetchingLevelComplete = false;
        }
    }

    async Task<LevelCompletedResult> CallForLevel(int? earnedTovraPoints)
    {
        var data = earnedTovraPoints is { } points ? new Dictionary<string, object?> { ["earnedTovraPoints"] = points } : null;
        var user = await Auth.GetUser();
        _fetchingLevelCompleteTask = CloudFunctions.CallHttpsFunctionAsync(LevelCompleteFunc, data, CloudFunctions.Paying);
        // Kept apart from the field, which the next call overwrites: the reply belongs to who played.
        var player = _urcInFlightUser = user.Snapshot();
        CallResult reply;
        try
        {
            reply = await _fetchingLevelCompleteTask;
        }
        catch (FunctionException e) when (e.Code == FunctionError.Unauthenticated && !Auth.User.IsSame(player))
        {
            return await CallForLevel(earnedTovraPoints); // The sign-in was void: the level counts for the guest, who plays on.
        }
        if (Auth.User.IsSame(player)) return LevelCompletedResult.From(player, reply);
        log.LogError("ReportLevelCompleted() => user mismatch; ignoring");
        throw new UserChangedException("user changed during LevelComplete call; ignoring result");
    }

    void Take(LevelCompletedResult result)
    {
        (_lastLevelCompletedResult, UserRewardConfig, _lastUrcReceivedTimestampUtc) = (result, result.RewardConfig, App.Clock.GetUtcNow());
        Log.Info("UserDataManager: ReportLevelCompleted() - LastLevelCompletedResult is set up");
        Preferences.SetText("hasEarnedPeriodMax", result.HasEarnedPeriodMax.ToString());
        if (result.EarnedLoyaltyPoints) Preferences.Delete("hasShownEarnedPeriodMax");
        Log.Info("UserDataManager: OnLevelComplete()");
        OnLevelComplete(result);
        UserRewardConfigUpdated(UserRewardConfig);
    }
}

/// <summary>Thrown when somebody else signed in while an answer was on its way.</summary>
public sealed class UserChangedException(string message) : Exception(message);
