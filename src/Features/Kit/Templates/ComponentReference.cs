namespace TovraSDK;

/// <summary>Names a template that is registered with the assets and has a component at its top.</summary>
public sealed record ComponentReference<T>(string RuntimeKey) where T : Component
{
    /// <summary>Whether there is such a template.</summary>
    public bool RuntimeKeyIsValid() => Assets.TryGet<Template>(RuntimeKey) is not null;
}
