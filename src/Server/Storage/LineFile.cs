using System.Text.Json;

namespace Pelmora.Server;

/// <summary>A file that grows by one line of JSON at a time. At its limit it becomes the <c>.old</c> one and begins anew, so that both never take more than twice that.</summary>
sealed class LineFile(string path, long limit = 4 << 20)
{
    readonly Lock turn = new();

    public void Add(JsonDocument line)
    {
        lock (turn)
        {
            if (new FileInfo(path) is { Exists: true } file && file.Length > limit) File.Move(path, path + ".old", overwrite: true);
            using var text = new MemoryStream();
            using (var writer = new Utf8JsonWriter(text)) line.WriteTo(writer);
            text.WriteByte((byte)'\n');
            using var end = PrivateFile.Open(path, FileMode.Append);
            text.WriteTo(end); // In one piece, so that a killed process leaves no half line.
        }
    }
}
