namespace TovraSDK;

/// <summary>Carries the reward layer's own canvas and camera across all scenes.</summary>
public sealed class GameSdk : Singleton<GameSdk, DefaultFactory<GameSdk>>
{
    /// <summary>The children of the object that stay in the scene it comes from.</summary>
    public IReadOnlyList<SceneObject?> exceptions { get; init; } = [];

    /// <summary>Where other windows place their camera.</summary>
    public Camera? Camera { get; set; }

    /// <summary>Whether a component belongs to the reward layer's own objects.</summary>
    public bool IsOwner(Component component) => component.Object.IsUnder(Object);

    protected override void OnObjectCreated()
    {
        foreach (var child in exceptions) child.Alive()?.SetParent(null, keepWorld: true);
        base.OnObjectCreated();
    }
}
