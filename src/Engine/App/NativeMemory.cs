using System.Runtime.InteropServices;

namespace Pelmora.Engine;

/// <summary>The memory of pictures and graphics, which the garbage collector doesn't know.</summary>
internal static partial class NativeMemory
{
    const int LargeBlocks = -3, LargeSize = 128 * 1024, Heaps = -8, MostHeaps = 2;

    /// <summary>
    /// Has Linux take back each large block as soon as it is freed. Its C library begins so, but the first freed picture makes it keep
    /// all that are smaller, for good. Nor does every thread need a heap of its own.
    /// </summary>
    public static void Spare()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            _ = SetOption(LargeBlocks, LargeSize);
            _ = SetOption(Heaps, MostHeaps);
        }
        catch (EntryPointNotFoundException) { } // Another C library, which has no such habit.
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
