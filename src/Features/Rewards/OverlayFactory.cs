using TovraSDK.Constants;

namespace TovraSDK;

/// <summary>
/// Makes the services that show rewards. They live on one overlay above all scenes, so whoever is asked for first brings the others
/// along.
/// </summary>
public sealed class OverlayFactory<T> : ISingletonFactory<T> where T : Component
{
    public T? Create() =>
        Assets.Get<Template>(TemplatePaths.REWARDS_OVERLAY).Spawn(GameSdk.Instance.Object).GetInChildren<T>(inactiveToo: true);
}
