namespace Pelmora.Engine;

/// <summary>Tells the draw list that something changed which decides what lies above what.</summary>
internal static class Ordering
{
    public static int Version { get; private set; }

    public static void Change() => Version++;

    /// <summary>Takes a value that decides the order, and tells so when it is another one.</summary>
    public static void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Change();
    }
}
