namespace TovraSDK;

/// <summary>
/// Shows what a level has earned, over all scenes: party power goes down by one, the points appear, their coins fly into the balance
/// and it counts up. What was earned meanwhile waits for its turn.
/// </summary>
public sealed class PointsAnimation : Singleton<PointsAnimation, OverlayFactory<PointsAnimation>>
{
    const float VanishedScale = 0.05f, CachedSeconds = 5, SlideSeconds = 0.25f, StaySeconds = 1.6f, DeductSeconds = 0.6f;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<PointsAnimation>();

    bool _waitingForAnimations;
    Balance.Coming? _points;
    BalanceView _balance = null!;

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

    // The parts of the overlay that the animation moves; all of them are set where the overlay is built.

    /// <summary>The overlay in which the confetti falls.</summary>
    public required SceneObject Canvas { get; init; }

    /// <summary>Shows the panel with what was earned: "Points Animation - Appear [Default]" or "… [Multiplier]".</summary>
    public required Animator ownAnimator { get; init; }

    /// <summary>The panel with what was earned. It must have shrunk to nothing at the end, or no other level is ever shown.</summary>
    public required SceneObject PopupPanel { get; init; }

    /// <summary>Numbers side by side that roll past; the one named "Text - Points Earned" is what was earned.</summary>
    public SceneObject? PointsEarned_Slots { get; init; }

    /// <summary>Shows what was earned before it was multiplied.</summary>
    public required Label PreMultiplierPointsEarned { get; init; }

    /// <summary>Shows by how much the points are multiplied.</summary>
    public required Label MultiplierText { get; init; }

    /// <summary>Shows what was earned with the multiplier.</summary>
    public required Label PostMultiplierPointsEarned { get; init; }

    /// <summary>The display of the balance.</summary>
    public required SceneObject TotalPointsUI { get; init; }

    /// <summary>What is seen of that when the balance is there.</summary>
    public SceneObject? PointsDisplay { get; init; }

    /// <summary>Lets the balance come in, with the switch "Slide", and leave.</summary>
    public required Animator TotalPointsAnim { get; init; }

    /// <summary>Lets the balance shine while it counts, with the switch "Shine".</summary>
    public Animator? PointEffectsAnim { get; init; }

    /// <summary>Shows the balance.</summary>
    public required Label NumPoints { get; init; }

    /// <summary>Shows what a game costs where that is fixed.</summary>
    public Label? PointsEarned { get; init; }

    /// <summary>How far the balance has come towards a cash-out.</summary>
    public required CashOutProgressDisplay CashOutProgress { get; init; }

    /// <summary>
    /// Shows whether the player can cash out, with the switch "CanCashOut"; "ReadyInstant" does so at once, "Bounce" once more.
    /// </summary>
    public required Animator canCashOutAnim { get; init; }

    /// <summary>Where the coins burst out.</summary>
    public required SceneObject ParticleSpawnPoint { get; init; }

    /// <summary>Where a word of praise appears.</summary>
    public required SceneObject TextUI { get; init; }

    /// <summary>How the result is celebrated, from the first level of celebration to the last.</summary>
    public IReadOnlyList<RewardTier> RewardTiers { get; init; } = [];

    /// <summary>For how many seconds the balance counts; each burst of coins brings its own time.</summary>
    public float AnimationTime { get; set; } = 0.6f;

    /// <summary>How many seconds longer a guest who can cash out sees the balance.</summary>
    public float extraDelayIfCanCashOutOnLimitedAccount { get; init; } = 3;

    /// <summary>Whether the balance is only there when it has something to show.</summary>
    public bool OffScreen { get; init; } = true;

    /// <summary>What a game costs where that is fixed.</summary>
    public int _pointsPerGame { get; init; }

    /// <summary>Whether something is being shown; until it is over, the next result waits.</summary>
    public bool IsBusyPlayingAnimation => App.Running && (_waitingForAnimations || PointsChanging || !PanelHasVanished());

    /// <summary>Whether the balance counts what was earned.</summary>
    public bool PointsChanging => _points is { IsArriving: true };

    /// <summary>The result that was shown last.</summary>
    public LevelCompletedResult? CurrentLevelCompletedResult { get; set; }

    /// <summary>The player's rewards after the last level.</summary>
    public UserRewardConfig? CurrentUserRewardConfig { get; set; }

    /// <summary>The player's rewards before the last level; none when somebody else played then.</summary>
    public UserRewardConfig? PreviousUserRewardConfig { get; set; }

    static UserRewardConfig? Rewards => UserDataManager.Instance.UserRewardConfig;

    RewardTier? Tier => RewardTiers.ElementAtOrDefault(Math.Clamp(CurrentLevelCompletedResult?.CelebrationLevel ?? 1, 1, 3) - 1);

    bool IsShowing => IsBusyPlayingAnimation || ownAnimator.IsPlaying();

    /// <summary>Whether the panel with what was earned is gone.</summary>
    public bool PanelHasVanished() => PopupPanel.LocalScale is { X: <= VanishedScale, Y: <= VanishedScale };

    /// <summary>For the button beside the balance: tells that the player wants to cash out.</summary>
    public void GoToCashout() => CashoutButtonPressed();

    /// <summary>For the balance's animation: shows it, or hides it.</summary>
    public void TogglePointsShow(bool active) => PointsDisplay?.Active = active;

    /// <summary>For the panel's animation: lets the coins burst out and fly to the balance.</summary>
    public void PlayExplosionAnimation() => Run(Explode());

    /// <summary>For the panel's animation: tells that it has ended.</summary>
    public void OnPanelAnimationDone() => OnPointAnimationDone();

    /// <summary>For the panel's animation: plays the sound of a number that rolls past.</summary>
    public void PlayTickSound() => SoundEffects.Play(sounds => sounds.tick);

    /// <summary>For the panel's animation: plays the sound of the multiplier.</summary>
    public void PlayApplyMultiplierSound() => SoundEffects.Play(sounds => sounds.applyMultiplier);

    /// <summary>Shows the balance as it was fetched last.</summary>
    public void GetCurrentPoints()
    {
        if (_waitingForAnimations) return;
        log.Log($"GetCurrentPoints() => Setting the number points to {Rewards?.TovraPoints ?? 0}");
        Balance.Tell(Rewards);
    }

    /// <summary>Shows another balance until the next one is fetched.</summary>
    public void OverridePoints(int newPointsValue)
    {
        Rewards?.TovraPoints = newPointsValue;
        GetCurrentPoints();
    }

    /// <summary>For games that cost points, for a button or an animation: the balance counts down by the cost of a game.</summary>
    public void ToggleToDeduct()
    {
        Log.Info($"PointsAnimation: ToggleToDeduct() - Points per game: {_pointsPerGame}");
        _points = Balance.HoldBack(-_pointsPerGame);
        OverridePoints((Rewards?.TovraPoints ?? 0) - _pointsPerGame);
        Run(ShowPoints());
        Run(Deduct());
    }

    /// <summary>Lets the balance leave as soon as there is nothing more to show.</summary>
    public void HidePoints()
    {
        Log.Info("PointsAnimation: HidePoints()");
        if (OffScreen && TotalPointsUI.Active) Run(HideWhenDone());
    }

    protected override void Started()
    {
        _balance = new(NumPoints, CashOutProgress, canCashOutAnim);
        _balance.Forget();
        PlatformGameManager.OnGameStart += HidePoints;
        PlatformGameManager.OnGamePlaying += HidePoints;
        PlatformGameManager.OnGameLeave += HidePoints;
        UserDataManager.OnLevelComplete += OnLevelComplete;
        UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;
        Auth.IdentityChanged += OnUserIdentityChanged;
        RewardAnimation.AnimationFinished += RewardAnimationFinished;
        PartyPower.OnPartyPowerAnimationDone += PartyPowerAnimationDone;
        Scenes.Loaded += OnSceneLoaded;
        OnUserRewardConfigUpdated(Rewards);
        SetUpUIForUser(!OffScreen);
    }

    // Late, so that nobody sees points before they are held back.
    protected override void LateStep() => _balance.Follow();

    protected override void Disabled()
    {
        _waitingForAnimations = false;
        _points?.Arrive(0);
    }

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

    // A level has earned something: party power comes first, then the panel, and the coins that burst out of it let the balance count.

    async void OnLevelComplete(LevelCompletedResult? result)
    {
        if (!App.Running || IsShuttingDown || result is null) return;
        var points = Balance.HoldBack(result.PointsAwarded);
        if (IsBusyPlayingAnimation)
        {
            Log.Warning("PointsAnimation: OnLevelComplete => animation is currently playing, waiting");
            await WaitWhileBusy(App.Exit);
            // Somebody else may play by now.
            if (IsShuttingDown || !result.RewardConfig.IsForCurrentUser()) return;
        }
        Log.Info("PointsAnimation OnLevelComplete");
        PreviousUserRewardConfig = CurrentUserRewardConfig?.IsLimitedAccount == result.RewardConfig.IsLimitedAccount ? CurrentUserRewardConfig : null;
        (CurrentLevelCompletedResult, CurrentUserRewardConfig, _points) = (result, result.RewardConfig, points);
        SetUpAnimation(result);
        if (!SceneChecker.IsInGameScene) Run(HideWhenDone());
    }

    // Several callers may wait at once, and the first to go on makes the others wait again.
    async Task WaitWhileBusy(CancellationToken token)
    {
        while (IsBusyPlayingAnimation && !token.IsCancellationRequested)
            await Wait.While(() => IsBusyPlayingAnimation && !token.IsCancellationRequested).AsTaskAsync();
    }

    void SetUpAnimation(LevelCompletedResult result)
    {
        try
        {
            Log.Info("PointsAnimation: SetUpAnimation()");
            LogBalances(result);
            if (result.PointsAwarded == 0) return;
            ShowEarned(new(result));
            log.Log($"Earned {result.StreakPointsAwarded} streak points");
            _waitingForAnimations = true;
            PartyPower.Instance.AnimatePartyPower(result);
        }
        catch (Exception e)
        {
            log.LogError($"SetupAnimation() => [Failed] - Reason: {e}");
            _waitingForAnimations = false;
            _points?.Arrive(0);
        }
    }

    void LogBalances(LevelCompletedResult result)
    {
        var (balance, streak, earned) = (result.RewardConfig.TovraPoints, result.RewardConfig.StreakConfig.Points, result.StreakPointsAwarded);
        log.Log($"Old balance: [{balance - result.PointsAwarded:n0}], New balance: [{balance:n0}]");
        log.Log(PreviousUserRewardConfig is { StreakConfig: var before } && earned >= 1
            ? $"Old streak balance: [{before.Points:n0}], New balance: [{streak:n0}], Earned: [{earned:n0}]"
            : $"New streak balance: [{streak:n0}]");
    }

    void ShowEarned(EarnedPoints earned)
    {
        PostMultiplierPointsEarned.Text = Formatting.FormatTovraPoints(earned.Points);
        PreMultiplierPointsEarned.Text = Formatting.FormatTovraPoints(earned.BasePoints);
        MultiplierText.Text = $"{earned.Multiplier}x";
        foreach (var slot in PointsEarned_Slots?.Children ?? [])
            slot.Get<Label>()?.Text = Formatting.FormatTovraPoints(slot.Name == "Text - Points Earned" ? earned.BasePoints : earned.Decoy());
        log.LogLong($"Earned {earned.BasePoints:N0} points with {earned.Multiplier}x for a total of {earned.Points:N0} points");
    }

    void PartyPowerAnimationDone() => Run(ShowPoints());

    IEnumerator<Wait> ShowPoints()
    {
        Log.Info("PointsAnimation: ShowPoints()");
        TotalPointsUI.Active = _waitingForAnimations = true;
        if (OffScreen)
        {
            TotalPointsAnim.Set("Slide", true);
            yield return new WaitForSecondsUnscaled(SlideSeconds);
        }
        log.Log("PlayPanelAnimation()");
        ownAnimator.Fire($"Points Animation - Appear [{(CurrentLevelCompletedResult is { } result && new EarnedPoints(result).AreMultiplied ? "Multiplier" : "Default")}]");
        SoundEffects.Instance?.PlayLimitSound(SoundEffects.Instance.gameRewardPanelAppear);
    }

    IEnumerator<Wait> Explode()
    {
        log.Log("PlayExplosionAnimation()");
        if (Tier?.Explosion?.Spawn(ParticleSpawnPoint) is not { } explosion)
        {
            log.Log("PlayExplosionAnimation() -- null, skipping explosion");
            Run(CountUp());
            RewardAnimationFinished();
            yield break;
        }
        var streak = CurrentUserRewardConfig?.StreakConfig;
        explosion.Setup(CurrentLevelCompletedResult?.StreakPointsAwarded ?? 0, streak is { IsEmpty: false } ? (float)streak.CurrentLevel.RewardPercentage : 0);
        AnimationTime = explosion.IncrementSpeed;
        SoundEffects.Instance?.PlaySound(explosion.ExplosionSound);
        yield return Wait.For(explosion.WaitUntilTovraPointsStartImpactingCor());

        if (explosion.IncrementSound is { } counting) SoundEffects.Instance?.PlaySound(counting);
        Run(CountUp());
        if (Tier?.Confetti is not { } confetti) yield break;
        confetti.Spawn(Canvas);
        SoundEffects.Instance?.PlayLimitSound(SoundEffects.Instance.confettiExplosion);
    }

    IEnumerator<Wait> CountUp()
    {
        if (_points is not { HasArrived: false } points) yield break;
        Log.Info($"PointsAnimation: New balance is {Rewards?.TovraPoints} (Earned {points.Points} total points)");
        Tier?.Text?.Spawn(TextUI);
        PointEffectsAnim?.Set("Shine", true);
        points.Arrive(AnimationTime);
        while (points.IsArriving) yield return Wait.NextFrame;

        _balance.ShowReady(instantly: false);
        PointEffectsAnim?.Set("Shine", false);
        yield return new WaitForSecondsUnscaled(StaySeconds);
        if (PlatformGameManager.Instance?.GameStatus == PlatformGameState.Playing) HidePoints();
    }

    void RewardAnimationFinished()
    {
        _waitingForAnimations = false;
        if (!SceneChecker.IsInGameScene) HidePoints();
    }

    IEnumerator<Wait> HideWhenDone()
    {
        Log.Info("PointsAnimation: hide points scheduled");
        do
        {
            while (IsShowing) yield return Wait.NextFrame;
            if (!Auth.User.IsLimitedAccount || !_balance.IsReady) break;
            Log.Info("PointsAnimation: waiting to hide points because cash out is available on a limited account");
            yield return new WaitForSecondsUnscaled(extraDelayIfCanCashOutOnLimitedAccount);
        }
        while (IsShowing);   // the next result may have come meanwhile
        Log.Info("PointsAnimation: hiding points");
        TotalPointsAnim.Set("Slide", false);
    }

    IEnumerator<Wait> Deduct()
    {
        _points!.Arrive(DeductSeconds);
        while (PointsChanging) yield return Wait.NextFrame;
        Log.Info("PointsAnimation: Deduct is complete.");
        _balance.ShowReady(instantly: false);
        yield return new WaitForSecondsUnscaled(0.5f);
        OnPointsDeducted();
    }

    // The balance while no level has just earned something.

    async void SetUpUIForUser(bool skipFancyCashOutReadyAnimation)
    {
        Log.Info("PointsAnimation: SetupUI()");
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        if (_waitingForAnimations) Log.Info("PointsAnimation: SetupUI => animation is currently playing, waiting");
        await WaitWhileBusy(token);
        if (token.IsCancellationRequested) return;
        if (Balance.Shown is null) _balance.Forget();
        await UserDataManager.Instance.GetUserRewardConfigCached(CachedSeconds);
        if (token.IsCancellationRequested || _waitingForAnimations) return;
        GetCurrentPoints();
        PointsEarned?.Text = _pointsPerGame.ToString();
        _balance.ShowReady(skipFancyCashOutReadyAnimation);
    }

    void OnUserRewardConfigUpdated(UserRewardConfig? urc)
    {
        if (IsShuttingDown) return;
        CurrentUserRewardConfig ??= urc;
        PreviousUserRewardConfig ??= urc;
    }

    async void OnUserIdentityChanged(Auth.IProxyUser user)
    {
        if (!_balance.IsSetUp) return;
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        await WaitWhileBusy(token);
        if (token.IsCancellationRequested) return;
        CurrentUserRewardConfig = PreviousUserRewardConfig = null;
        SetUpUIForUser(true);
    }

    void OnSceneLoaded(Scene scene, SceneMode mode)
    {
        if (SceneChecker.GameScenes.Contains(scene.Name)) SetUpUIForUser(!OffScreen);
    }

    /// <summary>A level of celebration: the coins, a word of praise and confetti.</summary>
    public sealed record RewardTier(Template<RewardAnimation>? Explosion, Template? Text = null, Template? Confetti = null);
}
