using System.Text.Json.Serialization;

namespace Pelmora.Server;

/// <summary>How the back end writes what only it reads.</summary>
[JsonSourceGenerationOptions(PropertyNamingPolicy = JsonKnownNamingPolicy.SnakeCaseLower, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull)]
[JsonSerializable(typeof(Keys))]
[JsonSerializable(typeof(Claims))]
[JsonSerializable(typeof(CashOuts))]
[JsonSerializable(typeof(Feedback))]
[JsonSerializable(typeof(Follow))]
[JsonSerializable(typeof(History))]
[JsonSerializable(typeof(Inbox))]
[JsonSerializable(typeof(LastBattle))]
[JsonSerializable(typeof(MailedCode))]
[JsonSerializable(typeof(Once))]
[JsonSerializable(typeof(Player))]
[JsonSerializable(typeof(Profile))]
[JsonSerializable(typeof(Referral))]
sealed partial class ServerJson : JsonSerializerContext;
