namespace Velkard;

/// <summary>Lets the game stand still while its object is shown.</summary>
public sealed class PauseWhileOpen : Component
{
    /// <inheritdoc/>
    protected override void Enabled() => PlatformGameManager.Hold(this);

    /// <inheritdoc/>
    protected override void Disabled() => PlatformGameManager.Release(this);
}
