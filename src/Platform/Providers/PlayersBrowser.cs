using System.Net;
using System.Net.Sockets;
using Duende.IdentityModel.OidcClient.Browser;

namespace Pelmora.Platform;

/// <summary>
/// The browser outside the app: opens a page in it, and waits on a port of this machine until it comes back. It is answered at once, even while a
/// minimised game runs no frames.
/// </summary>
sealed class PlayersBrowser : IBrowser, IDisposable
{
    readonly HttpListener listener = new();

    public PlayersBrowser()
    {
        Address = $"http://127.0.0.1:{FreePort()}/";
        listener.Prefixes.Add(Address);
        listener.Start();
    }

    /// <summary>Where the browser comes back to.</summary>
    public string Address { get; }

    public async Task<BrowserResult> InvokeAsync(BrowserOptions options, CancellationToken cancel = default)
    {
        var opened = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
        MainThread.Post(() => opened.SetResult(Links.Open(options.StartUrl)));
        if (!await opened.Task.WaitAsync(cancel)) return new() { ResultType = BrowserResultType.UserCancel };

        using var end = cancel.Register(listener.Close);
        try
        {
            while (true)
            {
                var visit = await listener.GetContextAsync();
                if (Answer(visit) is { } query) return new() { Response = query };
            }
        }
        catch (Exception) when (cancel.IsCancellationRequested) // The listener ends with whatever it was at.
        {
            throw new OperationCanceledException(cancel);
        }
    }

    public void Dispose() => listener.Close();

    /// <summary>Sends the browser on to a page that says how it went; null for a visit that brings no answer, such as one for an icon.</summary>
    static string? Answer(HttpListenerContext visit)
    {
        using var response = visit.Response;
        var answer = visit.Request.QueryString;
        if ((answer["code"] ?? answer["error"]) is null)
        {
            response.StatusCode = (int)HttpStatusCode.NotFound;
            return null;
        }
        response.Redirect(new Uri(HostedApp.Address!, answer["error"] is null ? "signed-in" : "not-signed-in").AbsoluteUri);
        return visit.Request.Url!.Query;
    }

    static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
