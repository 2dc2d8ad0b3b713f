using System.Text.Json;

namespace Pelmora.Platform;

/// <summary>The functions that run in the back end, called by name.</summary>
public static class HostedFunctions
{
    /// <summary>
    /// Calls a function as the signed-in user, if there is one; a token that the back end refuses is renewed once. The result is a
    /// string-keyed dictionary, a list, a string, a bool, a long, a double or null. After a <see cref="FunctionException"/> the function
    /// may still have done its work.
    /// </summary>
    /// <param name="name">The function.</param>
    /// <param name="data">What it is told.</param>
    /// <param name="isPatient">Whether the answer may take a minute; otherwise the call fails after ten seconds.</param>
    public static Task<object?> CallAsync(string name, IReadOnlyDictionary<string, object?> data, bool isPatient = false) =>
        CallAsync(name, data, HostedAuth.CurrentUser, isPatient);

    /// <summary>Calls a function as somebody who needn't be signed in to this app.</summary>
    internal static async Task<object?> CallAsync(string name, IReadOnlyDictionary<string, object?> data, HostedUser? caller, bool isPatient = false)
    {
        var message = new FunctionRequest(new(data)); // A copy: the caller may go on with its own.
        try
        {
            if (caller is null) return await Send(null);
            try
            {
                return await Send(await caller.TokenAsync());
            }
            catch (FunctionException e) when (e.Code == FunctionError.Unauthenticated)
            {
                // Whoever isn't recognised has changed nothing. A new token helps, or the back end tells that the sign-in is void.
                return await Send(await caller.TokenAsync(forceRefresh: true));
            }
        }
        catch (CloudException e)
        {
            throw new FunctionException(CodeOf(e), e.Message, e);
        }

        Task<object?> Send(string? idToken) => Wire.Send("functions/" + Uri.EscapeDataString(name),
            () => JsonSerializer.SerializeToUtf8Bytes(message, WireJson.Default.FunctionRequest), idToken, Read, isPatient ? Wire.Patient : Wire.Usual);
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
