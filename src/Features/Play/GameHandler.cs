namespace TovraSDK;

/// <summary>
/// The reward layer in the game scene: counts the plays of a visit, and decides whether the player goes on or back to the dashboard.
/// </summary>
public sealed class GameHandler : SingleInstance<GameHandler>
{
    const string PlaysKey = "PlaySession", WinsKey = "NumWins";
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<GameHandler>();

    bool isReturning;

    static GameHandler() => App.OnReset(() => OnReturn = delegate { });

    /// <summary>Raised when the way back to the dashboard has begun; from then on the game has nothing more to do.</summary>
    public static event Action OnReturn = delegate { };

    /// <summary>The button to give up that is seen where <see cref="EnvironmentHelper.IsAndroid"/> holds.</summary>
    public SceneObject? ForfeitButtonAd { get; init; }

    /// <summary>The button to give up that is seen where <see cref="EnvironmentHelper.IsIos"/> holds.</summary>
    public SceneObject? ForfeitButtonFree { get; init; }

    /// <summary>Loads the scene that leads back to the dashboard.</summary>
    public required SceneLoader LoadingScreen { get; init; }

    /// <summary>Shows the ad between two plays.</summary>
    public required PlayHandler playHandler { get; init; }

    /// <summary>Whether the player can still earn something in this period.</summary>
    public bool CanPlayAgain()
    {
        Log.Info("GameHandler: CanPlayAgain()");
        return UserDataManager.Instance.UserRewardConfig is not { IsWaitingForNextPeriod: true };
    }

    /// <inheritdoc cref="CanPlayAgain"/>
    public bool HasPlays() => CanPlayAgain();

    /// <summary>Plays the level again if the player can still earn something.</summary>
    public void ReplayLevel()
    {
        Log.Info("GameHandler.ReplayLevel()");
        if (CanPlayAgain()) RestartGame();
    }

    /// <summary>Loads the game anew.</summary>
    public void RestartGame() => Scenes.Load("game");

    /// <summary>Leaves the game for the dashboard, once.</summary>
    public void BackToDashboard()
    {
        if (isReturning)
        {
            Log.Warning("GameHandler: BackToDashboard() - Already returning to dashboard");
            return;
        }
        log.Log("BackToDashboard() - OnLeaveGame()");
        if (SceneChecker.IsLoading) return;

        PlatformGameManager.Instance?.GameLeave();
        TellPlays(Preferences.GetInt(PlaysKey));
        Store(PlaysKey, 0);
        Log.Info($"Loading scene: {LoadingScreen.SceneName}");
        isReturning = true;
        LoadingScreen.LoadSceneAsync();
        OnReturn();
    }

    /// <summary>Begins the next play; the messages that wait for the player come first.</summary>
    public void CheckForPopups() => NotificationCenterPopups.ShowThen(PrePlay);

    /// <summary>Shows the ad before the next play.</summary>
    public void PrePlay()
    {
        Log.Info("GameHandler: PrePlay()");
        playHandler.ShowAd();
    }

    protected override void Started()
    {
        Log.Info("GameHandler: GetPlatform()");
        Log.Info("GameHandler: SetupUI()");
        ForfeitButtonAd?.Active = EnvironmentHelper.IsAndroid;
        ForfeitButtonFree?.Active = EnvironmentHelper.IsIos;
    }

    protected override void Enabled()
    {
        PlatformGameManager.OnGameContinue += KeepPlaying;
        PlatformGameManager.OnGameComplete += LevelComplete;
        PlatformGameManager.OnGameWin += GameWin;
        PlatformGameManager.OnGameLose += GamePlayed;
    }

    protected override void Disabled()
    {
        PlatformGameManager.OnGameContinue -= KeepPlaying;
        PlatformGameManager.OnGameComplete -= LevelComplete;
        PlatformGameManager.OnGameWin -= GameWin;
        PlatformGameManager.OnGameLose -= GamePlayed;
    }

    void KeepPlaying()
    {
        log.Log("KeepPlaying - OnLeaveGame()");
        PlatformGameManager.Instance?.GameLeave();
        if (CanPlayAgain())
        {
            log.Log("User can keep playing!");
            PlatformGameManager.Instance?.GameStopMusic();
            CheckForPopups();
        }
        else
        {
            log.Log("User has maxed out... Can't keep playing.");
            log.LogEvent("max_loyalty_points", new AnalyticsParameter("generic_string_param", 1));
            BackToDashboard();
        }
        SoundEffects.Play(sounds => sounds.playButton);
    }

    void GameWin()
    {
        Log.Info("GameHandler GameWin!");
        GamePlayed();
        RateHandler.PossiblyPromptForRating(RateHandler.RateContext.GameWin);
    }

    void GamePlayed()
    {
        Store(PlaysKey, Preferences.GetInt(PlaysKey) + 1);
        Log.Info($"GameHandler: Play session is {Preferences.GetInt(PlaysKey)} games.");
    }

    void LevelComplete()
    {
        log.Log("LevelComplete()");
        Log.Info($"GameHandler: LevelComplete() => {(GameConfig.HasLevels ? "Has" : "Doesn't Have")} Levels");
        if (GameConfig.HasLevels) DisplayLevelManager.currentLevel++;
        else Store(WinsKey, Preferences.GetInt(WinsKey) + 1);
        Log.Info($"GameHandler: currentLevel = {DisplayLevelManager.realLevel}");
    }

    static void TellPlays(int count)
    {
        Log.Info($"GameHandler: Play session was {count} games.");
        if (count > 0) log.LogEvent("leave_game", new AnalyticsParameter(Auth.User is { IsLimitedAccount: false } ? "play_session_signedin" : "play_session_signedout", count));
    }

    static void Store(string key, int value)
    {
        Preferences.SetInt(key, value);
        Preferences.Save();
    }
}
