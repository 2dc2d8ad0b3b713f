using System.Reflection;

namespace TovraSDK;

/// <summary>Makes the annotated service whenever one of the listed services is made.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class LinkedSingletonAttribute(params Type[] linkedTypes) : Attribute
{
    /// <summary>The services that bring the annotated one with them.</summary>
    public IReadOnlyList<Type> LinkedToSingletons => linkedTypes;
}

/// <summary>Which services bring which others; read once from all modules that know this one.</summary>
static class ServiceLinks
{
    static readonly Dictionary<Type, List<Action>> Links = Read();

    public static IReadOnlyList<Action> Of(Type service) => Links[service];

    static Dictionary<Type, List<Action>> Read()
    {
        var home = typeof(ServiceLinks).Assembly;
        var services = AppDomain.CurrentDomain.GetAssemblies()
            .Where(module => module == home || module.GetReferencedAssemblies().Any(known => known.Name == home.GetName().Name))
            .SelectMany(module => module.GetTypes())
            .Where(type => !type.IsAbstract && !type.ContainsGenericParameters && type.IsSubclassOfEx(typeof(Singleton<,>)))
            .ToArray();
        var links = services.ToDictionary(type => type, _ => new List<Action>());
        foreach (var service in services)
        {
            foreach (var cause in service.GetCustomAttribute<LinkedSingletonAttribute>()?.LinkedToSingletons ?? [])
            {
                if (!cause.IsAbstract && !cause.ContainsGenericParameters) links[cause].Add(Creation(service));
            }
        }
        return links;
    }

    static Action Creation(Type service)
    {
        var instance = service.GetProperty("Instance", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)!;
        var read = instance.GetMethod!.CreateDelegate<Func<Component>>();
        return () => read();
    }
}
