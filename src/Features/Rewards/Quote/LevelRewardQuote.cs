using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>
/// Tells what the next reward is worth: when a run begins, or, if wanted, after the last reward was shown. It goes by itself when the
/// player plays. It lies on the overlay that shows rewards, and so outlives the scenes.
/// </summary>
public sealed class LevelRewardQuote : Singleton<LevelRewardQuote, OverlayFactory<LevelRewardQuote>>
{
    const string Appear = "Appear", NoQuote = "0 000";
    const float VanishedScale = 0.05f;
    const float LookSeconds = 3;

    // The games whose runs begin with a quote; all others only take it away then.
    static readonly string[] runStartGames = ["Pelmora"];

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<LevelRewardQuote>();

    bool _levelCompleted, _waitingToReset;
    bool _FirstLoad, _GameLoaded, _subscribedEvents;
    Routine? _checkToHideCor;

    /// <summary>Shows the panel while "Appear" is 1, and calls <see cref="OnAppearAnimationDone"/> when it has come.</summary>
    public required Animator _Animator { get; init; }

    /// <summary>Shows the points.</summary>
    public required Label _QuoteAmount { get; init; }

    /// <summary>All that is seen of the panel.</summary>
    public required SceneObject _container { get; init; }

    /// <summary>Whether the panel comes when a game is loaded.</summary>
    public bool ShowOnSceneLoad { get; init; } = true;

    /// <summary>The scenes of which one has to be loaded; none for anywhere.</summary>
    public IReadOnlyList<string> restrictToScenes { get; init; } = [];

    /// <summary>Whether the panel waits until the last reward was shown.</summary>
    public bool ShowOnPointsEarned { get; init; }

    /// <summary>Whether the panel also comes when a level has just been completed.</summary>
    public bool IgnoreLevelComplete { get; init; }

    /// <summary>Whether the player sees the panel.</summary>
    public bool IsVisible => _container.ActiveInScene && _container.LocalScale.X > VanishedScale;

    /// <summary>Whether the panel belongs to where the player is.</summary>
    public bool IsAllowed => restrictToScenes.Count == 0 || restrictToScenes.Any(SceneChecker.SceneLoaded);

    static bool ShowsAtRunStart => runStartGames.Contains(GameConfig.GameName);

    static bool IsReportingLevel => UserDataManager.Instance.IsFetchingLevelComplete();

    // Where runs begin with a quote, only playing takes it away.
    string? ReasonToHide => IsPlaying() ? "User is playing"
        : ShowsAtRunStart ? null
        : !IsAllowed ? "no longer allowed in scene"
        : SceneChecker.IsDashboardActive ? "Dashboard is active" : null;

    /// <summary>Whether the player is at it.</summary>
    public static bool IsPlaying() => PlatformGameManager.Instance?.GameStatus is { } status
        && (status == PlatformGameState.Playing || (status == PlatformGameState.PrePlay && ShowsAtRunStart));

    /// <summary>Lets the panel come.</summary>
    public void ShowPanel()
    {
        log.Log("ShowPanel()");
        if (!IsAllowed)
        {
            Log.Info("LevelRewardQuote: quote not allowed in this scene, do not show");
            return;
        }
        Object.Active = true;
        _Animator.Set(Appear, 1f);
    }

    /// <summary>Lets the panel go.</summary>
    public void HidePanel()
    {
        log.Log("HidePanel");
        _Animator.Set(Appear, 0f);
    }

    void OnUserRewardConfigUpdated(UserRewardConfig? config)
    {
        if (config is null)
        {
            log.Log("OnUserRewardConfigUpdated() => NULL");
            return;
        }
        if (config.NextReward <= 0)
        {
            if (Auth.User.IsAuthenticated) Log.Error("LevelRewardQuote: OnUserRewardConfigUpdated() => config.NextReward <= 0");
            return;
        }
        if (Obstacle() is { } obstacle)
        {
            Log.Info($"not showing quote because {obstacle}");
            return;
        }
        var quote = config.NextReward.ToString();
        Log.Info($"Current: {_QuoteAmount.Text}, New: {quote}");
        var isSame = quote == _QuoteAmount.Text;
        (_QuoteAmount.Text, _waitingToReset) = (quote, false);
        log.Log($"OnUserRewardConfigUpdated() => NOT NULL - isSame: {isSame}, levelCompleted: {_levelCompleted}");
        if (isSame) Log.Info("not showing quote because it is same as the last quote");
        else ShowPanel();
    }

    string? Obstacle()
    {
        if (!Auth.User.IsAuthenticated) return "user is not authenticated";
        if (IsReportingLevel && ShowOnPointsEarned) return "it will be shown at end of points animation";
        if (!IgnoreLevelComplete && (_levelCompleted || IsReportingLevel)) return "level is complete";
        return IsAllowed ? null : "it is not allowed in the active scene(s)";
    }

    void ResetState()
    {
        _levelCompleted = false;
        if (ShowOnSceneLoad && !IsReportingLevel)
        {
            _QuoteAmount.Text = NoQuote;
            SetupUI();
        }
        SubscribeEvents();
    }

    async void SetupUI()
    {
        log.Log("SetupUI()");
        if (App.Running && !UserDataManager.IsShuttingDown) OnUserRewardConfigUpdated(await UserDataManager.Instance.GetUserRewardConfig());
    }

    // When the panel comes and goes.

    /// <summary>For the end of the movement in which the panel comes: from now on it looks for the moment to go.</summary>
    public void OnAppearAnimationDone()
    {
        log.Log("OnAppearAnimationDone()");
        LookForTimeToHide();
    }

    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (WasInitialized && ShowOnSceneLoad) Scenes.Loaded += OnSceneLoaded;
    }

    protected override void OnObjectDestroyed()
    {
        base.OnObjectDestroyed();
        UnsubscribeEvents();
        Scenes.Loaded -= OnSceneLoaded;
    }

    protected override void Enabled() => ResetState();

    protected override void Disabled() => UnsubscribeEvents();

    void SubscribeEvents()
    {
        if (_subscribedEvents) return;
        _subscribedEvents = true;
        GameEventMessage.Sent += OnMessage;
        UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;
        UserDataManager.OnLevelFetchReward += LevelComplete;
        PointsAnimation.OnPointAnimationDone += PointAnimationDone;
        PlatformGameManager.OnGameLoaded += GameLoaded;
        PlatformGameManager.OnGameStart += GameStart;
        PlatformGameManager.OnGamePlaying += GamePlaying;
    }

    void UnsubscribeEvents()
    {
        if (!_subscribedEvents) return;
        _subscribedEvents = false;
        GameEventMessage.Sent -= OnMessage;
        UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;
        UserDataManager.OnLevelFetchReward -= LevelComplete;
        PointsAnimation.OnPointAnimationDone -= PointAnimationDone;
        PlatformGameManager.OnGameLoaded -= GameLoaded;
        PlatformGameManager.OnGameStart -= GameStart;
        PlatformGameManager.OnGamePlaying -= GamePlaying;
    }

    void GameLoaded() => (_levelCompleted, _GameLoaded) = (false, true);

    void LevelComplete(LevelCompletedResult? result) => _levelCompleted = true;

    void GameStart()
    {
        if (!ShowsAtRunStart)
        {
            HidePanel();
            return;
        }
        log.Log("GameStart");
        _levelCompleted = false;
        if (IsReportingLevel) return;
        OnUserRewardConfigUpdated(UserDataManager.Instance.UserRewardConfig);
        LookForTimeToHide();
    }

    void GamePlaying()
    {
        if (!ShowsAtRunStart) HidePanel();
    }

    void PointAnimationDone()
    {
        log.Log("PointAnimationDone()");
        if (!ShowOnPointsEarned) return;
        log.Log("Show on points is enabled => Show Panel ()");
        Run(ShowAfterPoints());
    }

    void OnMessage(string message)
    {
        if (message == Events.ON_GAME_UNLOADED) Object.Active = false;
        else if (message == Events.ON_DASHBOARD_UNLOADED && !_FirstLoad) ShowPanel();
    }

    void OnSceneLoaded(Scene scene, SceneMode mode)
    {
        if (!SceneChecker.GameScenes.Contains(scene.Name)) return;
        if (!Object.ActiveInScene) Object.Active = true; // Which resets the state.
        else if (_Animator.Value(Appear) != 1)
        {
            Log.Info("LevelRewardQuote: OnSceneLoaded() - waiting to reset state");
            Run(WaitAndResetState());
        }
    }

    void LookForTimeToHide()
    {
        _checkToHideCor?.Stop();
        _checkToHideCor = Run(CheckToHide());
    }

    IEnumerator<Wait> WaitAndResetState()
    {
        _waitingToReset = true;
        while (IsVisible) yield return Wait.NextFrame;
        if (_waitingToReset) ResetState();
        _waitingToReset = false;
    }

    IEnumerator<Wait> ShowAfterPoints()
    {
        while (IsReportingLevel && IsAllowed) yield return Wait.NextFrame;
        if (!IsAllowed) yield break;
        if (PlatformGameManager.Instance?.GameStatus is PlatformGameState.PrePlay or PlatformGameState.Playing or PlatformGameState.Pause) _levelCompleted = false;
        OnUserRewardConfigUpdated(UserDataManager.Instance.UserRewardConfig);
    }

    IEnumerator<Wait> CheckToHide()
    {
        log.Log("CheckToHide() - Wait 3 seconds...");
        yield return Wait.RealSeconds(LookSeconds);
        log.Log("CheckToHide() - Done waiting!");
        if (ShowsAtRunStart && !_FirstLoad)
        {
            log.Log("CheckToHide() - FirstLoad true");
            _FirstLoad = true;
            yield return Wait.RealSeconds(LookSeconds);
            while (!_GameLoaded) yield return Wait.RealSeconds(1);
            log.Log("CheckToHide() - FirstLoad done waiting...");
        }
        else
        {
            while (ReasonToHide is null)
            {
                if (!ShowsAtRunStart) Log.Info("LevelRewardQuote: CheckToHide() - Do not hide - User is not playing");
                yield return Wait.Seconds(LookSeconds);
            }
            log.Log($"CheckToHide() - Hide - {ReasonToHide}");
        }
        HidePanel();
    }
}
