using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Engine.Tests;

/// <summary>
/// A web server that sends the very text it was given, so that it can break the rules, and closes the connection. An answer that
/// ends with <see cref="Stall"/> leaves the connection open and silent.
/// </summary>
sealed class TestServer : IDisposable
{
    public const string Stall = "<stall>";

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly CancellationTokenSource closing = new();

    public TestServer(string answer, X509Certificate2? certificate = null)
    {
        listener.Start();
        Address = $"{(certificate is null ? "http" : "https")}://{listener.LocalEndpoint}/";
        _ = Serve(answer, certificate);
    }

    public string Address { get; }

    /// <summary>The request that came last, head and body.</summary>
    public string Request { get; private set; } = "";

    /// <summary>A well-formed answer.</summary>
    public static string Answer(string body, string status = "200 OK", string header = "X-Any: 1") =>
        $"HTTP/1.1 {status}\r\n{header}\r\nContent-Length: {Encoding.UTF8.GetByteCount(body)}\r\n\r\n{body}";

    public void Dispose()
    {
        closing.Cancel();
        listener.Dispose();
    }

    async Task Serve(string answer, X509Certificate2? certificate)
    {
        while (!closing.IsCancellationRequested)
        {
            using var connection = await listener.AcceptTcpClientAsync(closing.Token);
            try
            {
                await using var stream = await Open(connection, certificate);
                Request = await ReadRequest(stream);
                await stream.WriteAsync(Encoding.UTF8.GetBytes(answer.Replace(Stall, "")));
                if (answer.EndsWith(Stall))
                    await Task.Delay(Timeout.Infinite, closing.Token);
            }
            catch (Exception e) when (e is IOException or AuthenticationException)
            {
                // The client left, as it does in some tests.
            }
        }
    }

    static async Task<Stream> Open(TcpClient connection, X509Certificate2? certificate)
    {
        if (certificate is null)
            return connection.GetStream();
        var stream = new SslStream(connection.GetStream());
        await stream.AuthenticateAsServerAsync(certificate);
        return stream;
    }

    static async Task<string> ReadRequest(Stream stream)
    {
        var request = "";
        var buffer = new byte[4096];
        while (!IsWhole(request) && await stream.ReadAsync(buffer) is > 0 and var count)
            request += Encoding.ASCII.GetString(buffer, 0, count);
        return request;
    }

    static bool IsWhole(string request) =>
        request.Split("\r\n\r\n", 2) is [var head, var body]
        && body.Length >= int.Parse(head.Split("Content-Length: ").ElementAtOrDefault(1)?.Split('\r')[0] ?? "0");
}
