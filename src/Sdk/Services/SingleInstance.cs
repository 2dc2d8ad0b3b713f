namespace TovraSDK;

/// <summary>A component that belongs to one scene and exists there once; the last one made counts, and it is gone with its scene.</summary>
public abstract class SingleInstance<T> : Component where T : SingleInstance<T>
{
    static T? _instance;

    static SingleInstance() => App.OnReset(() => _instance = null);

    /// <summary>The component of this kind in the loaded scenes, or none.</summary>
    public static T? Instance => _instance.Alive() ?? (_instance = Scenes.Find<T>());

    /// <summary>Whether the component is there; never searches the scenes.</summary>
    public static bool IsCreated => _instance.Alive() is not null;

    protected sealed override void Created() => OnObjectCreated();

    protected sealed override void Destroyed() => OnObjectDestroyed();

    /// <summary>Makes this component the <see cref="Instance"/>.</summary>
    protected virtual void OnObjectCreated() => _instance = (T)this;

    /// <summary>Lets this component be the <see cref="Instance"/> no longer.</summary>
    protected virtual void OnObjectDestroyed()
    {
        if (_instance == this) _instance = null;
    }
}
