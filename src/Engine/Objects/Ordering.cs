namespace Pelmora.Engine;

/// <summary>Tells the draw list that something changed which decides what lies above what.</summary>
internal static class Ordering
{
    public static int Version { get; private set; }

    public static void Change() => Version++;
}
