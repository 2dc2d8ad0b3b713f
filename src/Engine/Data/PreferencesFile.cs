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

/// <summary>The file behind <see cref="Preferences"/>, for its user only. Trouble with it is logged and never stops the app.</summary>
static class PreferencesFile
{
    public static string Location => Path.Combine(Storage.Folder, "preferences.json");

    public static Dictionary<string, Preference> Read()
    {
        var path = Location;
        Dictionary<string, Preference> values = [];
        if (File.Exists(path) && !Try("read, so they start empty and the old file is kept aside", () => values = Parse(File.ReadAllBytes(path))))
            Try("kept aside", () => File.Move(path, $"{path}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}", overwrite: true));
        return values;
    }

    static Dictionary<string, Preference> Parse(byte[] content) =>
        JsonSerializer.Deserialize(content, PreferencesFormat.Default.DictionaryStringPreference) ?? throw new JsonException("It holds nothing.");

    public static void Write(string path, Dictionary<string, Preference> values) => Try("saved", () =>
        Storage.Write(path, JsonSerializer.SerializeToUtf8Bytes(values, PreferencesFormat.Default.DictionaryStringPreference), secret: true));

    static bool Try(string what, Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences could not be {what}: {e.Message}");
            return false;
        }
    }
}
