namespace TovraSDK;

/// <summary>How the game stands, as the reward layer sees it.</summary>
public enum PlatformGameState
{
    /// <summary>The game scene has just loaded.</summary>
    None,
    /// <summary>The next stage waits for the player to go on.</summary>
    PrePlay,
    /// <summary>Knives can be thrown.</summary>
    Playing,
    /// <summary>Something lies over the game.</summary>
    Pause,
    /// <summary>Never set by this game, which tells of wins by <see cref="PlatformGameManager.OnGameWin"/>.</summary>
    Win,
    /// <summary>The run is over.</summary>
    Lose,
}
