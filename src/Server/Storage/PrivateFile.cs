namespace Pelmora.Server;

/// <summary>Files that only the user may read. Elsewhere than on Unix the user's own folders see to that.</summary>
static class PrivateFile
{
    public static FileStream Open(string path, FileMode mode, FileShare share = FileShare.ReadWrite)
    {
        var options = new FileStreamOptions { Mode = mode, Access = FileAccess.Write, Share = share, BufferSize = 0 }; // What can't be written fails at once.
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new(path, options);
    }

    /// <summary>Writes a file as a whole: it never holds a part, and when this fails, it holds what it did before.</summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        var fresh = path + ".new";
        try
        {
            using (var file = Open(fresh, FileMode.Create))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            File.Move(fresh, path, overwrite: true);
        }
        finally
        {
            File.Delete(fresh); // On a full disk even a part of a file takes room.
        }
    }
}
