namespace Pelmora.Game;

/// <summary>Lets the game stand still while the settings are open over it.</summary>
sealed class PauseForSettings : Component
{
    bool paused;

    protected override void Step()
    {
        var open = SettingUI.intance is { bg.Active: true };
        if (open == paused || PlatformGameManager.Instance is not { } game) return;
        if (open && game.GameStatus == PlatformGameState.Playing) game.GamePause();
        else if (!open && game.GameStatus == PlatformGameState.Pause) game.GamePlaying();
        paused = open;
    }
}
