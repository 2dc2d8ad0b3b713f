using System.Text.Json;
using System.Text.Json.Nodes;

namespace TovraSDK;

/// <summary>The options of a page's message.</summary>
public static class PageMessage
{
    extension(JsonNode? message)
    {
        /// <summary>An option that is a text; none when it is missing or something else.</summary>
        public string? Text(string key) => message is JsonObject && message[key] is { } value && value.GetValueKind() == JsonValueKind.String ? value.GetValue<string>() : null;

        /// <summary>An option that is a yes or no; none when it is missing or something else.</summary>
        public bool? Flag(string key) => message is JsonObject && message[key] is { } value && value.GetValueKind() is JsonValueKind.True or JsonValueKind.False ? message![key]!.GetValue<bool>() : null;
    }
}
