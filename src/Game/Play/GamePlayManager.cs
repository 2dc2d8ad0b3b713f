namespace Velkard;

/// <summary>Runs the game: gives the player one knife after the other, leads from stage to stage, and ends the run.</summary>
public sealed partial class GamePlayManager : Component
{
    Routine? bringing;

    static GamePlayManager() => App.OnReset(() => instance = null);

    /// <summary>The manager of the scene.</summary>
    public static GamePlayManager? instance { get => field.Alive(); private set; }

    /// <summary>The target on screen.</summary>
    public Circle? currentCircle { get => field.Alive(); private set; }

    /// <summary>Whether the target on screen has got all its knives, so that the next stage is on its way.</summary>
    public bool IsCleared => currentCircle is { IsCleared: true };

    /// <summary>The knife that waits, or was thrown last.</summary>
    public Knife? currentKnife { get => field.Alive(); private set; }

    /// <summary>How many knives the player has got for the target on screen.</summary>
    public int totalSpawnKnife { get; private set; }

    /// <summary>Whether the player has gone on after a failure in this run, which is possible only once.</summary>
    public bool usedExtraLife { get; private set; }

    /// <summary>The scale that gives a knife its height in the picture.</summary>
    public float knifeScale => GameManager.ScreenHeight * knifeHeightByScreen / KnifeInPlay.Sample.GetInChildren<SpriteRenderer>()!.Sprite!.Size.Y;

    /// <inheritdoc/>
    protected override int StartOrder => 100; // The shop chooses the knife in play before the first target needs it.

    Template<Knife> KnifeInPlay => GameManager.selectedKnifeTemplate ?? knifeTemplate;

    static PlatformGameManager Bridge => PlatformGameManager.Instance!;

    // Without what lies over the game, which may have come over a popup: that still waits for its answer.
    PlatformGameState OwnState =>
        continueView.IsShown ? PlatformGameState.PrePlay : gameOverView.IsShown ? PlatformGameState.Lose : PlatformGameState.Playing;

    /// <inheritdoc/>
    protected override void Created() => instance ??= this;

    /// <inheritdoc/>
    protected override void Enabled()
    {
        PlatformGameManager.OnGamePlaying += GamePlaying;
        PlatformGameManager.OnGamePause += GamePause;
        PlayHandler.PostAdWatch += PostAd;
        GameHandler.OnReturn += Leave;
        Focus.TakesSpace = false;
    }

    /// <inheritdoc/>
    protected override void Disabled()
    {
        PlatformGameManager.OnGamePlaying -= GamePlaying;
        PlatformGameManager.OnGamePause -= GamePause;
        PlayHandler.PostAdWatch -= PostAd;
        GameHandler.OnReturn -= Leave;
        Focus.TakesSpace = true;
    }

    /// <inheritdoc/>
    protected override void Started()
    {
        Shuffle(BossTemplates);
        StartGame();
    }

    /// <inheritdoc/>
    protected override void Step()
    {
        if (currentKnife is not { isFire: false } knife || Time.Scale <= 0 || !IsThrow(knife)) return;
        if (Bridge.GameStatus != PlatformGameState.Playing) return;
        KnifeCounter.intance?.setHitedKnife(totalSpawnKnife);
        knife.ThrowKnife();
        BringKnife();
    }

    // What lies over the game takes a press for itself, and keeps Space from a knife that the player can't see.
    static bool IsThrow(Knife knife) => Input.PointerPressed && !Input.InterfacePressed
        || Input.Pressed(Key.Space) && Canvas.At(Camera.Main!.ToScreen(knife.Object.Position)) is null;

    // One that still waits for the place of the last knife brings the next one.
    void BringKnife()
    {
        if (bringing is not { IsDone: false }) bringing = Run(GenerateKnife());
    }

    /// <summary>Waits until the last knife has left its place, then puts the next one there if the target still needs one.</summary>
    public IEnumerator<Wait> GenerateKnife()
    {
        yield return Wait.Until(() => KnifeSpawnPoint.Children.Count == 0);
        if (currentCircle is not { } circle || totalSpawnKnife >= circle.totalKnife || GameManager.isGameOver) yield break;
        totalSpawnKnife++;
        currentKnife = KnifeInPlay.Spawn(KnifeSpawnPoint, at: KnifeSpawnPoint.Position - new Vector2(0, Rise), set: knife =>
        {
            knife.Object.Name = $"Knife{totalSpawnKnife}";
            knife.Object.LocalScale = new(knifeScale);
        });
        currentKnife!.Object.MoveToY(0, RiseTime).Play();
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
