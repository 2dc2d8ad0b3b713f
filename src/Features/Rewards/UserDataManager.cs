namespace TovraSDK;

/// <summary>
/// Keeps what the back end tells about the player's rewards, and turns what happens in the game into reports to it. Each change is
/// announced; when somebody else signs in, all is forgotten.
/// </summary>
public sealed class UserDataManager : Singleton<UserDataManager, DefaultFactory<UserDataManager>>
{
    const string CashoutConfigFunc = "tovrasdk-cashoutConfig";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<UserDataManager>();

    readonly RewardCalls _calls = new();
    readonly FocusRefresh _focusRefresh = new(() => Instance.UpdateUserRewardConfig(forceUpdate: true));
    IUserDataManagerConfig _userDataConfig = new DefaultUserDataConfig();
    LevelCompletedResult? _lastLevelCompletedResult;
    DateTimeOffset _lastUrcReceivedTimestampUtc = DateTimeOffset.UnixEpoch;
    bool _isFetchingLevelComplete;

    static UserDataManager() => App.OnReset(() =>
    {
        UserRewardConfigUpdated = delegate { };
        OnLevelComplete = OnLevelFetchReward = delegate { };
        OnUserCashoutConfigUpdated = delegate { };
    });

    public delegate void UserRewardConfigEvent(UserRewardConfig? userRewardConfig);

    public delegate void LevelCompletedEvent(LevelCompletedResult? completedResult);

    public delegate void UserCashoutConfigEvent(UserCashoutConfig cashoutConfig);

    /// <summary>
    /// May repair a failed request for the rewards, by asking the player for example. It has to complete the source: with rewards to take,
    /// or with none.
    /// </summary>
    public delegate void UserRewardConfigExceptionHandler(TaskCompletionSource<UserRewardConfig?> tcs, Exception error);

    /// <summary>Raised when the rewards were asked for, or a level has changed them; with what is known now.</summary>
    public static event UserRewardConfigEvent UserRewardConfigUpdated = delegate { };

    /// <summary>Raised when the back end has counted a level.</summary>
    public static event LevelCompletedEvent OnLevelComplete = delegate { };

    /// <summary>Raised when a level is about to be reported; without a result.</summary>
    public static event LevelCompletedEvent OnLevelFetchReward = delegate { };

    /// <summary>Raised when the back end has told whether the player can cash out.</summary>
    public static event UserCashoutConfigEvent OnUserCashoutConfigUpdated = delegate { };

    /// <summary>What a game does when a level ends and when its reward bar is full; it registers a service with this interface. Both are reported unless it says otherwise.</summary>
    public interface IUserDataManagerConfig
    {
        /// <summary>Called when a level was won or lost.</summary>
        void OnLevelPlayed() => Report("OnLevelPlayed() - reporting level completion...", "DefaultUserConfig:OnLevelPlayed()");

        /// <summary>Called when the game's reward bar is full.</summary>
        void RewardPoints() => Report("RewardPoints() - User just got a reward!", "DefaultUserDataConfig:RewardPoints()");

        private static async void Report(string line, string source)
        {
            log.Log($"DefaultUserDataConfig: {line}");
            try { await Instance.ReportLevelCompleted(); }
            catch (Exception e) { log.Log(e, source); }
        }
    }

    /// <summary>The player's rewards; none until fetched.</summary>
    public UserRewardConfig? UserRewardConfig
    {
        get;
        set => Balance.Tell(field = value);
    }

    /// <summary>Whether and how the player can cash out; none until fetched.</summary>
    public UserCashoutConfig? LastUserCashoutConfig { get; set; }

    /// <summary>Whether the last level was won.</summary>
    public bool WonLastLevelPlayed { get; set; }

    /// <summary>Whether points count more or less than usual now.</summary>
    public bool HasMultiplier => !(UserRewardConfig?.Multiplier ?? 1).Approximately(1);

    /// <summary>Whether an answer is on its way that brings the rewards.</summary>
    public bool IsUserRewardConfigUpdateInFlight => _calls.AreRunning;

    /// <summary>Announces the rewards as they are known now.</summary>
    public static void RaiseUserRewardUpdatedEvent()
    {
        if (!IsShuttingDown) UserRewardConfigUpdated(Instance.UserRewardConfig);
    }

    /// <summary>Whether a level is being reported.</summary>
    public bool IsFetchingLevelComplete() => _isFetchingLevelComplete;

    /// <summary>What the last level earned, if one was counted.</summary>
    public LevelCompletedResult? GetLastLevelCompletedResult()
    {
        Log.Info($"UserDataManager: GetLastLevelCompletedResult(){(_lastLevelCompletedResult is null ? " - value is null" : "")}");
        return _lastLevelCompletedResult;
    }

    /// <summary>Forgets all that is known about the player's rewards.</summary>
    public void ClearUser()
    {
        Log.Info("UserDataManager.ClearUser()");
        _calls.ForgetPlayer();
        (UserRewardConfig, LastUserCashoutConfig, _lastLevelCompletedResult) = (null, null, null);
    }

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
            Log.Error("ReportLevelCompleted() - Already level complete fetch already in progress; make sure we aren't double-rewarding the user!");
        try
        {
            log.Log("ReportLevelCompleted() - Calling function to reward points...");
            _isFetchingLevelComplete = true;
            OnLevelFetchReward(null);
            Take(await _calls.CompleteLevel(earnedTovraPoints));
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

    /// <summary>Takes what a battle has earned, and announces it as for any level. This game has no battles.</summary>
    public void OnBattleResultReceived(BattleResult result)
    {
        if (!result.LevelResult.RewardConfig.IsForCurrentUser()) return;
        WonLastLevelPlayed = result.LevelResult.EarnedLoyaltyPoints = result.DidWin;
        SetBattleComplete(result.LevelResult);
        OnLevelComplete(result.LevelResult);
    }

    /// <summary>Takes the rewards after a battle, without announcing them.</summary>
    public void SetBattleComplete(LevelCompletedResult result)
    {
        Log.Info("UserDataManager SetBattleComplete");
        (_lastLevelCompletedResult, UserRewardConfig) = (result, result.RewardConfig);
    }

    /// <summary>Fetches the rewards, or waits for who is fetching them already; forced it always fetches.</summary>
    public async Task UpdateUserRewardConfig(bool forceUpdate = false, UserRewardConfigExceptionHandler? exceptionHandler = null)
    {
        await Auth.WaitForReadyAsync();
        if (!forceUpdate && await WaitForExistingUserRewardConfigUpdateAsync(exceptionHandler)) return;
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

    /// <summary>Fetches and announces whether and how the player can cash out; none when that fails.</summary>
    public async Task<UserCashoutConfig?> UpdateUserCashoutConfig()
    {
        try
        {
            var reply = await CloudFunctions.CallHttpsFunctionAsync(CashoutConfigFunc).MeasureTime(nameof(UpdateUserCashoutConfig));
            LastUserCashoutConfig = UserCashoutConfig.From(reply);
            OnUserCashoutConfigUpdated(LastUserCashoutConfig);
            return LastUserCashoutConfig;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            log.Log(e, nameof(UpdateUserCashoutConfig));
            return null;
        }
    }

    /// <inheritdoc cref="UpdateUserCashoutConfig"/>
    public async void UpdateUserCashoutConfigFireAndForget() => await UpdateUserCashoutConfig();

    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (!WasInitialized) return;
        UserTrackingManager.EnsureCreated();
        UserRewardConfigUpdated += CompareTerms;
        Auth.IdentityChanged += OnUserIdentityChanged;
    }

    protected override void Enabled()
    {
        _userDataConfig = ResolveService<IUserDataManagerConfig>() ?? new DefaultUserDataConfig();
        PlatformGameManager.OnGameWin += OnLevelPlayedWin;
        PlatformGameManager.OnGameLose += OnLevelPlayedLost;
        PlatformGameManager.OnGameReward += _userDataConfig.RewardPoints;
        BattleModeManager.BattleResultReceived += OnBattleResultReceived;
        Scenes.ActiveChanged += OnActiveSceneChanged;
    }

    protected override void Disabled()
    {
        Scenes.ActiveChanged -= OnActiveSceneChanged;
        BattleModeManager.BattleResultReceived -= OnBattleResultReceived;
        PlatformGameManager.OnGameReward -= _userDataConfig.RewardPoints;
        PlatformGameManager.OnGameLose -= OnLevelPlayedLost;
        PlatformGameManager.OnGameWin -= OnLevelPlayedWin;
    }

    protected override void AppFocused(bool focused) => _focusRefresh.OnAppFocus(focused);

    static void CompareTerms(UserRewardConfig? config)
    {
        if (config is not null && TermsAgreement.IsCreated) TermsAgreement.Instance.CompareWith(config.TermsVersion, config.TermsAgreedAt);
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

    async Task FetchRewards()
    {
        var levelBefore = _lastLevelCompletedResult;
        var rewards = await _calls.Fetch();
        if (_lastLevelCompletedResult is { } level && level != levelBefore)
        {
            log.Log("UpdateUserRewardConfig() => a level has brought newer rewards meanwhile");
            return;
        }
        (UserRewardConfig, _lastUrcReceivedTimestampUtc) = (rewards, App.Clock.GetUtcNow());
        log.LogVerbose("RewardConfig has been fetched");
    }

    async Task<bool> WaitForExistingUserRewardConfigUpdateAsync(UserRewardConfigExceptionHandler? exceptionHandler)
    {
        try
        {
            return await _calls.Share();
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

    async Task Repair(UserRewardConfigExceptionHandler? exceptionHandler, Exception failure, string source)
    {
        if (exceptionHandler is null) return;
        log.Log("an exception handler was provided");
        try
        {
            var repaired = MainThread.Completion<UserRewardConfig?>();
            exceptionHandler(repaired, failure);
            if (await repaired.Task is { } config) UserRewardConfig = config;
        }
        catch (Exception e)
        {
            log.Log(e, source);
        }
    }

    void OnUserIdentityChanged(Auth.IProxyUser user) => ClearUser();

    void OnActiveSceneChanged(Scene? previous, Scene next) => _calls.ReloadsAccount |= SceneChecker.IsInDashboard;

    void OnLevelPlayedWin()
    {
        log.Log("OnLevelPlayedWin() - User just won a level!");
        WonLastLevelPlayed = true;
        _userDataConfig.OnLevelPlayed();
    }

    void OnLevelPlayedLost()
    {
        log.Log("OnLevelPlayedLost() - User just lost a level..");
        WonLastLevelPlayed = false;
        _userDataConfig.OnLevelPlayed();
    }

    /// <summary>For games that decide nothing themselves.</summary>
    public sealed class DefaultUserDataConfig : IUserDataManagerConfig;
}
