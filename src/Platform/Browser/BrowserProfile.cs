namespace Pelmora.Platform;

/// <summary>
/// The folder in which a browser keeps everything, gone afterwards. Among the app's stored things a file of the same name is held while it is in use:
/// what an app that was killed has left behind is held by nobody, and the next profile removes it.
/// </summary>
sealed class BrowserProfile : IDisposable
{
    const string Start = "pelmora-browser-";

    readonly string name = Start + Path.GetRandomFileName();
    readonly IDisposable? use;

    public BrowserProfile()
    {
        use = Storage.TryHold(name);
        foreach (var file in Directory.GetFiles(Storage.Folder, Start + "*"))
        {
            if (Storage.TryHold(file) is { } left) Remove(Path.GetFileName(file), left);
        }
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(Folder);
        else Directory.CreateDirectory(Folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    /// <summary>Where it lies.</summary>
    public string Folder => FolderOf(name);

    public void Dispose() => Remove(name, use);

    // Where Chromium is a snap, it sees no temporary files but its own, however it was started. Other browsers can use its folder, too.
    static string FolderOf(string name) => Path.Combine(File.Exists("/snap/bin/chromium")
        ? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "snap/chromium/common") : Path.GetTempPath(), name);

    static void Remove(string name, IDisposable? use)
    {
        var folder = FolderOf(name);
        try
        {
            var socket = new FileInfo(Path.Combine(folder, "SingletonSocket")).LinkTarget; // A browser that was killed has left it outside, in a folder of its own.
            if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
            if (Path.GetDirectoryName(socket) is { Length: > 0 } outside && Directory.Exists(outside))
            {
                foreach (var file in Directory.GetFiles(outside, "Singleton*")) File.Delete(file);
                Directory.Delete(outside);
            }
            use?.Dispose();
            File.Delete(Path.Combine(Storage.Folder, name));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The browser has left something behind in {folder}: {error.Message}");
            use?.Dispose(); // The next start tries again.
        }
    }
}
