using System.Security.Cryptography;
using System.Text.Json;

namespace Pelmora.Server;

/// <summary>The secrets of this installation, made at its first start and readable by its user only.</summary>
sealed record Keys(string SignatureSecret, byte[] TokenKey)
{
    /// <summary>The keys in a folder; new ones when there are none that can be read, which ends all sign-ins.</summary>
    public static Keys Of(string folder)
    {
        var path = Path.Combine(folder, "keys.json");
        return Read(path) ?? Make(path);
    }

    static Keys? Read(string path)
    {
        if (!File.Exists(path)) return null;
        try
        {
            return JsonSerializer.Deserialize(File.ReadAllBytes(path), ServerJson.Default.Keys) is { SignatureSecret.Length: > 0, TokenKey.Length: > 0 } keys ? keys : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static Keys Make(string path)
    {
        var keys = new Keys(RandomNumberGenerator.GetString("ABCDEFGHIJKLMNOPQRSTUVWXYZ", 18), RandomNumberGenerator.GetBytes(32));
        PrivateFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(keys, ServerJson.Default.Keys));
        return keys;
    }
}
