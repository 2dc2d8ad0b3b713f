namespace TovraSDK;

/// <summary>What a cloud function answered.</summary>
/// <param name="Data">The reply as it came.</param>
public sealed record CallResult(object? Data)
{
    /// <summary>The reply as the dictionary that every function of this app answers with; read it with <see cref="ReplyValues"/>.</summary>
    public IReadOnlyDictionary<string, object?> Values => (IReadOnlyDictionary<string, object?>)Data!;
}
