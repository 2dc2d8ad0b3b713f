namespace RizizeZUZ;

/// <summary>
/// Links who tells something with who wants to know it; both only know the channel. A listener that fails ends the telling.
/// </summary>
public abstract class EventChannel<TAction> : SettingsAsset where TAction : Delegate
{
    // The highest priority comes first. The list is replaced when it changes, so that a change made by a listener counts from the next time on.
    (TAction Action, int Priority)[] listeners = [];

    /// <summary>Whether it is an error that nobody listens.</summary>
    public bool ErrorOnNoListeners { get; init; }

    /// <summary>How many listeners there are.</summary>
    public int ListenerCount => listeners.Length;

    /// <summary>Adds a listener; lower priorities are called first, equal ones in no order to rely on. One that is added twice is called twice.</summary>
    public void Subscribe(TAction action, int priority = 0) =>
        listeners = [.. listeners.Append((action, priority)).OrderByDescending(listener => listener.Item2)];

    /// <summary>Removes a listener once.</summary>
    public void Unsubscribe(TAction action)
    {
        var at = Array.FindIndex(listeners, listener => listener.Action.Equals(action));
        if (at >= 0) listeners = [.. listeners[..at], .. listeners[(at + 1)..]];
    }

    /// <summary>Calls all who listen now.</summary>
    protected void Call(Action<TAction> call)
    {
        if (ErrorOnNoListeners && listeners.Length == 0) Log.Error($"{Name} has no listeners", this);
        var now = listeners;
        for (var i = now.Length - 1; i >= 0; i--) call(now[i].Action);
    }
}

/// <summary>A channel that tells one value.</summary>
public class T1EventChannel<T1> : EventChannel<Action<T1>>
{
    /// <summary>Adds or removes a listener, as <see cref="EventChannel{TAction}.Subscribe"/> and its opposite do.</summary>
    public event Action<T1> OnEventRaised
    {
        add => Subscribe(value);
        remove => Unsubscribe(value);
    }

    /// <summary>Tells all listeners at once.</summary>
    public virtual void Raise(T1 arg) => Call(listener => listener(arg));

    /// <inheritdoc cref="Raise"/>
    public void Publish(T1 arg) => Raise(arg);
}

/// <summary>A channel that tells two values.</summary>
public class T1T2EventChannel<T1, T2> : EventChannel<Action<T1, T2>>
{
    /// <inheritdoc cref="T1EventChannel{T1}.OnEventRaised"/>
    public event Action<T1, T2> OnEventRaised
    {
        add => Subscribe(value);
        remove => Unsubscribe(value);
    }

    /// <summary>Tells all listeners at once.</summary>
    public void Raise(T1 arg1, T2 arg2) => Call(listener => listener(arg1, arg2));

    /// <inheritdoc cref="Raise"/>
    public void Publish(T1 arg1, T2 arg2) => Raise(arg1, arg2);
}
