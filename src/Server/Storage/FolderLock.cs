using System.Diagnostics;

namespace Pelmora.Server;

/// <summary>The right to replace files in the folder that several games share, and to add to them. One process has it at a time, and none that has died.</summary>
static class FolderLock
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    /// <summary>Waits for the right, which ends when the result is disposed.</summary>
    public static IDisposable Take(string folder)
    {
        Directory.CreateDirectory(folder);
        var start = Stopwatch.StartNew();
        while (true)
        {
            try { return PrivateFile.Open(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileShare.None); }
            catch (IOException e) when (start.Elapsed < patience && DiskException.Behind(e) is null) { Thread.Sleep(5); }
        }
    }
}
