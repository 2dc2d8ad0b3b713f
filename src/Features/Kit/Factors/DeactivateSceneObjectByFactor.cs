namespace TovraSDK;

/// <summary>Switches objects on from a factor on, and off below it; others may switch them in between.</summary>
public sealed class DeactivateSceneObjectByFactor : ChangeByFactor
{
    bool active = true, pending;

    /// <summary>The factor from which on the objects are there.</summary>
    public float threshold { get; init; } = 0.5f;

    /// <summary>Whether the objects are there for small factors, not for large ones.</summary>
    public bool invertThreshold { get; init; }

    public IReadOnlyList<SceneObject?> targets { get; init; } = [];

    protected override void ApplyFactor(float normalizedFactor) =>
        (active, pending) = ((invertThreshold ? 1 - normalizedFactor : normalizedFactor) >= threshold, true);

    protected override void Step()
    {
        if (!pending) return;
        pending = false;
        targets.SetActive(active);
    }
}
