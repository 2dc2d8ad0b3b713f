namespace TovraSDK;

/// <summary>Makes a copy of a template when it comes, when it goes, or when it is told to.</summary>
public sealed class SpawnTrigger : Component
{
    bool spawned;

    public enum TriggerType { SpawnOnEnable, SpawnOnDestroy, SpawnOnTrigger }

    /// <summary>Below what the copy comes.</summary>
    public enum ParentType { NoParent, ParentToThis, ParentToOurParent, ParentToRoot }

    public TriggerType triggerType { get; init; }

    /// <summary>Whether there is only ever one copy.</summary>
    public bool singleUse { get; init; }

    public ParentType parentType { get; init; }

    /// <summary>What is copied.</summary>
    public Template? thingToSpawn { get; init; }

    public void Trigger()
    {
        if (triggerType == TriggerType.SpawnOnTrigger) MaybeSpawn();
        else Log.Error("Trigger called, but trigger type is not SpawnOnTrigger", this);
    }

    protected override void Created()
    {
        if (thingToSpawn is null) Log.Error("No thing to spawn", this);
    }

    protected override void Enabled()
    {
        if (triggerType == TriggerType.SpawnOnEnable) MaybeSpawn();
    }

    protected override void Destroyed()
    {
        // Nothing comes any more where all things go.
        if (triggerType == TriggerType.SpawnOnDestroy && App.Running) MaybeSpawn();
    }

    void MaybeSpawn()
    {
        if (singleUse && spawned) return;
        spawned = true;
        thingToSpawn?.Spawn(parentType switch
        {
            ParentType.ParentToThis => Object,
            ParentType.ParentToOurParent => Object.Parent,
            ParentType.ParentToRoot => Root,
            _ => null,
        });
    }

    SceneObject Root
    {
        get
        {
            var top = Object;
            while (top.Parent is { } above) top = above;
            return top;
        }
    }
}
