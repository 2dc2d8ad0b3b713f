/*
 * Checks what GTil.PushInfo stores from a web answer, with a TcpListener on a free local port
 * answering one request by hand while the job runs in the application.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Game.Tests.Shell;

public class GTilTests
{
    [Theory]
    [InlineData("""{"ba": 5, "ri": "yes", "other": 1}""", "5", "yes")]
    [InlineData("<html>", "old", "")]
    [InlineData("[1, 2]", "old", "")]
    public void What_the_server_gives_is_stored_and_all_else_stays(string answer, string first, string last)
    {
        using var app = new Headless();
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        // A value stored beforehand tells an untouched key from one that was overwritten.
        Preferences.SetText("ba", "old");

        var routine = Setup.Place(new JobWorker()).Run(GTil.PushInfo($"http://{server.LocalEndpoint}/"));
        using (var client = server.AcceptTcpClient())
        using (var stream = client.GetStream())
        {
            var question = new StreamReader(stream);
            while (question.ReadLine() is { Length: > 0 }) { }
            // The length is counted in characters, which equals the bytes sent only while the
            // answers are plain ASCII.
            stream.Write(Encoding.UTF8.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {answer.Length}\r\n\r\n{answer}"));
        }
        app.Until(() => routine.IsDone);

        Assert.Equal((first, last), (Preferences.GetText("ba"), Preferences.GetText("ri")));
        Assert.False(Preferences.Has("other"));
    }
}
