using System.Text.Json;

namespace Pelmora.Platform;

/// <summary>Reads what a browser tells.</summary>
static class Facts
{
    extension(JsonElement facts)
    {
        /// <summary>A text by name; empty when there is none.</summary>
        public string Text(string name) =>
            facts.Get(name) is { ValueKind: JsonValueKind.String } text ? text.GetString()! : "";

        /// <summary>A value by name, or one within others; undefined when there is none.</summary>
        public JsonElement Get(params ReadOnlySpan<string> path)
        {
            var at = facts;
            foreach (var name in path)
            {
                if (at.ValueKind != JsonValueKind.Object || !at.TryGetProperty(name, out at)) return default;
            }
            return at;
        }
    }
}
