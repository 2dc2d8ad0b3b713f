namespace Velkard;

// How the game goes from stage to stage.
public sealed partial class GamePlayManager
{
    const int LastPlannedStage = 50, FirstRandomTarget = 11, MoreKnivesLater = 2;
    const float FirstScale = 0.2f, GrowTime = 0.3f, Pause = 0.3f, IntroTime = 2;

    /// <summary>The name of the boss that is on screen or was last, as "Boss : Name".</summary>
    public string currentBossName { get; private set; } = "";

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
        KnifeCounter.intance?.setUpCounter(currentCircle!.totalKnife);
        totalSpawnKnife = 0;
        BringKnife();
        Bridge.GameLoaded();
        Bridge.GamePlaying();
    }

    /// <summary>Brings in the target of the current stage.</summary>
    public void SpawnCircle()
    {
        var stage = GameManager.Stage;
        var (template, food) = stage % StagesToBoss == 0 ? (BossOf(stage), null) : (TargetOf(stage), foods[Chance.Int(0, foods.Count)]);
        currentCircle = template.Spawn(circleSpawnPoint, at: circleSpawnPoint.Position, set: circle =>
        {
            circle.circleScale = MathF.Min(1, GameManager.ScreenWidth / 2 / circle.Get<SpriteRenderer>()!.Sprite!.Size.X);
            if (food is not null) circle.InitCircle(food.FoodSprite, food.FoodParticles);
            if (stage > LastPlannedStage) circle.totalKnife += MoreKnivesLater;
        });
        currentCircle!.Object.ScaleTo(currentCircle.circleScale, GrowTime, Ease.OutBounce, from: FirstScale).Play();
    }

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
        else if (GameManager.Stage % StagesToBoss != 0) After(Pause, SetupGame);
        else Run(OnBossFightStart());
    }

    /// <summary>Announces a boss, then begins its stage.</summary>
    public IEnumerator<Wait> OnBossFightStart()
    {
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

    /// <summary>Counts the cleared stage, and answers whether it was that of a boss.</summary>
    static bool CountStage()
    {
        if (GameManager.Stage++ % StagesToBoss != 0) return false;
        Preferences.SetInt("NumWins", Preferences.GetInt("NumWins") + 1);
        Preferences.Save();
        return true;
    }

    Template<Circle> TargetOf(int stage) =>
        circleTemplates[stage <= LastPlannedStage ? stage - 1 : Chance.Int(FirstRandomTarget, circleTemplates.Count - 1)];

    Template<Circle> BossOf(int stage)
    {
        var turn = stage / StagesToBoss - 1;
        var boss = BossTemplates[turn < BossTemplates.Length ? turn : Chance.Int(0, BossTemplates.Length)];
        currentBossName = $"Boss : {boss.Bossname}";
        UpdateLable();
        return boss.BossTemplate;
    }
}
