using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using static Engine.Tests.TestServer;

namespace Engine.Tests;

public class WebTests
{
    const string CutShort = "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf";

    static CancellationToken TestEnd => TestContext.Current.CancellationToken;

    [Fact]
    public async Task A_request_carries_head_and_body_and_brings_the_answer()
    {
        using var server = new TestServer(Answer("grün", "201 Created"));
        var request = new HttpRequestMessage(HttpMethod.Post, server.Address) { Content = new StringContent("a=1"), Headers = { { "X-Sign", "s" } } };
        var result = await Web.Send(request, token: TestEnd);

        Assert.Equal((true, 201, "grün", null), (result.Succeeded, result.Status, result.Text, result.Error));
        Assert.StartsWith("POST / ", server.Request);
        Assert.Contains("X-Sign: s\r\n", server.Request);
        Assert.EndsWith("\r\n\r\na=1", server.Request);
    }

    public static TheoryData<string, int, string> Failures => new()
    {
        { Answer("reason", "404 Not Found"), 404, "reason" },
        { Answer("", "500 Oops"), 500, "" },
        { CutShort, 200, "" },
        { "HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n4\r\nhalf\r\n", 200, "" },
        { "nonsense", 0, "" },
    };

    [Theory]
    [MemberData(nameof(Failures))]
    public async Task Error_answers_and_broken_ones_are_failures(string answer, int status, string body)
    {
        using var server = new TestServer(answer);
        using var folder = new TestFolder();
        File.WriteAllText(folder["old"], "old");
        var result = await Web.Get(server.Address, TestEnd);
        var download = await Download(server, folder["old"]);

        Assert.Equal((false, status, body), (result.Succeeded, result.Status, result.Text));
        Assert.Equal((result.Status, result.Error), (download.Status, download.Error));
        Assert.NotEmpty(result.Error!);
        Assert.Equal(status == 200 ? "half" : "old", File.ReadAllText(folder["old"]));
    }

    [Fact]
    public async Task This_machine_is_reached_without_a_proxy()
    {
        using var server = new TestServer(Answer("here"));
        var usual = HttpClient.DefaultProxy;
        HttpClient.DefaultProxy = new System.Net.WebProxy("http://127.0.0.1:9");
        try { Assert.Equal("here", (await Web.Get(server.Address, TestEnd)).Text); }
        finally { HttpClient.DefaultProxy = usual; }
    }

    [Theory]
    [InlineData("http", true)]
    [InlineData("ftp", false)]
    public async Task A_redirect_leads_to_web_addresses_only(string scheme, bool good)
    {
        using var target = new TestServer(Answer("there"));
        using var server = new TestServer(Answer("", "302 Found", "Location: " + target.Address.Replace("http", scheme)));
        Assert.Equal(good ? "there" : "", (await Web.Get(server.Address, TestEnd)).Text);
    }

    [Theory]
    [InlineData("")]
    [InlineData("no address")]
    [InlineData("/etc/passwd")]
    [InlineData("file:///etc/passwd")]
    [InlineData("http://127.0.0.1:1/")]
    public async Task Useless_addresses_are_failures(string address)
    {
        var result = await Web.Get(address, TestEnd);
        Assert.Equal((false, 0), (result.Succeeded, result.Status));
    }

    [Theory]
    [InlineData("new")]
    [InlineData("")]
    public async Task A_download_makes_folders_and_replaces_the_file(string body)
    {
        using var server = new TestServer(Answer(body));
        using var folder = new TestFolder();
        for (var i = 0; i < 2; i++)
        {
            Assert.True((await Download(server, folder["a/b/file"])).Succeeded);
            Assert.Equal(body, File.ReadAllText(folder["a/b/file"]));
            File.WriteAllText(folder["a/b/file"], "longer than before");
        }
    }

    static async Task<WebResult> Download(TestServer server, string path)
    {
        using var file = new FileSink(path);
        return await Web.Send(new(HttpMethod.Get, server.Address), file, token: TestEnd);
    }

    sealed class Recorder(Func<bool> receive) : WebSink(bufferSize: 2)
    {
        public string Seen { get; private set; } = "";

        protected internal override bool Receive(ReadOnlySpan<byte> piece)
        {
            Seen += Encoding.UTF8.GetString(piece) + "|";
            return receive();
        }

        protected internal override void Complete() => Seen += "end";
    }

    [Fact]
    public async Task A_sink_takes_pieces_and_one_end_and_can_stop()
    {
        Assert.Equal((true, "ab|c|end"), await Receive(Answer("abc"), () => true));
        Assert.Equal((true, "end"), await Receive(Answer(""), () => true));
        Assert.Equal((false, "ab|"), await Receive(Answer("abc"), () => false));
        Assert.Equal((false, "ab|"), await Receive(Answer("abc"), () => throw new IOException("disk full")));
        Assert.Equal((false, "ha|lf|"), await Receive(CutShort, () => true));
        Assert.Equal((false, ""), await Receive(Answer("abc", "404 Not Found"), () => true));

        static async Task<(bool, string)> Receive(string answer, Func<bool> receive)
        {
            using var server = new TestServer(answer);
            using var sink = new Recorder(receive);
            var result = await Web.Send(new(HttpMethod.Get, server.Address), sink, token: TestEnd);
            return (result.Succeeded, sink.Seen);
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf")]
    public async Task A_stalled_answer_ends_as_an_error_by_the_clock_and_as_a_cancellation_by_the_caller(string start)
    {
        using var server = new TestServer(start + Stall);
        Assert.Contains("30 seconds", await Expire(null));
        Assert.Contains("20 seconds", await Expire(TimeSpan.FromSeconds(20)));

        using var caller = new CancellationTokenSource();
        var cancelled = Web.Get(server.Address, caller.Token);
        caller.Cancel();
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => cancelled);
        Assert.True(cancelled.IsCanceled);

        async Task<string?> Expire(TimeSpan? limit)
        {
            var request = Web.Send(new(HttpMethod.Get, server.Address), limit: limit, token: TestEnd);
            while (!request.IsCompleted)
            {
                App.LoopClock.MoveTo(App.LoopClock.Now + TimeSpan.FromSeconds(1));
                App.LoopClock.FireDue();
                await Task.Delay(1, TestEnd);
            }
            return (await request).Error;
        }
    }

    [Fact]
    public async Task An_unknown_certificate_is_refused()
    {
        using var key = ECDsa.Create();
        using var certificate = new CertificateRequest("CN=127.0.0.1", key, HashAlgorithmName.SHA256)
            .CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));
        using var server = new TestServer(Answer("secret"), certificate);
        var result = await Web.Get(server.Address, TestEnd);

        Assert.False(result.Succeeded);
        Assert.Contains("certificate", result.Error);
        Assert.Empty(server.Request);
    }
}
