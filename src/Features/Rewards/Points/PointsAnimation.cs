namespace TovraSDK;

/// <summary>
/// Shows what a level has earned, over all scenes: party power goes down by one, the points appear, their coins fly into the balance
/// and it counts up. What was earned meanwhile waits for its turn.
/// </summary>
public sealed partial class PointsAnimation : Singleton<PointsAnimation, OverlayFactory<PointsAnimation>>
{
    const float VanishedScale = 0.05f;

    bool _waitingForAnimations;

    static PointsAnimation() => App.OnReset(() =>
    {
        OnPointAnimationDone = OnPointsDeducted = delegate { };
        CashoutButtonPressed = delegate { };
    });

    public delegate void PointsAnimationEvent();

    /// <summary>Raised when the panel has shown what was earned.</summary>
    public static event PointsAnimationEvent OnPointAnimationDone = delegate { };

    /// <summary>Raised when the cost of a game was taken off the balance.</summary>
    public static event PointsAnimationEvent OnPointsDeducted = delegate { };

    /// <summary>Raised when the player wants to cash out.</summary>
    public static event Action CashoutButtonPressed = delegate { };

    /// <summary>Whether something is being shown; until it is over, the next result waits.</summary>
    public bool IsBusyPlayingAnimation => App.Running && (_waitingForAnimations || PointsChanging || !PanelHasVanished());

    /// <summary>The result that was shown last.</summary>
    public LevelCompletedResult? CurrentLevelCompletedResult { get; set; }

    /// <summary>The player's rewards after the last level.</summary>
    public UserRewardConfig? CurrentUserRewardConfig { get; set; }

    /// <summary>The player's rewards before the last level; none when somebody else played then.</summary>
    public UserRewardConfig? PreviousUserRewardConfig { get; set; }

    /// <summary>Whether the panel with what was earned is gone.</summary>
    public bool PanelHasVanished() => PopupPanel.LocalScale is { X: <= VanishedScale, Y: <= VanishedScale };

    /// <summary>For the button beside the balance: tells that the player wants to cash out.</summary>
    public void GoToCashout() => CashoutButtonPressed();

    /// <inheritdoc/>
    protected override void Started()
    {
        NumPoints.Text = "?";
        PlatformGameManager.OnGameStart += HidePoints;
        PlatformGameManager.OnGamePlaying += HidePoints;
        PlatformGameManager.OnGameLeave += HidePoints;
        UserDataManager.OnLevelComplete += OnLevelComplete;
        UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;
        Auth.IdentityChanged += OnUserIdentityChanged;
        RewardAnimation.AnimationFinished += RewardAnimationFinished;
        PartyPower.OnPartyPowerAnimationDone += PartyPowerAnimationDone;
        Scenes.Loaded += OnSceneLoaded;
        OnUserRewardConfigUpdated(UserDataManager.Instance.UserRewardConfig);
        SetUpUIForUser(!OffScreen);
    }

    /// <inheritdoc/>
    protected override void Disabled() => _waitingForAnimations = false;

    /// <inheritdoc/>
    protected override void OnObjectDestroyed()
    {
        base.OnObjectDestroyed();
        if (!WasInitialized) return;
        PlatformGameManager.OnGameStart -= HidePoints;
        PlatformGameManager.OnGamePlaying -= HidePoints;
        PlatformGameManager.OnGameLeave -= HidePoints;
        UserDataManager.OnLevelComplete -= OnLevelComplete;
        UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;
        Auth.IdentityChanged -= OnUserIdentityChanged;
        RewardAnimation.AnimationFinished -= RewardAnimationFinished;
        PartyPower.OnPartyPowerAnimationDone -= PartyPowerAnimationDone;
        Scenes.Loaded -= OnSceneLoaded;
    }
}
