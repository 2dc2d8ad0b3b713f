namespace TovraSDK;

// The player's rewards as the back end knows them. Callers share a running request; an answer for somebody else is dropped.
public sealed partial class UserDataManager
{
    const float kMAX_WAIT_FOR_EXISTING_SECONDS = 10;
    static readonly string UserRewardConfigFunc = "tovrasdk-userRewardConfig";
    Task<CallResult>? _userRewardConfigUpdateTask;
    Auth.UserSnapshot? _urcInFlightUser;
    DateTimeOffset _lastUrcReceivedTimestampUtc = DateTimeOffset.UnixEpoch;
    bool _needToReloadUser = true;

    /// <summary>Whether an answer is on its way that brings the rewards.</summary>
    public bool IsUserRewardConfigUpdateInFlight =>
        _fetchingLevelCompleteTask is { IsCompleted: false } || _userRewardConfigUpdateTask is { IsCompleted: false };

    /// <summary>Fetches the rewards, or waits for who is fetching them already; forced it always fetches.</summary>
    public async Task UpdateUserRewardConfig(bool forceUpdate = false, UserRewardConfigExceptionHandler? exceptionHandler = null)
    {
        await Auth.WaitForReadyAsync();
        if (!forceUpdate && IsUserRewardConfigUpdateInFlight && Auth.User.IsSame(_urcInFlightUser)
            && await WaitForExistingUserRewardConfigUpdateAsync(exceptionHandler)) return;
        try
        {
            await FetchRewards();
        }
        catch (InvalidCastException e)
        {
            log.LogError($"UpdateUserRewardConfig() => invalid cast {e.Message}");
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("UpdateUserRewardConfig() => task was canceled");
            return;
        }
        catch (Exception e)
        {
            log.Log(e, nameof(UpdateUserRewardConfig));
            if (!App.Running) return;
            await Repair(exceptionHandler, e, "UDM:UURC:Handler");
        }
        log.LogVerbose("UserRewardConfig was updated!");
        try { UserRewardConfigUpdated(UserRewardConfig); }
        catch (Exception e) { log.Log(e, "UDM:UURC:Invoke"); }
    }

    /// <inheritdoc cref="UpdateUserRewardConfig"/>
    public async void UpdateUserRewardConfigFireAndForget(bool forceUpdate = false, UserRewardConfigExceptionHandler? exceptionHandler = null) =>
        await UpdateUserRewardConfig(forceUpdate, exceptionHandler);

    /// <summary>Fetches the rewards and answers with what is known then; never fails.</summary>
    public async Task<UserRewardConfig?> GetUserRewardConfig(bool forceUpdate = false, UserRewardConfigExceptionHandler? exceptionHandler = null)
    {
        log.Log("GetUserRewardConfig()");
        try
        {
            using var life = this.DestroyedOrExitedCancellationToken(out var token);
            await UpdateUserRewardConfig(forceUpdate, exceptionHandler);
            token.ThrowIfCancellationRequested();
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("GetUserRewardConfig() => task was canceled");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(GetUserRewardConfig));
        }
        return UserRewardConfig;
    }

    /// <summary>The rewards as they are known, if that isn't longer ago than some seconds; else fetched.</summary>
    public async Task<UserRewardConfig?> GetUserRewardConfigCached(float maxAgeSeconds, bool forceUpdate = false,
        UserRewardConfigExceptionHandler? exceptionHandler = null)
    {
        var age = (App.Clock.GetUtcNow() - _lastUrcReceivedTimestampUtc).TotalSeconds;
        // A clock that was set back makes the age negative.
        if (UserRewardConfig is null || age <= 0 || age > maxAgeSeconds) return await GetUserRewardConfig(forceUpdate, exceptionHandler);
        log.Log($"GetUserRewardConfigCached() [{age:F2} <= {maxAgeSeconds:F2}]");
        return UserRewardConfig;
    }

    async Task FetchRewards()
    {
        log.Log("UpdateUserRewardConfig()");
        App.Exit.ThrowIfCancellationRequested();
        var levelBefore = _lastLevelCompletedResult;
        _userRewardConfigUpdateTask = CloudFunctions.CallHttpsFunctionAsync(UserRewardConfigFunc).MeasureTime(nameof(UpdateUserRewardConfig));
        var player = _urcInFlightUser = Auth.User.Snapshot();
        if (_needToReloadUser && Auth.User.IsAuthenticated) _userRewardConfigUpdateTask = WithReload(_userRewardConfigUpdateTask, player);
        var reply = await _userRewardConfigUpdateTask;
        App.Exit.ThrowIfCancellationRequested();
        if (!Auth.User.IsSame(player))
        {
            log.LogError("UpdateUserRewardConfig() => user mismatch");
            throw new UserChangedException("the user changed while URC was in flight; URC update task is no longer valid");
        }
        if (_lastLevelCompletedResult is { } level && level != levelBefore)
        {
            log.Log("UpdateUserRewardConfig() => a level has brought newer rewards meanwhile");
            return;
        }
        (UserRewardConfig, _lastUrcReceivedTimestampUtc) = (UserRewardConfig.From(player, reply), App.Clock.GetUtcNow());
        log.LogVerbose("RewardConfig has been fetched");
    }

    // The account reloads while the call runs. The outcome is that of the call; an account that didn't reload is reloaded the next time.
    async Task<CallResult> WithReload(Task<CallResult> call, Auth.UserSnapshot player)
    {
        try
        {
            await Auth.User.ReloadAsync();
            // Whoever signed in meanwhile still has to be reloaded.
            if (Auth.User.IsSame(player)) _needToReloadUser = false;
        }
        catch (Exception e)
        {
            log.LogWarning($"the account wasn't reloaded: {e.Message}");
        }
        return await call;
    }

    // False when it takes too long: a level's report has more time than a screen that waits for the rewards.
    async Task<bool> WaitForExistingUserRewardConfigUpdateAsync(UserRewardConfigExceptionHandler? exceptionHandler)
    {
        var isLevel = _fetchingLevelCompleteTask is { IsCompleted: false };
        log.Log($"UpdateURC() => reusing {(isLevel ? "LevelComplete" : nameof(UserRewardConfig))}");
        try
        {
            await (isLevel ? _fetchingLevelCompleteTask : _userRewardConfigUpdateTask)!.WithTimeout(App.Exit, TimeSpan.FromSeconds(kMAX_WAIT_FOR_EXISTING_SECONDS));
        }
        catch (TimeoutException)
        {
            log.LogWarning("UpdateURC() => the running request takes too long");
            return false;
        }
        catch (OperationCanceledException)
        {
            log.LogWarning("WaitForExistingUserRewardConfigUpdateAsync() => task was canceled");
        }
        catch (Exception e)
        {
            log.Log(e, "UpdateURC:Reuse");
            await Repair(exceptionHandler, e, "UDM:UURC:Existing:Handler");
        }
        return true;
    }
}
