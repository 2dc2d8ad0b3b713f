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

    /// <summary>Has Linux take back what was freed between small blocks that are still in use; for another thread than the frame's.</summary>
    public static void GiveBack()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { _ = Trim(0); }
        catch (EntryPointNotFoundException) { }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint spare);
}
