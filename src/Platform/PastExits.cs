using System.Diagnostics;

namespace Pelmora.Platform;

/// <summary>How an earlier run of the app ended.</summary>
/// <param name="Reason">The device's number for the way it ended.</param>
/// <param name="Description">More about it, if there is more to tell.</param>
/// <param name="ProcessId">The process that the run was.</param>
public readonly record struct PastExit(int Reason, string? Description, int ProcessId);

/// <summary>
/// The runs that ended without coming to their end. Each run leaves a mark, named after its process, and takes it away when it ends.
/// </summary>
public static class PastExits
{
    const int Crash = 4, MostMarks = 16;

    static string Folder => Path.Combine(Storage.Folder, "runs");

    /// <summary>Leaves the mark of this run.</summary>
    public static void Watch() => Try(() =>
    {
        Directory.CreateDirectory(Folder);
        foreach (var old in Marks().Skip(MostMarks)) old.Delete();
        var own = Path.Combine(Folder, $"{Environment.ProcessId}");
        File.Create(own).Dispose();
        App.Exit.Register(() => File.Delete(own));
    });

    /// <summary>The runs that crashed or were killed, the latest first; the same ones again at every start.</summary>
    public static IEnumerable<PastExit> Read()
    {
        foreach (var mark in Marks())
        {
            if (int.TryParse(mark.Name, out var process) && !IsRunning(process)) yield return new(Crash, null, process);
        }
    }

    static IEnumerable<FileInfo> Marks() =>
        Directory.Exists(Folder) ? new DirectoryInfo(Folder).GetFiles().OrderByDescending(mark => mark.LastWriteTimeUtc) : [];

    static void Try(Action work)
    {
        try { work(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Warning($"The marks of the app's runs: {e.Message}"); }
    }

    static bool IsRunning(int process)
    {
        try
        {
            Process.GetProcessById(process).Dispose();
            return true;
        }
        catch (ArgumentException)
        {
            return false;
        }
    }
}
