namespace Pelmora.Engine;

/// <summary>
/// An event that scenes fill. Listeners given when it is made belong to the scene: they stay and run first;
/// those added in play follow. A failing listener is logged and the rest still run.
/// </summary>
public sealed class Signal(params Action[] authored)
{
    readonly Listeners<Action> listeners = new(authored);

    /// <summary>Whether the scene gave it listeners.</summary>
    public bool HasAuthored => listeners.HasAuthored;

    /// <summary>Adds a listener in play.</summary>
    public void Add(Action listener) => listeners.Add(listener);

    /// <summary>Removes a listener that was added in play.</summary>
    public void Remove(Action listener) => listeners.Remove(listener);

    /// <summary>Removes all listeners that were added in play.</summary>
    public void Clear() => listeners.Clear();

    /// <summary>Adds a listener in place of all that were added in play.</summary>
    public void Replace(Action listener)
    {
        Clear();
        Add(listener);
    }

    /// <summary>Calls all who listen now; changes made meanwhile count from the next time on.</summary>
    public void Raise()
    {
        foreach (var listener in listeners.Now)
        {
            try { listener(); }
            catch (Exception error) { Log.Exception(error, listener.Target); }
        }
    }
}

/// <summary>A <see cref="Signal"/> that carries a value.</summary>
public sealed class Signal<T>(params Action<T>[] authored)
{
    readonly Listeners<Action<T>> listeners = new(authored);

    /// <inheritdoc cref="Signal.Add"/>
    public void Add(Action<T> listener) => listeners.Add(listener);

    /// <inheritdoc cref="Signal.Remove"/>
    public void Remove(Action<T> listener) => listeners.Remove(listener);

    /// <inheritdoc cref="Signal.Clear"/>
    public void Clear() => listeners.Clear();

    /// <inheritdoc cref="Signal.Raise"/>
    public void Raise(T value)
    {
        foreach (var listener in listeners.Now)
        {
            try { listener(value); }
            catch (Exception error) { Log.Exception(error, listener.Target); }
        }
    }
}

/// <summary>A list that is replaced when it changes, so a walk over it is never disturbed and costs nothing.</summary>
sealed class Listeners<T> where T : Delegate
{
    readonly T[] authored;

    public Listeners(T[] authored) => Now = this.authored = authored;

    public T[] Now { get; private set; }

    public bool HasAuthored => authored.Length > 0;

    public void Add(T listener) => Now = [.. Now, listener];

    public void Remove(T listener)
    {
        var at = Array.LastIndexOf(Now, listener);
        if (at >= authored.Length) Now = [.. Now[..at], .. Now[(at + 1)..]];
    }

    public void Clear() => Now = authored;
}
