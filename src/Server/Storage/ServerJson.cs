using System.Text.Json.Serialization;

namespace Pelmora.Server;

/// <summary>How the back end writes what only it reads.</summary>
[JsonSourceGenerationOptions(PropertyNamingPolicy = JsonKnownNamingPolicy.SnakeCaseLower, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull)]
[JsonSerializable(typeof(Keys))]
[JsonSerializable(typeof(Claims))]
sealed partial class ServerJson : JsonSerializerContext;
