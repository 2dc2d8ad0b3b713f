namespace TovraSDK;

/// <summary>Lets the game stand still while its object is shown.</summary>
public sealed class PauseWhileOpen : Component
{
    protected override void Enabled() => PlatformGameManager.Hold(this);

    protected override void Disabled() => PlatformGameManager.Release(this);
}
