using System.Text.Json;

namespace Pelmora.Server;

/// <summary>
/// A file that grows by one line of JSON at a time. At its limit it becomes the <c>.old</c> one and begins anew, so that both
/// together take about twice the limit at most.
/// </summary>
sealed class LineFile(string path, long limit = 4 << 20)
{
    readonly Lock turn = new();

    public void Add(object? line)
    {
        byte[] text = [.. JsonSerializer.SerializeToUtf8Bytes(line, WireJson.Default.Object), (byte)'\n'];
        lock (turn)
        {
            using var right = FolderLock.Take(Path.GetDirectoryName(path)!); // Another game may add a line just now, which would end up in this one.
            if (new FileInfo(path) is { Exists: true } file && file.Length > limit) File.Move(path, path + ".old", overwrite: true);
            using var end = PrivateFile.Open(path, FileMode.Append);
            var length = end.Length;
            try { end.Write(text); } // In one piece, so that a killed process leaves no half line.
            catch
            {
                if (end.Length > length) end.SetLength(length); // Nor does a full disk.
                throw;
            }
        }
    }
}
