/*
 * Decides when the quote panel comes and goes, from scene loads, game events and timed routines.
 * Enabling the object resets the state and subscribes to the game events, and disabling it
 * unsubscribes; the scene handler stays until destruction, so that it can wake an inactive panel.
 * New quotes pass through OnUserRewardConfigUpdated, which may refuse them. The end of the appear
 * movement or a run start begins CheckToHide, which ends in HidePanel.
 */
using TovraSDK.Constants;

namespace TovraSDK;

// When the panel comes and goes.
public sealed partial class LevelRewardQuote
{
    const float LookSeconds = 3;

    bool _FirstLoad, _GameLoaded, _subscribedEvents;
    Routine? _checkToHideCor;

    /// <summary>For the end of the movement in which the panel comes: from now on it looks for the moment to go.</summary>
    public void OnAppearAnimationDone()
    {
        // Only one look may run at a time, or an older one would hide a panel that has just come
        // again.
        _checkToHideCor?.Stop();
        _checkToHideCor = Run(CheckToHide());
    }

    /// <inheritdoc/>
    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (WasInitialized && ShowOnSceneLoad) Scenes.Loaded += OnSceneLoaded;
    }

    /// <inheritdoc/>
    protected override void OnObjectDestroyed()
    {
        base.OnObjectDestroyed();
        UnsubscribeEvents();
        Scenes.Loaded -= OnSceneLoaded;
    }

    /// <inheritdoc/>
    protected override void Enabled() => ResetState();

    /// <inheritdoc/>
    protected override void Disabled() => UnsubscribeEvents();

    void SubscribeEvents()
    {
        // ResetState also gets here while the object stays enabled; without the flag each handler
        // would be added again and run twice per event.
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
        // Cleared before the quote is asked for, since Obstacle would otherwise refuse it as a
        // completed level, unless IgnoreLevelComplete is set.
        _levelCompleted = false;
        if (IsReportingLevel) return;
        OnUserRewardConfigUpdated(UserDataManager.Instance.UserRewardConfig);
        OnAppearAnimationDone();
    }

    void GamePlaying()
    {
        if (!ShowsAtRunStart) HidePanel();
    }

    void PointAnimationDone()
    {
        if (ShowOnPointsEarned) Run(ShowAfterPoints());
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
        else if (_Animator.Value(Appear) != 1) Run(WaitAndResetState());
    }

    IEnumerator<Wait> WaitAndResetState()
    {
        _waitingToReset = true;
        while (IsVisible) yield return Wait.NextFrame;
        // A quote accepted during the wait has set the flag to false, so that the reset does not
        // replace it with NoQuote.
        if (_waitingToReset) ResetState();
        _waitingToReset = false;
    }

    IEnumerator<Wait> ShowAfterPoints()
    {
        while (IsReportingLevel && IsAllowed) yield return Wait.NextFrame;
        if (!IsAllowed) yield break;
        // In these states an earlier completed level must not block the quote in Obstacle; without
        // a manager nothing matches and the flag stays.
        if (PlatformGameManager.Instance?.GameStatus is PlatformGameState.PrePlay or PlatformGameState.Playing or PlatformGameState.Pause) _levelCompleted = false;
        OnUserRewardConfigUpdated(UserDataManager.Instance.UserRewardConfig);
    }

    IEnumerator<Wait> CheckToHide()
    {
        yield return Wait.RealSeconds(LookSeconds);
        // Taken once per object: three real seconds, three more, then a look every second. A game
        // that loads after 7.5 seconds is noticed at 8, and the panel goes without IsTimeToHide
        // being asked.
        if (ShowsAtRunStart && !_FirstLoad)
        {
            _FirstLoad = true;
            yield return Wait.RealSeconds(LookSeconds);
            while (!_GameLoaded) yield return Wait.RealSeconds(1);
        }
        else
        {
            while (!IsTimeToHide()) yield return Wait.Seconds(LookSeconds);
        }
        HidePanel();
    }

    /// <summary>
    /// Where runs begin with a quote, IsPlaying also counts PrePlay, and neither scene nor
    /// dashboard matters.
    /// </summary>
    bool IsTimeToHide() => IsPlaying() || (!ShowsAtRunStart && (!IsAllowed || SceneChecker.IsDashboardActive));
}
