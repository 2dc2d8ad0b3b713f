namespace RizizeZUZ;

/// <summary>Questions about types.</summary>
public static class TypeExtensions
{
    /// <summary>
    /// Whether a type derives from another. An open generic class such as List&lt;&gt; stands for all its closed forms, and those
    /// count themselves. Interfaces don't count.
    /// </summary>
    public static bool IsSubclassOfEx(this Type type, Type c)
    {
        ArgumentNullException.ThrowIfNull(type);
        ArgumentNullException.ThrowIfNull(c);
        if (!c.IsGenericTypeDefinition) return type.IsSubclassOf(c);
        for (var step = type; step is not null; step = step.BaseType)
        {
            if (step.IsGenericType && step.GetGenericTypeDefinition() == c) return true;
        }
        return false;
    }
}
