namespace TovraSDK;

/// <summary>What a cloud function answered.</summary>
/// <param name="Data">The reply: for every function of this app a string-keyed dictionary, read with <see cref="ReplyValues"/>.</param>
public sealed record CallResult(object? Data);
