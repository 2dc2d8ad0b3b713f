using System.Text.Json.Serialization;

namespace Pelmora.Platform;

/// <summary>How the client keeps things on the device.</summary>
[JsonSerializable(typeof(KeptSignIn))]
[JsonSerializable(typeof(KeptSettings))]
sealed partial class KeptFormat : JsonSerializerContext;
