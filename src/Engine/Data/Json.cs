using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Pelmora.Engine;

/// <summary>Records as JSON: their public fields and settable properties, under their own names.</summary>
public static class Json
{
    static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver(),
    };

    /// <summary>The record as JSON text.</summary>
    public static string Write<T>(T record) => JsonSerializer.Serialize(record, options);

    /// <summary>A new record from JSON text; fields that the text lacks have their defaults.</summary>
    /// <param name="text">The JSON text.</param>
    /// <param name="reader">How to read the record. Without one its type is examined first, which is slow on the way to the first picture.</param>
    public static T Read<T>(string text, JsonTypeInfo<T>? reader = null) =>
        (reader is null ? JsonSerializer.Deserialize<T>(text, options) : JsonSerializer.Deserialize(text, reader))
        ?? throw new JsonException($"The text holds no {typeof(T).Name}.");

    /// <summary>Overwrites the fields that the text names and keeps the others. A record inside the record is replaced as a whole.</summary>
    public static void Fill<T>(T record, string text) where T : class
    {
        var given = Read<Dictionary<string, JsonElement>>(text);
        var changes = options.GetTypeInfo(record.GetType()).Properties
            .Where(field => field.Set is not null && given.ContainsKey(field.Name))
            .Select(field => (Set: field.Set!, Value: given[field.Name].Deserialize(field.PropertyType, options)))
            .ToList(); // All are read before the first is set: a text with a wrong value changes nothing.
        foreach (var change in changes)
            change.Set(record, change.Value);
    }
}
