using System.Collections.Concurrent;
using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;

/// <summary>What arrived at the back end.</summary>
record Request(string Path, string Authorization, string Body);

/// <summary>A back end that answers as a test wants, also wrongly, late or not at all.</summary>
sealed class FakeBackEnd : IDisposable
{
    /// <summary>Special answers: none at all, one that breaks off, and one that <see cref="Behind"/> gave but that never arrives; the next one does.</summary>
    public const string Silence = "(silence)", Break = "(break)", Lost = "(lost)";

    /// <summary>The paths at which this test has got an answer that a fake has invented.</summary>
    public static ConcurrentDictionary<string, bool> Invented { get; } = [];

    static readonly Lock counting = new();
    static int silent;

    readonly HttpClient forward = new();
    readonly WebApplication host;
    readonly List<Request> requests = [];

    public FakeBackEnd()
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        host = builder.Build();
        host.Urls.Add("http://127.0.0.1:0");
        host.Run(Serve);
        Task.Run(() => host.StartAsync()).Wait();
    }

    public Uri Address => new(host.Urls.First());

    /// <summary>Another back end that answers to all that has no answer here. When it is gone, so is the network.</summary>
    public Uri? Behind { get; set; }

    /// <summary>Gives the answer to a function by its name, or null for a function that it has no answer to.</summary>
    public Func<string, Dictionary<string, object?>?>? Functions { get; set; }

    /// <summary>What is answered to each path: the status and the body.</summary>
    public ConcurrentDictionary<string, (int Status, string Body)> Answers { get; } = [];

    public Request[] Requests
    {
        get
        {
            lock (requests) return [.. requests];
        }
    }

    /// <summary>An account as the back end tells it.</summary>
    public static (int, string) Account(string uid, string idToken = "id", string refreshToken = "refresh", string? email = null) => (200,
        JsonSerializer.Serialize(new(idToken, refreshToken, 3600, new(uid, email, null, [new("password", uid, email)])), WireJson.Default.AccountReply));

    public static (int, string) Refusal(AuthError code) =>
        (400, JsonSerializer.Serialize(new(new(code, "No.")), WireJson.Default.AccountRefusal));

    public void Dispose() => Task.Run(async () => await host.DisposeAsync()).Wait();

    async Task Serve(HttpContext call)
    {
        var path = call.Request.Path.Value!.TrimStart('/');
        using var reader = new StreamReader(call.Request.Body);
        var body = await reader.ReadToEndAsync();
        (int Status, string Body) answer;
        bool known;
        lock (requests)
        {
            requests.Add(new(path, call.Request.Headers.Authorization.ToString(), body));
            known = Answers.TryGetValue(path, out answer);
        }
        if (answer.Body == Lost)
        {
            Answers.TryRemove(path, out _);
            await Forward(call.Request, path, body);
            call.Abort();
            return;
        }
        if (!known && AnswerOfFunction(path) is { } result) (known, answer) = (true, result);
        if (known) Invented[path] = true;
        else answer = Behind is null ? (404, "") : await Forward(call.Request, path, body);
        if (answer.Body == Silence)
        {
            CountSilent(1);
            try { await Task.Delay(Timeout.Infinite, call.RequestAborted); }
            finally { CountSilent(-1); }
        }
        call.Response.StatusCode = answer.Status;
        if (answer.Body == Break)
        {
            call.Response.ContentLength = 100;
            await call.Response.WriteAsync("{");
            await call.Response.Body.FlushAsync();
            call.Abort();
            return;
        }
        if (answer.Body != "") await call.Response.WriteAsync(answer.Body); // Writing into a 204 breaks the connection.
    }

    /// <summary>Lets time fly as long as any call gets no answer; one may end only after the next has begun.</summary>
    static void CountSilent(int more)
    {
        lock (counting) Headless.AwaitsAnswers = (silent += more) == 0;
    }

    (int, string)? AnswerOfFunction(string path) =>
        path.Split('/') is ["functions", var name] && Functions?.Invoke(name) is { } result
            ? (200, JsonSerializer.Serialize(new(result), WireJson.Default.FunctionReply)) : null;

    async Task<(int, string)> Forward(HttpRequest request, string path, string body)
    {
        using var message = new HttpRequestMessage(new(request.Method), new Uri(Behind!, path)) { Content = new StringContent(body) };
        message.Headers.TryAddWithoutValidation("Authorization", request.Headers.Authorization.ToString());
        try
        {
            using var answer = await forward.SendAsync(message);
            return ((int)answer.StatusCode, await answer.Content.ReadAsStringAsync());
        }
        catch (HttpRequestException)
        {
            return (200, Break);
        }
    }
}
