namespace Pelmora.Engine;

public abstract partial class Component
{
    CancellationTokenSource? life;

    /// <summary>A token that ends with the component, also when it was never active.</summary>
    public CancellationToken Life
    {
        get
        {
            if (life is null)
            {
                life = new();
                if (IsDestroyed) life.Cancel();
            }
            return life.Token;
        }
    }

    /// <summary>Starts a frame routine; it runs up to its first wait at once. It ends with the component, or when the object is switched off.</summary>
    public Routine Run(IEnumerator<Wait> routine) => Routines.Start(this, routine);

    /// <summary>Calls a method once after some game time.</summary>
    public Routine After(float seconds, Action call) => Run(Repeat(seconds, null, call));

    /// <summary>Calls a method again and again; the first time after <paramref name="first"/> seconds, or one interval.</summary>
    public Routine Every(float seconds, Action call, float? first = null) => Run(Repeat(first ?? seconds, seconds, call));

    /// <inheritdoc cref="SceneObject.Get{T}"/>
    public T? Get<T>() where T : class => Object.Get<T>();

    /// <inheritdoc cref="SceneObject.GetInChildren{T}"/>
    public T? GetInChildren<T>(bool inactiveToo = false) where T : class => Object.GetInChildren<T>(inactiveToo);

    /// <inheritdoc cref="SceneObject.GetInParents{T}"/>
    public T? GetInParents<T>(bool inactiveToo = false) where T : class => Object.GetInParents<T>(inactiveToo);

    /// <summary>Removes this component only, at the end of the frame's steps.</summary>
    public void Destroy()
    {
        if (IsDestroyed || IsDoomed) return;
        IsDoomed = true;
        Doomed.Add(this, 0);
    }

    /// <summary>Removes this component only, at once.</summary>
    public void DestroyNow()
    {
        Bury();
        Object?.Forget(this);
    }

    IEnumerator<Wait> Repeat(float first, float? interval, Action call)
    {
        yield return Wait.Seconds(first);
        while (true)
        {
            try { call(); }
            catch (Exception error) { Log.Exception(error, this); }
            if (interval is not { } seconds) break;
            yield return Wait.Seconds(seconds);
        }
    }
}
