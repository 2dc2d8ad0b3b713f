using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace TovraSDK;

/// <summary>The object below which all services live, and the register by which they find each other.</summary>
public sealed class RootSingleton : Singleton<RootSingleton, DefaultFactory<RootSingleton>>
{
    static readonly Dictionary<Type, List<Component>> Services = [];

    static RootSingleton() => App.OnReset(() =>
    {
        Services.Clear();
        StartedInBootScene = true;
    });

    /// <summary>Whether the application began with its boot scene, which makes all services in their order.</summary>
    public static bool StartedInBootScene { get; set; } = true;

    /// <summary>Lets others find a component by what it can do.</summary>
    public static void RegisterService<T>(Component instance)
    {
        if (IsShuttingDown) return;
        if (!Services.TryGetValue(typeof(T), out var registered)) Services[typeof(T)] = registered = [];
        registered.Add(instance);
    }

    /// <summary>Takes a component out that was registered under the same type.</summary>
    public static void UnregisterService<T>(Component instance)
    {
        if (!Services.TryGetValue(typeof(T), out var registered) || registered.RemoveAll(service => service == instance) == 0)
            Log.Error($"tried to unregister {typeof(T).Name}, but it wasn't found in registered services");
    }

    /// <summary>The first registered component of a type or with an interface.</summary>
    public static bool LocateService<T>([NotNullWhen(true)] out T? service) where T : class
    {
        LocateServices<T>(out var services);
        if (services.Count > 1) Log.Error("multiple services satisfy the same constraint 'T'");
        service = services.FirstOrDefault();
        return service is not null;
    }

    /// <summary>All registered components of a type or with an interface; none while the application ends.</summary>
    public static bool LocateServices<T>(out IReadOnlyCollection<T> services) where T : class
    {
        services = IsShuttingDown ? [] : [.. Matches<T>()];
        return services.Count > 0;
    }

    /// <summary>Whether any registered component is of a type or has an interface.</summary>
    public static bool HasService<T>() where T : class => !IsShuttingDown && Matches<T>().Any();

    /// <summary>Lets a service outlast scene loads: under the root, unless it wants to stay where it is.</summary>
    public static void MakePersistent<T, TFactory>(T instance)
        where T : Singleton<T, TFactory>
        where TFactory : ISingletonFactory<T>, new()
    {
        if (IsShuttingDown || instance.Object.IsPersistentAcrossScenes()) return;
        if (instance is RootSingleton)
        {
            instance.Object.Name += " (Persistent)";
            instance.Object.Keep();
        }
        else if (instance.MoveToRoot)
        {
            instance.Object.SetParent(Instance.Object, keepWorld: true);
            if (instance.MoveToOrigin) instance.Object.Position = default;
        }
    }

    /// <summary>
    /// Lets the services of other modules come with those they are linked to. Call it before the first service is made: a module
    /// that nobody has used yet isn't looked for.
    /// </summary>
    public static void IncludeServicesOf(params Assembly[] modules) => ServiceLinks.Include(modules);

    /// <summary>Makes the services that want to exist as soon as this one does.</summary>
    public static void CreateLinkedSingletonsFor<T>()
    {
        if (IsShuttingDown) return;
        foreach (var create in ServiceLinks.Of(typeof(T))) create();
    }

    static IEnumerable<T> Matches<T>() where T : class =>
        Services.Values.SelectMany(registered => registered).Where(service => !service.IsDestroyed).OfType<T>();
}
