using System.Text.Json.Serialization;

namespace Pelmora.Protocol;

/// <summary>How every message is written and read: <c>JsonSerializer.Deserialize(body, WireJson.Default.FunctionReply)</c>.</summary>
[JsonSourceGenerationOptions(System.Text.Json.JsonSerializerDefaults.Web, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull, Converters = [typeof(WireValue)])]
[JsonSerializable(typeof(FunctionRequest))]
[JsonSerializable(typeof(FunctionReply))]
[JsonSerializable(typeof(AccountRequest))]
[JsonSerializable(typeof(AccountReply))]
[JsonSerializable(typeof(AccountRefusal))]
[JsonSerializable(typeof(ProvidersReply))]
[JsonSerializable(typeof(SettingsReply))]
public sealed partial class WireJson : JsonSerializerContext;
