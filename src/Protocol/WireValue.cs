using System.Collections;
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Pelmora.Protocol;

/// <summary>
/// The values that calls and replies are made of: null, bool, long, double, string, and lists and string-keyed dictionaries of them.
/// A double is written with a fraction or an exponent, always, and so comes back as a double.
/// </summary>
public sealed class WireValue : JsonConverter<object?>
{
    public override bool HandleNull => true;

    public override object? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => reader.TokenType switch
    {
        JsonTokenType.String => reader.GetString(),
        JsonTokenType.True => true,
        JsonTokenType.False => false,
        JsonTokenType.Null => null,
        JsonTokenType.Number => reader.TryGetInt64(out var whole) ? (object)whole : ReadDouble(ref reader),
        JsonTokenType.StartArray => ReadList(ref reader, options),
        _ => ReadDictionary(ref reader, options),
    };

    public override void Write(Utf8JsonWriter writer, object? value, JsonSerializerOptions options)
    {
        switch (value)
        {
            case null: writer.WriteNullValue(); break;
            case string text: writer.WriteStringValue(text); break;
            case bool truth: writer.WriteBooleanValue(truth); break;
            case int or long: writer.WriteNumberValue(Convert.ToInt64(value)); break;
            case float or double: writer.WriteRawValue(Text(Convert.ToDouble(value))); break;
            case IDictionary dictionary:
                writer.WriteStartObject();
                foreach (DictionaryEntry entry in dictionary)
                {
                    writer.WritePropertyName((string)entry.Key);
                    Write(writer, entry.Value, options);
                }
                writer.WriteEndObject();
                break;
            case IEnumerable list:
                writer.WriteStartArray();
                foreach (var item in list) Write(writer, item, options);
                writer.WriteEndArray();
                break;
            default: throw new NotSupportedException($"A {value.GetType().Name} cannot be sent.");
        }
    }

    static string Text(double number)
    {
        var text = number.ToString(CultureInfo.InvariantCulture);
        return text.AsSpan().IndexOfAny('.', 'E') < 0 ? text + ".0" : text;
    }

    static double ReadDouble(ref Utf8JsonReader reader) =>
        reader.GetDouble() is var number && double.IsFinite(number) ? number : throw new JsonException("The number is too large.");

    List<object?> ReadList(ref Utf8JsonReader reader, JsonSerializerOptions options)
    {
        List<object?> list = [];
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray) list.Add(Read(ref reader, typeof(object), options));
        return list;
    }

    Dictionary<string, object?> ReadDictionary(ref Utf8JsonReader reader, JsonSerializerOptions options)
    {
        Dictionary<string, object?> dictionary = [];
        while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
        {
            var key = reader.GetString()!;
            reader.Read();
            dictionary[key] = Read(ref reader, typeof(object), options);
        }
        return dictionary;
    }
}
