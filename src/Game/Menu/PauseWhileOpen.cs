namespace Velkard;

/// <summary>Lets the game stand still while its object is shown, if it was being played.</summary>
public sealed class PauseWhileOpen : Component
{
    static PlatformGameManager? Bridge => PlatformGameManager.Instance;

    /// <inheritdoc/>
    protected override void Enabled()
    {
        if (Bridge is { GameStatus: PlatformGameState.Playing }) Bridge.GamePause();
    }

    /// <inheritdoc/>
    protected override void Disabled()
    {
        if (Bridge is { GameStatus: PlatformGameState.Pause }) Bridge.GamePlaying();
    }
}
