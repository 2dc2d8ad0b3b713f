namespace Velkard;

/// <summary>Lets the game stand still while its object is shown, if it was being played.</summary>
public sealed class PauseWhileOpen : Component
{
    /// <inheritdoc/>
    protected override void Enabled() => PlatformGameManager.Instance?.Hold(this);

    /// <inheritdoc/>
    protected override void Disabled() => PlatformGameManager.Instance?.Release(this);
}
