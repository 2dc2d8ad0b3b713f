namespace Pelmora.Engine;

/// <summary>The folder in which the app keeps everything that outlives it.</summary>
public static class Storage
{
    /// <summary>The operating system's usual place for application data, unless set before anything is read or stored.</summary>
    public static string Folder { get => field ??= UsualFolder; set; }

    internal static string UsualFolder => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Pelmora");

    /// <summary>Writes a file as a whole: after a crash it holds either its old content or the new one, never a part.</summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        path = Path.Combine(Folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var fresh = path + ".new";
        using (var file = File.Create(fresh))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }
        File.Move(fresh, path, overwrite: true);
    }
}
