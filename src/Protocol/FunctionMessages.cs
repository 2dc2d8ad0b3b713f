using System.Text.Json.Serialization;

namespace Pelmora.Protocol;

/// <summary>What is posted to <c>/functions/{name}</c>.</summary>
public sealed record FunctionRequest(Dictionary<string, object?>? Data);

/// <summary>The answer to a call: a result, or why there is none.</summary>
public sealed record FunctionReply(object? Result = null, FunctionFailure? Error = null);

/// <summary>Why a call failed, with a sentence for the log.</summary>
public sealed record FunctionFailure([property: JsonConverter(typeof(FunctionErrorName))] FunctionError Status, string Message);

sealed class FunctionErrorName() : JsonStringEnumConverter<FunctionError>(System.Text.Json.JsonNamingPolicy.SnakeCaseUpper);
