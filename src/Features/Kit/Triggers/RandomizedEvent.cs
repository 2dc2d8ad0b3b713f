namespace TovraSDK;

/// <summary>Leaves to chance which of its events is raised.</summary>
public sealed class RandomizedEvent : Component
{
    public IReadOnlyList<Signal?> events { get; init; } = [];

    /// <summary>Raises any of the events.</summary>
    public void TriggerRandomEvent()
    {
        if (events.Count > 0) events[Chance.Int(0, events.Count)]?.Raise();
    }
}
