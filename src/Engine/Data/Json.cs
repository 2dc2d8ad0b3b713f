using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Pelmora.Engine;

/// <summary>Records as JSON. Each comes with its format, which is generated while building: no type is examined while the app runs.</summary>
public static class Json
{
    /// <summary>The record as JSON text.</summary>
    public static string Write<T>(T record, JsonTypeInfo<T> format) => JsonSerializer.Serialize(record, format);

    /// <summary>A new record from JSON text; fields that the text lacks have their defaults.</summary>
    public static T Read<T>(string text, JsonTypeInfo<T> format) =>
        JsonSerializer.Deserialize(text, format) ?? throw new JsonException($"The text holds no {typeof(T).Name}.");

    /// <summary>Overwrites the fields that the text names and keeps the others. A record inside the record is replaced as a whole.</summary>
    public static void Fill<T>(T record, string text, JsonTypeInfo<T> format) where T : class
    {
        using var document = JsonDocument.Parse(text);
        var given = document.RootElement;
        if (given.ValueKind is not JsonValueKind.Object) throw new JsonException($"The text holds no {typeof(T).Name}.");
        var changes = format.Properties
            .Where(field => field.Set is not null && given.TryGetProperty(field.Name, out _))
            .Select(field => (Set: field.Set!, Value: given.GetProperty(field.Name).Deserialize(format.Options.GetTypeInfo(field.PropertyType))))
            .ToList(); // All are read before the first is set: a text with a wrong value changes nothing.
        foreach (var change in changes)
            change.Set(record, change.Value);
    }
}
