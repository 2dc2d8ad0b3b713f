using System.Text.Json;

namespace Pelmora.Platform;

/// <summary>The one way to the back end and back. Answers are read on worker threads and come back to the caller's thread.</summary>
static class Wire
{
    const string Offline = "The Internet connection appears to be offline."; // The reward layer knows it by these words.

    /// <summary>How long an answer may take: as long as a player waits for it in front of a screen, or a minute when nobody does.</summary>
    public static readonly TimeSpan Usual = TimeSpan.FromSeconds(10), Patient = TimeSpan.FromMinutes(1);

    /// <summary>
    /// Posts a message (JSON, written on a worker thread), or gets without one, and reads the answer, also that of a refusal. Without a whole answer it fails with
    /// <see cref="AuthError.Network"/>; when that took longer than the limit, with a <see cref="TimeoutException"/> inside.
    /// </summary>
    public static Task<T> Send<T>(string path, Func<byte[]>? message, string? idToken, Func<WebResult, T> read, TimeSpan limit)
    {
        var address = HostedApp.Address ?? throw new InvalidOperationException("The app has no back end yet.");
        var exit = App.Exit;
        return Task.Run(() => Exchange(new(address, path), message, idToken, read, limit, exit)).InLaterFrame();
    }

    /// <summary>Asks any service but the functions and reads the answer to it; a refusal fails with the number it tells.</summary>
    public static Task<T> Ask<T>(string path, Func<byte[]>? message, string? idToken, Func<byte[], T?> read, TimeSpan limit) =>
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
        }, limit);

    /// <summary>Lets the caller go on later, never inside the call, even when the task has ended already.</summary>
    public static async Task<T> InLaterFrame<T>(this Task<T> task) =>
        await task.ConfigureAwait(ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.ForceYielding);

    static async Task<T> Exchange<T>(Uri address, Func<byte[]>? message, string? idToken, Func<WebResult, T> read, TimeSpan limit, CancellationToken exit)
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
