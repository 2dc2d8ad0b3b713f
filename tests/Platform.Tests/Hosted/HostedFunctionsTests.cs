/*
 * Sends function calls to a fake server and checks what goes over the wire, how replies become
 * .NET values and how failures become FunctionError codes. The requests travel in real time, but
 * calls complete and run out of time in the app's frames. Tests of a silent server therefore wait
 * for the request to arrive and then move the app's clock with Frame. Two cases are sent twice: a
 * refused token, and a paying call without an answer.
 */
using System.Text.Json.Nodes;

namespace Platform.Tests;

public sealed class HostedFunctionsTests : IDisposable
{
    readonly FakeBackEnd server = new();
    readonly Headless app = new();

    public HostedFunctionsTests() => HostedApp.Connect(server.Address, "SECRET");

    public void Dispose()
    {
        app.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_call_brings_its_values_there_and_the_reply_back_in_a_later_frame()
    {
        server.Answers["functions/tovrasdk-any"] = (200, """{"result": {"whole": 5, "fraction": 5.0, "text": "Zoë", "list": [true, null, {}]}}""");
        Dictionary<string, object?> data = new() { ["score"] = 7, ["rate"] = 2.0, ["who"] = "me" };
        var call = HostedFunctions.CallAsync("tovrasdk-any", data);
        // The data is emptied while the call is under way. The full body further down shows that
        // CallAsync doesn't read the dictionary after it has returned.
        data.Clear();
        // No frames run during this wait, so the request goes out without them while the call
        // itself stays open.
        Waits.For(() => server.Requests.Length == 1);
        Assert.False(call.IsCompleted);

        var reply = Assert.IsType<Dictionary<string, object?>>(app.End(call));
        // The way a number is written decides its type: 5 becomes a long and 5.0 a double.
        Assert.Equal((5L, 5.0, "Zoë"), (reply["whole"], reply["fraction"], reply["text"]));
        Assert.Equal([true, null, new Dictionary<string, object?>()], Assert.IsType<List<object?>>(reply["list"]));
        var sent = server.Requests.Single();
        Assert.Equal("", sent.Authorization);
        // The comparison is of JSON trees, so neither spaces nor the order of the keys matter.
        Assert.True(JsonNode.DeepEquals(JsonNode.Parse("""{"data": {"score": 7, "rate": 2.0, "who": "me"}}"""), JsonNode.Parse(sent.Body)));
    }

    [Fact]
    public void A_call_tells_who_is_signed_in()
    {
        server.Answers["accounts/custom"] = FakeBackEnd.Account("ann", idToken: "a.b.c");
        // A successful answer without a result is no error; the call brings null.
        server.Answers["functions/any"] = (200, "{}");
        app.End(HostedAuth.SignInWithCustomTokenAsync("token"));
        Assert.Null(app.End(HostedFunctions.CallAsync("any", new Dictionary<string, object?>())));
        Assert.Equal("Bearer a.b.c", server.Requests[^1].Authorization);
    }

    [Fact]
    public void A_call_whose_token_is_refused_goes_out_once_more_with_a_new_one()
    {
        server.Answers["accounts/custom"] = FakeBackEnd.Account("ann", idToken: "old");
        server.Answers["accounts/refresh"] = FakeBackEnd.Account("ann", idToken: "new");
        // The server refuses every token, so the second refusal is final. One renewal and two
        // calls are all that happens, and there is no endless loop.
        server.Answers["functions/any"] = (401, """{"error": {"status": "UNAUTHENTICATED", "message": "Who?"}}""");
        app.End(HostedAuth.SignInWithCustomTokenAsync("token"));
        Assert.Equal(FunctionError.Unauthenticated, app.Failure<FunctionException>(HostedFunctions.CallAsync("any", new Dictionary<string, object?> { ["a"] = 1 })).Code);
        var calls = server.Requests.Where(request => request.Path == "functions/any").ToArray();
        Assert.Equal(["Bearer old", "Bearer new"], calls.Select(call => call.Authorization));
        Assert.Equal(calls[0].Body, calls[1].Body);
    }

    [Fact]
    public void A_call_that_pays_goes_out_once_more_when_no_answer_comes()
    {
        server.Answers["functions/any"] = (200, FakeBackEnd.Silence);
        var call = HostedFunctions.CallAsync("any", new Dictionary<string, object?> { ["a"] = 1 }, pays: true);
        app.Until(() => server.Requests.Length == 1);
        // After ten seconds of silence the same request goes out again. From there the call waits
        // on: at 59 seconds it is still open, at 60 it fails.
        app.Frame(10);
        app.Until(() => server.Requests.Length == 2);
        app.Frame(59);
        Assert.False(call.IsCompleted);
        app.Frame(1);
        Assert.Equal(FunctionError.DeadlineExceeded, app.Failure<FunctionException>(call).Code);
        // Path, authorization and body are the same in both attempts.
        Assert.Equal(server.Requests[0], server.Requests[1]);

        // An error is an answer too, so nothing is repeated: two requests from before and this one
        // make three.
        server.Answers["functions/any"] = (404, """{"error": {"status": "NOT_FOUND", "message": "That is an answer."}}""");
        app.Failure<FunctionException>(HostedFunctions.CallAsync("any", new Dictionary<string, object?>(), pays: true));
        Assert.Equal(3, server.Requests.Length);
    }

    /// <summary>
    /// A failure keeps its own code and message only if the status text is a known one. Anything
    /// else, such as HTML, a bare null or the status "NEW", becomes Unknown, with the HTTP status
    /// in the message. A broken connection and silence have codes of their own.
    /// </summary>
    [Theory]
    [InlineData(404, """{"error": {"status": "NOT_FOUND", "message": "No such function."}}""", FunctionError.NotFound, "No such function.")]
    [InlineData(200, "<html>Welcome to the hotel</html>", FunctionError.Unknown, "can be read (200)")]
    [InlineData(200, "null", FunctionError.Unknown, "can be read (200)")]
    [InlineData(502, "Bad gateway", FunctionError.Unknown, "can be read (502)")]
    [InlineData(500, "{}", FunctionError.Unknown, "can be read (500)")]
    [InlineData(400, """{"error": {"status": "NEW", "message": "?"}}""", FunctionError.Unknown, "can be read (400)")]
    [InlineData(200, FakeBackEnd.Break, FunctionError.Internal, "The Internet connection appears to be offline.")]
    [InlineData(200, FakeBackEnd.Silence, FunctionError.DeadlineExceeded, "within 10 seconds")]
    public void Each_failure_is_clear(int status, string answer, FunctionError code, string message)
    {
        server.Answers["functions/any"] = (status, answer);
        var call = HostedFunctions.CallAsync("any", new Dictionary<string, object?>());
        if (answer == FakeBackEnd.Silence)
        {
            // The clock may move only once the request has arrived; otherwise the time could run
            // out before the server had been asked.
            app.Until(() => server.Requests.Length == 1);
            app.Frame(59);
            Assert.False(call.IsCompleted);
            app.Frame(1);
        }
        var failure = app.Failure<FunctionException>(call);
        Assert.Equal(code, failure.Code);
        Assert.Contains(message, failure.Message);
    }

    [Fact]
    public void Without_a_back_end_the_app_is_offline()
    {
        // With the server gone the connection fails, which gives the same code and message as one
        // that breaks off midway.
        server.Dispose();
        var failure = app.Failure<FunctionException>(HostedFunctions.CallAsync("any", new Dictionary<string, object?>()));
        Assert.Equal((FunctionError.Internal, "The Internet connection appears to be offline."), (failure.Code, failure.Message));
    }
}
