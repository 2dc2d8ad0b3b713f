namespace TovraSDK;

/// <summary>Lets an event destroy objects.</summary>
public sealed class DestroyTrigger : Component
{
    public IReadOnlyList<SceneObject?> targets { get; init; } = [];

    /// <summary>Whether its own object goes, too.</summary>
    public bool targetSelf { get; init; } = true;

    /// <summary>Destroys the objects at the end of the frame.</summary>
    public void TriggerDestruction()
    {
        foreach (var target in targets) target.SafeDestroy();
        if (targetSelf) Object.SafeDestroy();
    }
}
