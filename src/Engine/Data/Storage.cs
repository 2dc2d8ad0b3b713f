namespace Pelmora.Engine;

/// <summary>The folder in which the app keeps everything that outlives it.</summary>
public static class Storage
{
    // The errors of Windows, Linux and macOS for a file that another process holds.
    const int SharingViolation = unchecked((int)0x80070020), WouldBlock = 11, WouldBlockOnMac = 35;

    /// <summary>The operating system's usual place for application data, unless set before anything is read or stored.</summary>
    public static string Folder { get => field ??= UsualFolder; set; }

    internal static string UsualFolder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Pelmora");

    /// <summary>
    /// Writes a file as a whole: after a crash or on a full disk it holds either its old content or the new one, never a part. What can't be written is
    /// logged and ends nothing. Answers whether it was written.
    /// </summary>
    /// <param name="path">Where, seen from <see cref="Folder"/>.</param>
    /// <param name="content">The whole content of the file.</param>
    /// <param name="secret">Whether only the user who runs the app may read it.</param>
    public static bool Write(string path, ReadOnlySpan<byte> content, bool secret = false)
    {
        path = Path.Combine(Folder, path);
        var fresh = $"{path}.{Environment.ProcessId}.new"; // Another program may write the same file.
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            using (var file = Create(fresh, secret))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            File.Move(fresh, path, overwrite: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{Path.GetFileName(path)} could not be saved: {e.Message}");
            if (File.Exists(fresh)) File.Delete(fresh); // On a full disk even a part of a file takes room.
            return false;
        }
    }

    /// <summary>
    /// Makes a file this process's own until the result is disposed or the process ends, in whatever way; null while another one has it.
    /// </summary>
    /// <param name="path">Where, seen from <see cref="Folder"/>; made when it isn't there.</param>
    public static IDisposable? TryHold(string path)
    {
        path = Path.Combine(Folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        try { return Create(path, secret: true); }
        catch (IOException e) when (e.HResult is SharingViolation or WouldBlock or WouldBlockOnMac) { return null; }
    }

    /// <summary>Reads a whole file that another program may replace or delete meanwhile; null when it isn't there.</summary>
    /// <param name="path">Where, seen from <see cref="Folder"/>.</param>
    public static byte[]? Read(string path)
    {
        try
        {
            using var file = new FileStream(Path.Combine(Folder, path), FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
            var content = new byte[file.Length];
            file.ReadExactly(content);
            return content;
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
    }

    static FileStream Create(string path, bool secret)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None };
        // On Windows the user's own folder is closed to others already.
        if (secret && !OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return File.Open(path, options);
    }
}
