namespace TovraSDK;

/// <summary>
/// Keeps what the back end tells about the player's rewards, and turns what happens in the game into reports to it. Each change is
/// announced; when somebody else signs in, all is forgotten.
/// </summary>
public sealed partial class UserDataManager : Singleton<UserDataManager, DefaultFactory<UserDataManager>>
{
    static readonly ICustomLogger log = ULogPrefixer.Get<UserDataManager>();
    IUserDataManagerConfig _userDataConfig = new DefaultUserDataConfig();
    LevelCompletedResult? _lastLevelCompletedResult;
    bool _isListeningToIdentity;

    static UserDataManager() => App.OnReset(() =>
    {
        UserRewardConfigUpdated = delegate { };
        OnLevelComplete = OnLevelFetchReward = delegate { };
        OnUserCashoutConfigUpdated = delegate { };
    });

    public delegate void UserRewardConfigEvent(UserRewardConfig? userRewardConfig);

    public delegate void LevelCompletedEvent(LevelCompletedResult? completedResult);

    public delegate void UserCashoutConfigEvent(UserCashoutConfig cashoutConfig);

    /// <summary>Raised when the rewards were asked for, or a level has changed them; with what is known now.</summary>
    public static event UserRewardConfigEvent UserRewardConfigUpdated = delegate { };

    /// <summary>Raised when the back end has counted a level.</summary>
    public static event LevelCompletedEvent OnLevelComplete = delegate { };

    /// <summary>Raised when a level is about to be reported; without a result.</summary>
    public static event LevelCompletedEvent OnLevelFetchReward = delegate { };

    /// <summary>Raised when the back end has told whether the player can cash out.</summary>
    public static event UserCashoutConfigEvent OnUserCashoutConfigUpdated = delegate { };

    /// <summary>What a game does when a level ends and when its reward bar is full; it registers a service with this interface.</summary>
    public interface IUserDataManagerConfig
    {
        /// <summary>Called when a level was won or lost.</summary>
        void OnLevelPlayed();

        /// <summary>Called when the game's reward bar is full.</summary>
        void RewardPoints();
    }

    /// <summary>The player's rewards; none until fetched.</summary>
    public UserRewardConfig? UserRewardConfig { get; set; }

    /// <summary>Whether and how the player can cash out; none until fetched.</summary>
    public UserCashoutConfig? LastUserCashoutConfig { get; set; }

    /// <summary>Whether the last level was won.</summary>
    public bool WonLastLevelPlayed { get; set; }

    /// <summary>Whether points count more or less than usual now.</summary>
    public bool HasMultiplier => !(UserRewardConfig?.Multiplier ?? 1).Approximately(1);

    /// <summary>Announces the rewards as they are known now.</summary>
    public static void RaiseUserRewardUpdatedEvent()
    {
        if (!IsShuttingDown) UserRewardConfigUpdated(Instance.UserRewardConfig);
    }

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
        _userRewardConfigUpdateTask = null;
        _needToReloadUser = true;
        (UserRewardConfig, LastUserCashoutConfig, _lastLevelCompletedResult) = (null, null, null);
    }

    /// <inheritdoc/>
    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (!WasInitialized) return;
        UserTrackingManager.EnsureCreated();
        UserRewardConfigUpdated += CompareTerms;
    }

    /// <inheritdoc/>
    protected override void Enabled()
    {
        _userDataConfig = ResolveService<IUserDataManagerConfig>() ?? new DefaultUserDataConfig();
        PlatformGameManager.OnGameWin += OnLevelPlayedWin;
        PlatformGameManager.OnGameLose += OnLevelPlayedLost;
        PlatformGameManager.OnGameReward += _userDataConfig.RewardPoints;
        Scenes.ActiveChanged += OnActiveSceneChanged;
        if (_isListeningToIdentity) return;
        _isListeningToIdentity = true;
        Auth.IdentityChanged += OnUserIdentityChanged;
    }

    /// <inheritdoc/>
    protected override void Disabled()
    {
        Scenes.ActiveChanged -= OnActiveSceneChanged;
        PlatformGameManager.OnGameReward -= _userDataConfig.RewardPoints;
        PlatformGameManager.OnGameLose -= OnLevelPlayedLost;
        PlatformGameManager.OnGameWin -= OnLevelPlayedWin;
    }

    static void CompareTerms(UserRewardConfig? config)
    {
        if (config is not null && TermsAgreement.IsCreated) TermsAgreement.Instance.CompareWith(config.TermsVersion, config.TermsAgreedAt);
    }

    void OnUserIdentityChanged(Auth.IProxyUser user) => ClearUser();

    void OnActiveSceneChanged(Scene? previous, Scene next) => _needToReloadUser |= SceneChecker.IsInDashboard;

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
}
