namespace Velkard;

/// <summary>Runs the game: leads from stage to stage, throws a knife when the player says so, and ends the run.</summary>
public sealed class GamePlayManager : Component
{
    /// <summary>How many stages lead from one boss to the next.</summary>
    public const int StagesToBoss = 5;

    const float Pause = 0.3f, IntroTime = 2, OfferStep = 0.01f, OfferStepTime = 0.1f;

    // How long something has to lie over the game before a press of Space can't be one that comes late for a knife.
    const double Late = 0.6;

    double playedAt;

    static GamePlayManager() => App.OnReset(() => instance = null);

    /// <summary>The manager of the scene.</summary>
    public static GamePlayManager? instance { get => field.Alive(); private set; }

    /// <summary>The targets of the stages between the bosses, by stage; at least 49.</summary>
    public required IReadOnlyList<Template<Circle>> circleTemplates { get; init; }

    /// <summary>What the targets between the bosses can look like.</summary>
    public required IReadOnlyList<Foods> foods { get; init; }

    /// <summary>The bosses, in an order that every scene draws anew.</summary>
    public required Bosses[] BossTemplates { get; init; }

    /// <summary>Where the target is.</summary>
    public required SceneObject circleSpawnPoint { get; init; }

    /// <summary>Where the next knife waits; it is a child of this object until it sticks or is gone.</summary>
    public required SceneObject KnifeSpawnPoint { get; init; }

    /// <summary>The knife for players who have chosen none.</summary>
    public required Template<Knife> knifeTemplate { get; init; }

    /// <summary>The height of a knife as a part of the picture's height.</summary>
    public float knifeHeightByScreen { get; init; } = 0.1f;

    /// <summary>The apple on the rim of targets.</summary>
    public required Template<Apple> AppleTemplate { get; init; }

    /// <summary>Shows the score.</summary>
    public required Label lblScore { get; init; }

    /// <summary>Shows the stage.</summary>
    public required Label lblStage { get; init; }

    /// <summary>The icons of the stages up to the next boss.</summary>
    public required IReadOnlyList<Image> stageIcons { get; init; }

    /// <summary>The colour of the icon of a stage that was reached.</summary>
    public Color stageIconActiveColor { get; init; } = Color.White;

    /// <summary>The colour of the icon of a stage that is still ahead.</summary>
    public Color stageIconNormalColor { get; init; } = Color.Black;

    /// <summary>What announces a boss.</summary>
    public required SceneObject bossFightStart { get; init; }

    /// <summary>The sounds that announce a boss; the last of several is never drawn.</summary>
    public IReadOnlyList<SoundClip> bossFightStartSounds { get; init; } = [];

    /// <summary>The offer to go on after the first failure.</summary>
    public required SceneObject adsShowView { get; init; }

    /// <summary>Shows how long the offer to go on still stands.</summary>
    public required Image adTimerImage { get; init; }

    /// <summary>The popup after a beaten boss.</summary>
    public required ResultView continueView { get; init; }

    /// <summary>The popup at the end of a run.</summary>
    public required ResultView gameOverView { get; init; }

    /// <summary>For developers: begins every run at <see cref="cLevel"/>.</summary>
    public bool isDebug { get; init; }

    /// <summary>The stage at which a run for developers begins.</summary>
    public int cLevel { get; init; } = 1;

    /// <summary>The target on screen.</summary>
    public Circle? currentCircle { get => field.Alive(); private set; }

    /// <summary>Whether the target on screen has got all its knives, so that the next stage is on its way.</summary>
    public bool IsCleared => currentCircle is { IsCleared: true };

    /// <inheritdoc cref="TargetSupply.BossName"/>
    public string currentBossName => Targets.BossName;

    /// <inheritdoc cref="TargetSupply.Announced"/>
    public Bosses? announcedBoss => Targets.Announced;

    /// <inheritdoc cref="KnifeSupply.Current"/>
    public Knife? currentKnife => Knives.Current;

    /// <inheritdoc cref="KnifeSupply.Given"/>
    public int totalSpawnKnife => Knives.Given;

    /// <inheritdoc cref="KnifeSupply.Scale"/>
    public float knifeScale => Knives.Scale;

    /// <summary>Whether the player has gone on after a failure in this run, which is possible only once.</summary>
    public bool usedExtraLife { get; private set; }

    /// <summary>The countdown of the latest offer to go on after a failure.</summary>
    public Routine? currentShowingAdsPopup { get; private set; }

    protected override int StartOrder => 100; // The shop chooses the knife in play before the first target needs it.

    static PlatformGameManager Bridge => PlatformGameManager.Instance!;

    // Without what lies over the game, which may have come over a popup: that still waits for its answer.
    PlatformGameState OwnState =>
        continueView.IsShown ? PlatformGameState.PrePlay : gameOverView.IsShown ? PlatformGameState.Lose : PlatformGameState.Playing;

    TargetSupply Targets => field ??= new(circleSpawnPoint, circleTemplates, foods, BossTemplates);

    KnifeSupply Knives => field ??= new(this, KnifeSpawnPoint, knifeTemplate, knifeHeightByScreen);

    /// <summary>Begins a run at the stage that was reached.</summary>
    public void StartGame()
    {
        GameManager.score = 0;
        GameManager.Stage = GameManager.StoredStage;
        Log.Info($"StartGame: {GameManager.Stage}");
        usedExtraLife = GameManager.isGameOver = false;
        if (isDebug) GameManager.Stage = cLevel;
        SetupGame();
        Bridge.GameStart();
    }

    /// <summary>Begins the current stage: a new target and its knives.</summary>
    public void SetupGame()
    {
        SpawnCircle();
        Knives.Begin(currentCircle!.totalKnife);
        Bridge.GameLoaded();
        if (!TargetSupply.IsBoss(GameManager.Stage)) Bridge.AllowInterruption(); // A boss comes right after his announcement.
        Bridge.GamePlaying();
    }

    /// <summary>Brings in the target of the current stage.</summary>
    public void SpawnCircle() => currentCircle = Targets.Bring(GameManager.Stage);

    /// <summary>Leaves the cleared stage: to the next one, to a boss, or to the popup that follows a boss.</summary>
    public void NextLevel()
    {
        Log.Info("Next Level");
        currentCircle?.DestroyMeAndAllKnives();
        currentCircle = null;
        if (CountStage())
        {
            Run(OnBossFightEnd());
            Bridge.GameWin();
        }
        else if (TargetSupply.IsBoss(GameManager.Stage)) Run(OnBossFightStart());
        else After(Pause, SetupGame);
    }

    /// <summary>Announces a boss, then begins its stage.</summary>
    public IEnumerator<Wait> OnBossFightStart()
    {
        Targets.Announce(GameManager.Stage);
        bossFightStart.Active = true;
        if (bossFightStartSounds.Count > 0)
            SoundManager.instance?.PlaySingle(bossFightStartSounds[Chance.Int(0, Math.Max(bossFightStartSounds.Count - 1, 1))], 1);
        yield return Wait.Seconds(IntroTime);
        bossFightStart.Active = false;
        SetupGame();
    }

    /// <summary>Ends the stage of a boss.</summary>
    public IEnumerator<Wait> OnBossFightEnd()
    {
        ShowContinuePopup();
        yield return Wait.NextFrame;
    }

    /// <summary>Draws a new order for the bosses.</summary>
    public static void Shuffle(Bosses[] bosses)
    {
        Log.Info("Shuffle");
        for (var i = 0; i < bosses.Length; i++)
        {
            var other = Chance.Int(i, bosses.Length);
            (bosses[i], bosses[other]) = (bosses[other], bosses[i]);
            Log.Info($"{i}: {bosses[i].Bossname}");
        }
    }

    /// <inheritdoc cref="KnifeSupply.Generate"/>
    public IEnumerator<Wait> GenerateKnife() => Knives.Generate();

    /// <summary>Shows the popup after a beaten boss; the game waits for the player to go on.</summary>
    public void ShowContinuePopup()
    {
        Bridge.GameStatus = PlatformGameState.PrePlay;
        currentCircle?.ToggleShow(false);
        AdMediator.Instance.ShowBanner();
        continueView.Show(GameManager.Stage - 1);
    }

    /// <summary>Goes on after the ad between two plays.</summary>
    public void PostAd()
    {
        switch (Bridge.GameStatus)
        {
            // A game that only stands still for what lies over it has no popup of its own.
            case PlatformGameState.Lose or PlatformGameState.Win or PlatformGameState.Pause when OwnState != PlatformGameState.Playing:
                Log.Info("PlatformGameState.Win/Lose");
                Scenes.Load(Object.Scene!.Name);
                break;
            case PlatformGameState.PrePlay:
                Log.Info("PlatformGameState.PrePlay");
                continueView.Hide();
                SetupGame();
                break;
            default:
                Log.Info($"PlatformGameState.None:{Bridge.GameStatus}");
                break;
        }
    }

    /// <summary>Called when a knife has hit a knife: offers the player to go on, or ends the run if that offer was taken before.</summary>
    public void GameOver()
    {
        GameManager.isGameOver = true;
        Log.Info($"GamePlayMan GameOver. usedExtraLife: {usedExtraLife}");
        if (usedExtraLife) ShowGameOverPopup();
        else currentShowingAdsPopup = Run(ShowAdPopup());
        AdMediator.Instance.ShowBanner();
    }

    /// <summary>Offers the player to go on after a failure, for some seconds.</summary>
    public IEnumerator<Wait> ShowAdPopup()
    {
        adsShowView.Active = true;
        currentCircle?.ToggleShow(false);
        SoundManager.instance?.PlayTimerSound();
        try
        {
            for (var fill = 1f; fill > 0; fill -= OfferStep)
            {
                adTimerImage.FillTo(fill - OfferStep, OfferStepTime, from: fill).Play();
                yield return Wait.Seconds(OfferStepTime);
            }
        }
        finally
        {
            // However the offer ends, also with its scene: the sound would go on in the next one.
            SoundManager.instance?.StopTimerSound();
        }
        CancleAdsShow();
    }

    /// <summary>Called when the player takes the offer to go on: gives back the lost knife.</summary>
    public void ExtraLifeUse()
    {
        Log.Info("GamePlayManager: ExtraLifeUse()");
        CloseOffer();
        AdMediator.Instance.DismissBanner();
        usedExtraLife = true;
        currentCircle?.ToggleShow(true);
        GameManager.isGameOver = false;
        Knives.GiveBack();
    }

    /// <summary>Called when the player declines the offer to go on, or its time is up.</summary>
    public void CancleAdsShow()
    {
        CloseOffer();
        currentCircle?.ToggleShow(false);
        ShowGameOverPopup();
    }

    /// <summary>Ends the run; the next one begins at the first stage.</summary>
    public void ShowGameOverPopup()
    {
        Bridge.GameStatus = PlatformGameState.Lose;
        GameManager.StoredStage = 1;
        currentCircle?.ToggleShow(false);
        gameOverView.Show(GameManager.Stage);
    }

    /// <summary>Writes score and stage on their labels, and colours the icons of the stages.</summary>
    public void UpdateLable()
    {
        lblScore.Text = $"Score: {GameManager.score}";
        lblStage.Text = $"Level: {GameManager.Stage}";
        var reached = GameManager.Stage % StagesToBoss;
        for (var i = 0; i < stageIcons.Count - (reached == 0 ? 1 : 0); i++)
        {
            stageIcons[i].Active = true;
            if (reached != 0) stageIcons[i].Color = i < reached ? stageIconActiveColor : stageIconNormalColor;
        }
    }

    /// <summary>Opens the knife shop.</summary>
    public void OpenShop() => Click(() => KnifeShop.intance?.ShowShop());

    /// <summary>Begins a new run.</summary>
    public void RestartGame() => Click(() => Scenes.LoadAsync(Object.Scene!.Name));

    /// <summary>Leaves the game.</summary>
    public void BackToHome() => Click(() => GameHandler.Instance?.BackToDashboard());

    /// <summary>Plays a click, for a button that shares; this game has nothing to share.</summary>
    public void ShareClick() => SoundManager.instance?.PlaybtnSfx();

    /// <inheritdoc cref="ShareClick"/>
    public void FBClick() => ShareClick();

    /// <summary>Opens the settings.</summary>
    public void SettingClick() => Click(() => SettingUI.intance?.ShowUI());

    protected override void Created() => instance ??= this;

    protected override void Enabled()
    {
        PlatformGameManager.OnGamePlaying += GamePlaying;
        PlatformGameManager.OnGamePause += GamePause;
        PlayHandler.PostAdWatch += PostAd;
        GameHandler.OnReturn += Leave;
    }

    protected override void Disabled()
    {
        PlatformGameManager.OnGamePlaying -= GamePlaying;
        PlatformGameManager.OnGamePause -= GamePause;
        PlayHandler.PostAdWatch -= PostAd;
        GameHandler.OnReturn -= Leave;
        Focus.TakesSpace = true;
        GameManager.HighScore = Math.Max(GameManager.HighScore, GameManager.score); // Whoever leaves amid a run sees no popup that would do it.
    }

    protected override void Started()
    {
        Shuffle(BossTemplates);
        StartGame();
    }

    protected override void Step()
    {
        // What lies over the game takes a press for itself, and Space as soon as the player has seen it.
        var isCovered = Canvas.At(Camera.Main!.ToScreen(KnifeSpawnPoint.Position)) is not null;
        if (!isCovered) playedAt = Time.RealNow;
        Focus.TakesSpace = Time.RealNow - playedAt > Late;
        var isThrow = Input.PointerPressed && !Input.InterfacePressed || Input.Pressed(Key.Space) && !isCovered;
        if (isThrow && currentKnife is { isFire: false } && Time.Scale > 0 && Bridge.GameStatus == PlatformGameState.Playing) Knives.Throw();
    }

    static void Click(Action then)
    {
        SoundManager.instance?.PlaybtnSfx();
        then();
    }

    /// <summary>Counts the cleared stage, and answers whether it was that of a boss.</summary>
    static bool CountStage()
    {
        if (!TargetSupply.IsBoss(GameManager.Stage++)) return false;
        Preferences.SetInt("NumWins", Preferences.GetInt("NumWins") + 1);
        Preferences.Save();
        return true;
    }

    void CloseOffer()
    {
        currentShowingAdsPopup?.Stop();
        SoundManager.instance?.PlaybtnSfx();
        adsShowView.Active = false;
    }

    // The target turns on behind the clouds, but no stage, popup or pause comes any more.
    void Leave()
    {
        if (IsCleared) CountStage();
        Time.Scale = 1;
        DestroyNow();
    }

    void GamePlaying()
    {
        Log.Info("PlayGameController: GamePlaying()");
        Time.Scale = 1;
        if (Bridge.GameStatus != OwnState) Bridge.GameStatus = OwnState;
    }

    void GamePause()
    {
        Log.Info("PlayGameController: GamePause()");
        if (Bridge.GameStatus == PlatformGameState.Pause) return;
        Bridge.GameStatus = PlatformGameState.Pause;
        Time.Scale = 0;
    }
}
