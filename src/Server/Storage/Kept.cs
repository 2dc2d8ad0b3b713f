using System.Text.Json;
using System.Text.Json.Serialization;

namespace Pelmora.Server;

/// <summary>Something that is stored as JSON, also within something else that is. What a later version has added to it stays as it is.</summary>
abstract class Kept
{
    [JsonExtensionData, JsonInclude]
    internal Dictionary<string, JsonElement>? Unknown { get; set; }
}
