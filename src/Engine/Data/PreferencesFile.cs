using System.Diagnostics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Pelmora.Engine;

/// <summary>One stored value; exactly one of its properties is set and tells its kind.</summary>
readonly record struct Preference
{
    public int? Int { get; init; }
    public float? Float { get; init; }
    public string? Text { get; init; }
}

[JsonSourceGenerationOptions(
    WriteIndented = true,
    DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
    NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals)]
[JsonSerializable(typeof(Dictionary<string, Preference>))]
partial class PreferencesFormat : JsonSerializerContext;

/// <summary>
/// The file behind <see cref="Preferences"/>, for its user only. Another process may write it, too. Trouble with it is logged and never
/// stops the app.
/// </summary>
static class PreferencesFile
{
    // A process that is frozen while it writes holds up no other for longer.
    static readonly TimeSpan patience = TimeSpan.FromSeconds(2);

    public static string Location => Path.Combine(Storage.Folder, "preferences.json");

    public static Dictionary<string, Preference> Read()
    {
        Dictionary<string, Preference>? values = null;
        Try("read, so they start empty", () => (values = Read(Location)) is not null);
        return values ?? [];
    }

    /// <summary>Writes the values of some keys and leaves all others as they are. Answers the keys that still have to be written.</summary>
    public static HashSet<string> Write(string path, Dictionary<string, Preference> values, HashSet<string> changed)
    {
        return changed.Count == 0 || Try("saved", Write) ? [] : changed;

        bool Write()
        {
            using var turn = WaitForTurn(path);
            var all = Read(path) ?? values;
            foreach (var key in changed)
            {
                if (values.TryGetValue(key, out var value)) all[key] = value;
                else all.Remove(key);
            }
            return Storage.Write(path, JsonSerializer.SerializeToUtf8Bytes(all, PreferencesFormat.Default.DictionaryStringPreference), secret: true);
        }
    }

    /// <summary>What the file holds; null when it isn't there, or is damaged and now lies aside.</summary>
    static Dictionary<string, Preference>? Read(string path)
    {
        if (Storage.Read(path) is not { } content) return null;
        try
        {
            return JsonSerializer.Deserialize(content, PreferencesFormat.Default.DictionaryStringPreference) ?? throw new JsonException("It holds nothing.");
        }
        catch (JsonException e)
        {
            Log.Error($"The preferences are damaged and were kept aside: {e.Message}");
            File.Move(path, $"{path}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}", overwrite: true);
            return null;
        }
    }

    static IDisposable? WaitForTurn(string path)
    {
        var start = Stopwatch.StartNew();
        while (true)
        {
            if (Storage.TryHold(path + ".lock") is { } turn) return turn;
            if (start.Elapsed > patience) return null;
            Thread.Sleep(5);
        }
    }

    static bool Try(string what, Func<bool> work)
    {
        try
        {
            return work();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences could not be {what}: {e.Message}");
            return false;
        }
    }
}
