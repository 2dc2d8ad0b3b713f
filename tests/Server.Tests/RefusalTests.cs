using System.Net;
using System.Net.Sockets;

public sealed class RefusalTests : Home
{
    [Theory]
    [InlineData("startParty", "", FunctionError.NotFound)]
    [InlineData("tovrasdk-levelComplete", "", FunctionError.PermissionDenied)] // signed for nobody
    [InlineData("customAuthToken", "", null)]
    [InlineData("customAuthToken", "own", null)]
    [InlineData("customAuthToken", "somebody", FunctionError.PermissionDenied)]
    [InlineData("getGameAdUnitIdList", "own", FunctionError.PermissionDenied)]
    public async Task The_signature_covers_who_calls_and_that_one_is_refused_is_said_once(string function, string signer, FunctionError? expected)
    {
        await SignInGuestAsync();
        for (var i = 0; i < 2; i++) Assert.Equal(expected, (await TryCallAsync(function, signer: signer is "own" ? Uid : signer)).Error?.Status);
        Assert.Equal(expected is FunctionError.PermissionDenied ? 1 : 0, Refusals);
    }

    [Theory]
    [InlineData("customAuthToken")]
    [InlineData("tovrasdk-linkLimitedAccount")]
    public async Task Nobody_acts_for_another_account(string function)
    {
        var other = (await SignInAsync("create", new($"{function}@pelmora.test", "secret"))).User.Uid;
        await SignInGuestAsync();
        Assert.Equal(FunctionError.PermissionDenied, (await TryCallAsync(function, new() { ["uid"] = other }, signer: "")).Error?.Status);
        Session = null;
        Assert.Equal(FunctionError.Unauthenticated, (await TryCallAsync(function)).Error?.Status);
    }

    [Theory]
    [InlineData("functions/requiresUpgrade", "{", "INVALID_ARGUMENT")]
    [InlineData("functions/requiresUpgrade", "null", "INVALID_ARGUMENT")]
    [InlineData("functions/requiresUpgrade", """{"data":[1]}""", "INVALID_ARGUMENT")]
    [InlineData("functions/requiresUpgrade", "large", "OUT_OF_RANGE")]
    [InlineData("accounts/create", "not json", "\"code\":1")]
    [InlineData("accounts/create", "large", "\"code\":1")]
    [InlineData("accounts/open", "{}", "\"code\":1")]
    [InlineData("events", "{]", "INVALID_ARGUMENT")]
    [InlineData("events", """["\ud800"]""", "INVALID_ARGUMENT")] // half a letter
    [InlineData("events", "[1e999]", "INVALID_ARGUMENT")]
    [InlineData("nothing", "{}", "NOT_FOUND")]
    public async Task A_wrong_body_is_named(string path, string body, string expected) =>
        Assert.Contains(expected, await PostAsync(path, body is "large" ? new string(' ', 300_000) : body));

    [Fact]
    public async Task An_app_that_ends_in_the_middle_of_a_request_is_no_failure()
    {
        for (var i = 0; i < 20; i++)
        {
            using var client = new Socket(SocketType.Stream, ProtocolType.Tcp) { LingerState = new(true, 0) };
            client.Connect(Address.Host, Address.Port);
            client.Send("POST /events HTTP/1.1\r\nHost: localhost\r\nContent-Length: 9\r\nExpect: 100-continue\r\n\r\n"u8);
            client.Receive(new byte[100]); // Now the body is awaited.
        }
        await StopAsync();
        Assert.Empty(Failures);
    }

    [Theory]
    [InlineData("")]
    [InlineData("privacy?utm_source=Games_Android")]
    [InlineData("help-center/android")]
    [InlineData("store/apps/details?id=com.tovra.pelmora")]
    [InlineData("games/tavilo")]
    public async Task The_pages_of_the_app_are_there_and_load_nothing_from_elsewhere(string path)
    {
        using var http = new HttpClient();
        using var reply = await http.GetAsync(new Uri(Address, path), TestContext.Current.CancellationToken);
        var html = await reply.Content.ReadAsStringAsync(TestContext.Current.CancellationToken);
        Assert.Equal((HttpStatusCode.OK, "text/html"), (reply.StatusCode, reply.Content.Headers.ContentType?.MediaType));
        Assert.Contains("<h1>", html);
        Assert.DoesNotMatch("<script|src=\"(?!data:)|https?:|url\\(", html);
    }

    [Theory]
    [InlineData("https://pages.test", null, false)]
    [InlineData("null", null, false)]
    [InlineData("own", null, true)]
    [InlineData(null, "pages.test", false)] // a name that leads to this machine
    public async Task Pages_from_elsewhere_are_refused(string? origin, string? host, bool answered)
    {
        var reply = await PostAsync("accounts/providers", """{"email":"a@pelmora.test"}""", origin is "own" ? Address.GetLeftPart(UriPartial.Authority) : origin, host);
        Assert.Equal(answered, reply.StartsWith("{\"providers\""));
    }
}
