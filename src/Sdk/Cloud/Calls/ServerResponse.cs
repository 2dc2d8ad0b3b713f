using System.Diagnostics.CodeAnalysis;

namespace TovraSDK;

/// <summary>The answer of a function that names its outcome.</summary>
public interface IServerResponse<out TResult, out TResponseCode>
{
    /// <summary>Whether the function did what was asked.</summary>
    bool Success { get; }

    /// <summary>The outcome that the function names.</summary>
    TResponseCode ResponseCode { get; }

    /// <summary>What came with a success; reading it after anything else is an error.</summary>
    TResult Result { get; }
}

/// <summary>
/// Reads the answer of a function that names its outcome: the outcome at once, the rest when it is asked for. A subclass adds the
/// outcomes whose texts aren't the names of the enumeration in its constructor.
/// </summary>
public abstract class ServerResponse<[DynamicallyAccessedMembers(DynamicallyAccessedMemberTypes.PublicParameterlessConstructor)] TResult, TResponseCode>
    : IServerResponse<TResult, TResponseCode> where TResponseCode : struct, Enum
{
    readonly Dictionary<string, TResponseCode> ResponseCodeLookup = [];
    Lazy<TResult> result = new(() => throw new InvalidOperationException("the response hasn't been read yet"));

    public abstract bool Success { get; }

    public virtual TResponseCode ResponseCode { get; set; }

    public virtual TResult Result =>
        Success ? result.Value : throw new InvalidOperationException($"response must be successful - it is {ResponseCode}");

    /// <summary>The key under which the reply names the outcome.</summary>
    protected abstract string ResultCodeKeyName { get; }

    /// <summary>Reads the reply, once.</summary>
    public void Initialize(CallResult reply)
    {
        var data = reply.Reply(GetType().Name);
        ResponseCode = ParseResponseCode(data, ResultCodeKeyName);
        result = Success
            ? new(() => ParseResultFrom(data))
            : new(() => throw new InvalidOperationException("there is no result because the response was not successful"));
    }

    /// <summary>Reads what comes with a success.</summary>
    protected abstract TResult ParseResultFrom(IReadOnlyDictionary<string, object?> data);

    /// <summary>Reads the outcome: the name of one in any case, its number, or an added text.</summary>
    protected virtual TResponseCode ParseResponseCode(IReadOnlyDictionary<string, object?> data, string resultCodeKey)
    {
        if (!data.TryGetValue(resultCodeKey, out var value)) throw new KeyNotFoundException($"expected to find key '{resultCodeKey}'");
        var text = value as string ?? "";
        return Enum.TryParse(text, ignoreCase: true, out TResponseCode code) || ResponseCodeLookup.TryGetValue(text, out code)
            ? code
            : throw new InvalidOperationException($"'{value}' could not be parsed into a response code");
    }

    /// <summary>Adds a text that means an outcome.</summary>
    protected void AddResponseMapping(string str, TResponseCode code)
    {
        if (ResponseCodeLookup.TryGetValue(str, out var known) && !known.Equals(code))
            throw new InvalidOperationException($"cannot map {str} to two different response codes {known} and {code}");
        ResponseCodeLookup.Add(str, code);
    }
}
