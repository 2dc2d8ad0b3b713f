using System.Text.Json;

namespace Pelmora.Platform;

/// <summary>The one way to the back end and back. Answers are read on worker threads and come back to the caller's thread.</summary>
static class Wire
{
    const string Offline = "The Internet connection appears to be offline."; // The reward layer knows it by these words.

    static readonly TimeSpan limit = TimeSpan.FromSeconds(60);

    /// <summary>
    /// Posts a message (JSON, written on a worker thread), or gets without one, and reads the answer, also that of a refusal. Without a whole answer it fails with
    /// <see cref="AuthError.Network"/>, after a minute of waiting with a <see cref="TimeoutException"/> inside.
    /// </summary>
    public static Task<T> Send<T>(string path, Func<byte[]>? message, string? idToken, Func<WebResult, T> read)
    {
        var address = HostedApp.Address ?? throw new InvalidOperationException("The app has no back end yet.");
        var exit = App.Exit;
        return Task.Run(() => Exchange(new(address, path), message, idToken, read, exit)).InLaterFrame();
    }

    /// <summary>Asks any service but the functions and reads the answer to it; a refusal fails with the number it tells.</summary>
    public static Task<T> Ask<T>(string path, Func<byte[]>? message, string? idToken, Func<byte[], T?> read) =>
        Send(path, message, idToken, answer =>
        {
            try
            {
                if (answer.Succeeded) return read(answer.Body) ?? throw new JsonException();
                if (JsonSerializer.Deserialize(answer.Body, WireJson.Default.AccountRefusal)?.Error is { Code: not 0 } failure)
                    throw new CloudException((int)failure.Code, failure.Message) { UpdatedCredential = HostedCredential.Of(failure.Credential) };
            }
            catch (JsonException) { }
            throw new CloudException((int)AuthError.Failure, $"The back end gave no answer that can be read ({answer.Status}).");
        });

    /// <summary>Lets the caller go on later, never inside the call, even when the task has ended already.</summary>
    public static async Task<T> InLaterFrame<T>(this Task<T> task) =>
        await task.ConfigureAwait(ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.ForceYielding);

    static async Task<T> Exchange<T>(Uri address, Func<byte[]>? message, string? idToken, Func<WebResult, T> read, CancellationToken exit)
    {
        var request = new HttpRequestMessage(HttpMethod.Get, address);
        if (message is not null) (request.Method, request.Content) = (HttpMethod.Post, new ByteArrayContent(message()) { Headers = { ContentType = new("application/json") } });
        if (idToken is not null) request.Headers.Authorization = new("Bearer", idToken);
        using var slow = new CancellationTokenSource(limit, App.Clock);
        using var end = CancellationTokenSource.CreateLinkedTokenSource(slow.Token, exit);
        try
        {
            var answer = await Web.Send(request, idleLimit: Timeout.InfiniteTimeSpan, token: end.Token);
            return answer.Succeeded || answer.Status >= 300 ? read(answer) : throw new CloudException((int)AuthError.Network, Offline);
        }
        catch (OperationCanceledException) when (slow.IsCancellationRequested)
        {
            throw new CloudException((int)AuthError.Network, $"The back end gave no answer within {limit.TotalSeconds} seconds.", new TimeoutException());
        }
    }
}
