namespace TovraSDK;

/// <summary>Makes the object of a service.</summary>
public interface ISingletonFactory<T> where T : Component
{
    /// <summary>A new object in the active scene, with the service on it; none when that fails.</summary>
    T? Create();
}

/// <summary>A service on an object of its own.</summary>
public class DefaultFactory<T> : ISingletonFactory<T> where T : Component, new()
{
    public virtual T? Create()
    {
        var service = new T();
        Scenes.Active.Add(new SceneObject($"{typeof(T).FullName} (Singleton)") { Components = [service] });
        return service;
    }
}

/// <summary>A service on a copy of a template that was registered with the assets.</summary>
public abstract class FromResourcesFolderFactory<T> : ISingletonFactory<T> where T : Component
{
    /// <summary>The path of the template.</summary>
    protected abstract string ResourcePath { get; }

    public T? Create()
    {
        if (Assets.TryGet<Template<T>>(ResourcePath) is { } template)
            return template.Spawn(set: service => service.Object.Name = $"{typeof(T).FullName} (Singleton) (Resource)");
        Log.Error($"[Singleton] Failed to load singleton of type {typeof(T).Name} from resources at {ResourcePath}");
        return null;
    }
}
