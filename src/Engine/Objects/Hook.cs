using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Pelmora.Engine;

/// <summary>The callbacks of a component, named as its methods are.</summary>
[Flags]
internal enum Hook
{
    Created = 1, Enabled = 2, Started = 4, Step = 8, LateStep = 16, Disabled = 32, Destroyed = 64,
    Resized = 128, ParentChanged = 256, AppPaused = 512, AppFocused = 1024, AppQuitting = 2048,
}

/// <summary>Which callbacks a component type overrides, found once per type, so that the rest costs nothing.</summary>
internal static class Hooks
{
    /// <summary>What the native game keeps of each component, so that its callbacks are found.</summary>
    public const DynamicallyAccessedMemberTypes Needed = DynamicallyAccessedMemberTypes.PublicMethods | DynamicallyAccessedMemberTypes.NonPublicMethods;

    static readonly ConcurrentDictionary<Type, Hook> Known = new();
    static readonly Hook[] All = Enum.GetValues<Hook>();

    public static Hook Of([DynamicallyAccessedMembers(Needed)] Type component)
    {
        if (!Known.TryGetValue(component, out var found)) Known[component] = found = Find(component);
        return found;
    }

    static Hook Find([DynamicallyAccessedMembers(Needed)] Type component)
    {
        Hook found = 0;
        foreach (var hook in All)
        {
            var method = component.GetMethod(hook.ToString(), BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, []);
            method ??= component.GetMethod(hook.ToString(), BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, [typeof(bool)]);
            if (method?.GetBaseDefinition().DeclaringType == typeof(Component) && method.DeclaringType != typeof(Component)) found |= hook;
        }
        return found;
    }
}
