using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace TovraSDK;

/// <summary>Makes the annotated service whenever one of the listed services is made.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class LinkedSingletonAttribute(params Type[] linkedTypes) : Attribute
{
    /// <summary>The services that bring the annotated one with them.</summary>
    public IReadOnlyList<Type> LinkedToSingletons => linkedTypes;
}

/// <summary>Which services bring which others, in this module and all that were included.</summary>
static class ServiceLinks
{
    /// <summary>Why types may be looked for while the app runs.</summary>
    public const string Kept = "The native game keeps all types of our modules.";

    static readonly HashSet<Assembly> modules = [typeof(ServiceLinks).Assembly];
    static Dictionary<Type, List<Action>> links = [];

    public static void Include(params ReadOnlySpan<Assembly> others)
    {
        var known = modules.Count;
        foreach (var module in others) modules.Add(module);
        if (links.Count == 0 || modules.Count > known) links = Read();
    }

    public static IReadOnlyList<Action> Of(Type service)
    {
        Include(service.Assembly);
        return links[service];
    }

    [UnconditionalSuppressMessage("Trimming", "IL2026", Justification = Kept)]
    static Dictionary<Type, List<Action>> Read()
    {
        var services = modules.SelectMany(module => module.GetTypes())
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

    [UnconditionalSuppressMessage("Trimming", "IL2070", Justification = Kept)]
    static Action Creation(Type service)
    {
        var instance = service.GetProperty("Instance", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)!;
        var read = instance.GetMethod!.CreateDelegate<Func<Component>>();
        return () => read();
    }
}
