using System.Security.Cryptography;
using System.Text.Json;

namespace Pelmora.Server;

/// <summary>The secrets of this installation, made at its first start and readable by its user only.</summary>
sealed record Keys(string SignatureSecret, byte[] TokenKey)
{
    public static Keys Of(string folder)
    {
        Directory.CreateDirectory(folder);
        var path = Path.Combine(folder, "keys.json");
        if (!File.Exists(path)) Make(path);
        return JsonSerializer.Deserialize(File.ReadAllBytes(path), ServerJson.Default.Keys)!;
    }

    /// <summary>Makes the keys. The file appears as a whole; when another process was first, its keys are the ones.</summary>
    static void Make(string path)
    {
        var fresh = $"{path}.{Environment.ProcessId}";
        using (var file = PrivateFile.Open(fresh, FileMode.Create))
        {
            var keys = new Keys(RandomNumberGenerator.GetString("ABCDEFGHIJKLMNOPQRSTUVWXYZ", 18), RandomNumberGenerator.GetBytes(32));
            JsonSerializer.Serialize(file, keys, ServerJson.Default.Keys);
            file.Flush(flushToDisk: true);
        }
        try
        {
            File.Move(fresh, path, overwrite: false);
        }
        catch (IOException) when (File.Exists(path))
        {
            File.Delete(fresh);
        }
    }
}
