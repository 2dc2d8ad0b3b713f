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

/// <summary>What was done about damaged preferences.</summary>
/// <param name="CopyOf">When the copy was made that has taken their place; null when there was none, and they have begun anew.</param>
public sealed record PreferencesRepair(DateTimeOffset? CopyOf);

/// <summary>What was found in the file, and what had to be done because it was damaged or had vanished.</summary>
sealed record StoredPreferences(Dictionary<string, Preference> Values, PreferencesRepair? Repair = null);

/// <summary>
/// The file behind <see cref="Preferences"/>, for its user only. Another process may write it, too. Beside it lies a copy, for the day on which the file
/// itself turns out to be damaged. Trouble with them is logged and never stops the app.
/// </summary>
static class PreferencesFile
{
    // A process that is frozen while it writes holds up no other for longer.
    static readonly TimeSpan patience = TimeSpan.FromSeconds(2);

    public static string Location => Path.Combine(Storage.Folder, "preferences.json");

    public static StoredPreferences Read()
    {
        var found = new StoredPreferences([]);
        Try("read, so they start empty", () =>
        {
            var path = Location;
            var isNew = !File.Exists(path) && !File.Exists(CopyOf(path));
            if (Read(path) is { } values) found = new(values);
            else if (!isNew) found = Restore(path);
            return true;
        });
        return found;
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
            return Store(path, all) && Store(CopyOf(path), all);
        }
    }

    static string CopyOf(string path) => path + ".copy";

    static bool Store(string path, Dictionary<string, Preference> values) =>
        Storage.Write(path, JsonSerializer.SerializeToUtf8Bytes(values, PreferencesFormat.Default.DictionaryStringPreference), secret: true);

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

    /// <summary>Puts the copy in the file's place, unless it is damaged, too.</summary>
    static StoredPreferences Restore(string path)
    {
        if (Read(CopyOf(path)) is not { } values) return new([], new(null));
        Store(path, values);
        return new(values, new(File.GetLastWriteTimeUtc(CopyOf(path))));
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
