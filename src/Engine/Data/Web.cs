using System.Net;

namespace Pelmora.Engine;

/// <summary>
/// Web requests. They run on worker threads and only the result comes back to the caller.
/// Failures and time-outs are results with an error text; only the caller's own token cancels.
/// </summary>
public static class Web
{
    static readonly TimeSpan usualIdleLimit = TimeSpan.FromSeconds(30);

    // The client's own time-out runs on the machine's clock; ours run on the app's.
    static readonly HttpClient client = new(new SocketsHttpHandler { PooledConnectionLifetime = TimeSpan.FromMinutes(5), Proxy = new OutwardProxy() })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    static int underway;

    /// <summary>Whether an answer is on its way.</summary>
    internal static bool IsBusy => Volatile.Read(ref underway) > 0;

    /// <summary>Fetches an address into memory.</summary>
    public static Task<WebResult> Get(string address, CancellationToken token = default) =>
        Send(new(HttpMethod.Get, Uri.TryCreate(address, UriKind.Absolute, out var uri) ? uri : null), token: token); // Without an address it fails like any other.

    /// <summary>
    /// Sends any request, once. A good answer's body goes into the sink where there is one, every other body into the result.
    /// There is no limit for the whole request unless given; without progress it fails after the idle limit, usually 30 seconds.
    /// </summary>
    public static Task<WebResult> Send(HttpRequestMessage request, WebSink? sink = null,
        TimeSpan? limit = null, TimeSpan? idleLimit = null, CancellationToken token = default)
    {
        Interlocked.Increment(ref underway);
        return Task.Run(() => Exchange(request, sink, limit ?? Timeout.InfiniteTimeSpan, idleLimit ?? usualIdleLimit, token), CancellationToken.None);
    }

    static async Task<WebResult> Exchange(HttpRequestMessage request, WebSink? sink, TimeSpan limit, TimeSpan idleLimit, CancellationToken token)
    {
        using var sent = request;
        using var whole = new CancellationTokenSource(limit, App.Clock);
        using var idle = new CancellationTokenSource(idleLimit, App.Clock);
        using var end = CancellationTokenSource.CreateLinkedTokenSource(token, whole.Token, idle.Token);
        using var memory = new MemorySink();
        HttpStatusCode status = 0;
        try
        {
            using var answer = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, end.Token);
            status = answer.StatusCode;
            if (answer.RequestMessage?.RequestUri?.Scheme is not ("http" or "https"))
                throw new HttpRequestException("A redirect led to an address that is neither http nor https.");
            var target = answer.IsSuccessStatusCode && sink is not null ? sink : memory;
            using var body = await answer.Content.ReadAsStreamAsync(end.Token);
            var buffer = new byte[target.BufferSize];
            while (true)
            {
                idle.CancelAfter(idleLimit);
                var length = await body.ReadAsync(buffer, end.Token);
                if (length == 0)
                    break;
                if (!target.Receive(buffer.AsSpan(0, length)))
                    return new((int)status, [], "The receiver stopped the transfer.");
            }
            target.Complete();
            return new((int)status, memory.Body, answer.IsSuccessStatusCode ? null : $"{(int)status} {answer.ReasonPhrase}");
        }
        catch (Exception e)
        {
            token.ThrowIfCancellationRequested();
            var error = whole.IsCancellationRequested ? $"No complete answer within {limit.TotalSeconds} seconds."
                : idle.IsCancellationRequested ? $"Nothing came for {idleLimit.TotalSeconds} seconds."
                : e.GetBaseException().Message;
            return new((int)status, [], error);
        }
        finally
        {
            Interlocked.Decrement(ref underway);
        }
    }
}

/// <summary>The system's proxy for everything but this machine, which a proxy would look for in itself.</summary>
sealed class OutwardProxy : IWebProxy
{
    public ICredentials? Credentials
    {
        get => HttpClient.DefaultProxy.Credentials;
        set => HttpClient.DefaultProxy.Credentials = value;
    }

    public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
}
