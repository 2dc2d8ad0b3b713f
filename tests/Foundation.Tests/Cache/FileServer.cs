using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Foundation.Tests;

/// <summary>A web server on this machine for files that a test can change, hold back and cut short.</summary>
sealed class FileServer : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly TaskCompletionSource release = new(TaskCreationOptions.RunContinuationsAsynchronously);
    readonly List<string> requests = [];

    public FileServer()
    {
        listener.Start();
        _ = Accept();
    }

    /// <summary>The files that are served, by path; all else is not found.</summary>
    public Dictionary<string, byte[]> Files { get; } = [];

    /// <summary>After how many bytes an answer breaks off.</summary>
    public int Break { get; set; } = int.MaxValue;

    /// <summary>After how many bytes an answer waits for <see cref="Release"/>.</summary>
    public int Hold { get; set; } = int.MaxValue;

    /// <summary>The paths that were asked for, with their queries.</summary>
    public string[] Requests
    {
        get
        {
            lock (requests) return [.. requests];
        }
    }

    public string Url(string path, string host = "127.0.0.1") => $"http://{host}:{((IPEndPoint)listener.LocalEndpoint).Port}{path}";

    public void Release() => release.TrySetResult();

    public void Dispose()
    {
        listener.Dispose();
        Release();
    }

    async Task Accept()
    {
        try
        {
            while (true) _ = Answer(await listener.AcceptTcpClientAsync());
        }
        catch (SocketException) { } // The test has ended; unseen, this would be told in the log of a later one.
    }

    async Task Answer(TcpClient client)
    {
        using var connection = client;
        await using var stream = connection.GetStream();
        using var reader = new StreamReader(stream);
        var target = (await reader.ReadLineAsync())!.Split(' ')[1];
        while (await reader.ReadLineAsync() is { Length: > 0 }) { }
        lock (requests) requests.Add(target);
        var found = Files.TryGetValue(target.Split('?')[0], out var body);
        var head = found ? "200 OK" : "404 Not Found";
        await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {head}\r\nConnection: close\r\nContent-Length: {body?.Length ?? 0}\r\n\r\n"));
        if (!found) return;
        var (held, end) = (Math.Min(Hold, body!.Length), Math.Min(Break, body.Length));
        await stream.WriteAsync(body.AsMemory(0, Math.Min(held, end)));
        if (held == body.Length) return;
        await release.Task;
        await stream.WriteAsync(body.AsMemory(held, end - held));
    }
}
