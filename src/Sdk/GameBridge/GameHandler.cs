namespace TovraSDK;

/// <summary>The reward layer in the game scene: counts the plays, and decides whether the player goes on or back to the dashboard.</summary>
public sealed class GameHandler : SingleInstance<GameHandler>
{
    const string PlaysKey = "PlaySession";

    /// <summary>Stands between two plays.</summary>
    public PlayHandler? playHandler { get; init; }

    /// <summary>Whether the player can still earn something.</summary>
    public bool CanPlayAgain()
    {
        Log.Info("GameHandler: CanPlayAgain()");
        return true;
    }

    /// <inheritdoc cref="CanPlayAgain"/>
    public bool HasPlays() => CanPlayAgain();

    /// <summary>Leaves the game for the dashboard.</summary>
    public void BackToDashboard() => Log.Info("GameHandler: BackToDashboard() - OnLeaveGame()");

    /// <inheritdoc/>
    protected override void Enabled()
    {
        PlatformGameManager.OnGameContinue += KeepPlaying;
        PlatformGameManager.OnGameWin += GameWin;
        PlatformGameManager.OnGameLose += GamePlayed;
    }

    /// <inheritdoc/>
    protected override void Disabled()
    {
        PlatformGameManager.OnGameContinue -= KeepPlaying;
        PlatformGameManager.OnGameWin -= GameWin;
        PlatformGameManager.OnGameLose -= GamePlayed;
    }

    void KeepPlaying()
    {
        Log.Info("GameHandler: KeepPlaying - OnLeaveGame()");
        PlatformGameManager.Instance?.GameLeave();
        if (CanPlayAgain())
        {
            Log.Info("GameHandler: User can keep playing!");
            PlatformGameManager.Instance?.GameStopMusic();
            playHandler?.ShowAd();
        }
        else BackToDashboard();
    }

    void GameWin()
    {
        Log.Info("<color=cyan>GameHandler</color> GameWin!");
        GamePlayed();
    }

    void GamePlayed()
    {
        Preferences.SetInt(PlaysKey, Preferences.GetInt(PlaysKey) + 1);
        Preferences.Save();
        Log.Info($"GameHandler: Play session is {Preferences.GetInt(PlaysKey)} games.");
    }
}
