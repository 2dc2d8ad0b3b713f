using System.Text.Json;

namespace Pelmora.Platform;

/// <summary>The functions that run in the back end, called by name.</summary>
public static class HostedFunctions
{
    /// <summary>How long a call may take: a minute, or ten seconds when a player waits for it.</summary>
    public static TimeSpan Limit(bool isPatient) => isPatient ? Wire.Patient : Wire.Usual;

    /// <summary>
    /// Calls a function as the signed-in user, if there is one; a token that the back end refuses is renewed once. The result is a
    /// string-keyed dictionary, a list, a string, a bool, a long, a double or null. After a <see cref="FunctionException"/> the function
    /// may still have done its work.
    /// </summary>
    /// <param name="name">The function.</param>
    /// <param name="data">What it is told.</param>
    /// <param name="limit">How long the answer may take; ten seconds by default.</param>
    /// <param name="pays">Whether the function gives or takes something. When no answer comes, the same call then goes out once more and waits a minute.</param>
    public static Task<object?> CallAsync(string name, IReadOnlyDictionary<string, object?> data, TimeSpan? limit = null, bool pays = false) =>
        CallAsync(name, data, HostedAuth.CurrentUser, limit, pays);

    /// <summary>Calls a function as somebody who needn't be signed in to this app.</summary>
    internal static async Task<object?> CallAsync(
        string name, IReadOnlyDictionary<string, object?> data, HostedUser? caller, TimeSpan? limit = null, bool pays = false)
    {
        var message = new FunctionRequest(new(data)); // A copy: the caller may go on with its own.
        try
        {
            try
            {
                return await Ask(limit ?? Wire.Usual);
            }
            catch (CloudException e) when (pays && e.Code == (int)AuthError.Network)
            {
                return await Ask(Wire.Patient);
            }
        }
        catch (CloudException e)
        {
            throw new FunctionException(CodeOf(e), e.Message, e);
        }

        async Task<object?> Ask(TimeSpan limit)
        {
            if (caller is null) return await Send(null, limit);
            try
            {
                return await Send(await caller.TokenAsync(), limit);
            }
            catch (FunctionException e) when (e.Code == FunctionError.Unauthenticated)
            {
                // Whoever isn't recognised has changed nothing. A new token helps, or the back end tells that the sign-in is void.
                return await Send(await caller.TokenAsync(forceRefresh: true), limit);
            }
        }

        Task<object?> Send(string? idToken, TimeSpan limit) => Wire.Send("functions/" + Uri.EscapeDataString(name),
            () => JsonSerializer.SerializeToUtf8Bytes(message, WireJson.Default.FunctionRequest), idToken, Read, limit);
    }

    static object? Read(WebResult answer)
    {
        FunctionReply? reply = null;
        try { reply = JsonSerializer.Deserialize(answer.Body, WireJson.Default.FunctionReply); }
        catch (JsonException) { }
        if (reply?.Error is { } failure) throw new FunctionException(failure.Status, failure.Message);
        return reply is not null && answer.Succeeded ? reply.Result
            : throw new FunctionException(FunctionError.Unknown, $"The back end gave no answer that can be read ({answer.Status}).");
    }

    static FunctionError CodeOf(CloudException failure) =>
        failure.Code != (int)AuthError.Network ? FunctionError.Unauthenticated
        : failure.InnerException is TimeoutException ? FunctionError.DeadlineExceeded
        : FunctionError.Internal;
}
