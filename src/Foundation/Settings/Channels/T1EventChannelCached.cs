namespace RizizeZUZ;

/// <summary>A channel that keeps the last value for those who come late.</summary>
public class T1EventChannelCached<T1> : T1EventChannel<T1>
{
    /// <summary>Whether there has been a value.</summary>
    public bool HasCachedEvent { get; private set; }

    /// <summary>The last value that all listeners have heard.</summary>
    public T1 LastEvent
    {
        get => HasCachedEvent ? field : throw new InvalidOperationException("No cached event available");
        private set;
    } = default!;

    public override void Raise(T1 arg)
    {
        base.Raise(arg);
        (LastEvent, HasCachedEvent) = (arg, true);
    }

    /// <summary>Adds a listener, which hears the last value at once.</summary>
    public void SubscribeCached(Action<T1> action, int priority = 0)
    {
        ArgumentNullException.ThrowIfNull(action);
        Subscribe(action, priority);
        if (HasCachedEvent) action(LastEvent);
    }
}
