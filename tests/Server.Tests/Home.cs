using System.Diagnostics;
using System.Net.Http.Headers;
using Microsoft.Data.Sqlite;

/// <summary>Each test has a back end with a folder and a clock of its own, and an app that calls it as a player's would.</summary>
public abstract class Home : IAsyncLifetime
{
    /// <summary>What a full reward bar brings.</summary>
    protected const long Bar = Content.LevelPoints;

    readonly HttpClient http = new();
    readonly List<Process> processes = [];
    Backend? backend;
    int calls;

    protected string Folder { get; } = Directory.CreateTempSubdirectory("pelmora-").FullName;

    protected string Database => Path.Combine(Folder, "rewards.db");

    protected Clock Clock { get; } = new();

    protected List<Exception> Failures { get; } = [];

    /// <summary>The mails that the back end has sent.</summary>
    protected List<Mail> Mails { get; } = [];

    /// <summary>How often the back end has said that a signature was refused.</summary>
    protected int Refusals { get; private set; }

    protected Uri Address { get; set; } = null!;

    protected string Secret { get; private set; } = null!;

    /// <summary>The sign-in that goes with each request; none while nobody is signed in.</summary>
    protected AccountReply? Session { get; set; }

    protected string Uid => Session?.User.Uid ?? "";

    /// <summary>The values that go with each call of a function.</summary>
    protected Dictionary<string, object?> Envelope { get; } = new() { ["tovradeviceguid"] = "device-1", ["bundleid"] = "com.tovra.pelmora" };

    /// <summary>The streak points that come with so many points, at a tier.</summary>
    protected static long Bonus(long points, int tier = 0) => (long)Math.Ceiling(points * Content.StreakLevels[tier].Bonus);

    public async ValueTask InitializeAsync()
    {
        backend = await Backend.StartAsync(new(Folder) { Clock = Clock, Failed = Failures.Add, Mailed = Mails.Add, SignatureRefused = () => Refusals++ });
        (Address, Secret) = (backend.Address, backend.SignatureSecret);
    }

    protected async Task StopAsync()
    {
        if (backend is not null) await backend.DisposeAsync();
        backend = null;
    }

    /// <summary>What had to be done when the back end started.</summary>
    protected Repair? Repair => backend?.Repair;

    /// <summary>Starts the back end as a process of its own, in the same folder and with the machine's clock.</summary>
    protected async Task<Process> StartProcessAsync()
    {
        Clock.Now = DateTimeOffset.UtcNow;
        var process = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Pelmora.Server"), ["--data", Folder])
        {
            RedirectStandardOutput = true, Environment = { ["DOTNET_EnableDiagnostics"] = "0" }, // Else a killed process leaves its pipes behind.
        })!;
        processes.Add(process);
        Address = new((await process.StandardOutput.ReadLineAsync())!.Split(' ', ',')[2]);
        return process;
    }

    /// <summary>Calls a function; signed for the caller unless told otherwise.</summary>
    protected Task<FunctionReply> TryCallAsync(string name, Dictionary<string, object?>? own = null, string? signer = null)
    {
        Dictionary<string, object?> data = new(Envelope) { ["currenttimeutc"] = $"{Clock.Now.ToUnixTimeMilliseconds()}.{Interlocked.Increment(ref calls)}" };
        foreach (var (key, value) in own ?? []) data[key] = value;
        data[Signature.Key] = Signature.Of(data, signer ?? Uid, Secret);
        return SendAsync(name, data);
    }

    /// <summary>Lets time pass, as an app does that is open all the while.</summary>
    protected async Task WalkAsync(TimeSpan time)
    {
        Clock.Now += time;
        await SignInAsync("refresh", new(RefreshToken: Session!.RefreshToken));
    }

    /// <summary>Calls a function with these values and no others.</summary>
    protected async Task<FunctionReply> SendAsync(string name, Dictionary<string, object?> data) =>
        JsonSerializer.Deserialize(await PostAsync("functions/" + name, JsonSerializer.Serialize(new(data), WireJson.Default.FunctionRequest)), WireJson.Default.FunctionReply)!;

    /// <summary>Calls a function that answers.</summary>
    protected async Task<Dictionary<string, object?>> CallAsync(string name, Dictionary<string, object?>? data = null, string? signer = null)
    {
        var reply = await TryCallAsync(name, data, signer);
        Assert.Null(reply.Error);
        return Assert.IsType<Dictionary<string, object?>>(reply.Result);
    }

    /// <summary>Does an account operation; null when it went well.</summary>
    protected async Task<AuthError?> TryAsync(string operation, AccountRequest request)
    {
        var body = await PostAsync("accounts/" + operation, JsonSerializer.Serialize(request, WireJson.Default.AccountRequest));
        if (body.StartsWith("{\"error\"")) return JsonSerializer.Deserialize(body, WireJson.Default.AccountRefusal)!.Error.Code;
        if (body.StartsWith("{\"idToken\"")) Session = JsonSerializer.Deserialize(body, WireJson.Default.AccountReply);
        return null;
    }

    /// <summary>Does an account operation that goes well and signs somebody in.</summary>
    protected async Task<AccountReply> SignInAsync(string operation, AccountRequest request)
    {
        Assert.Null(await TryAsync(operation, request));
        return Session!;
    }

    /// <summary>Signs the device's guest in, as an app does that starts.</summary>
    protected async Task<string> SignInGuestAsync()
    {
        Session = null;
        var guest = await CallAsync("tovrasdk-signInToLimitedAccount");
        await SignInAsync("custom", new(Token: (string)guest["token"]!));
        Assert.Equal(guest["luid"], Uid);
        return Uid;
    }

    /// <summary>Asks the database itself.</summary>
    protected string? Sql(string text)
    {
        using var connection = new SqliteConnection($"Data Source={Database};Pooling=False");
        connection.Open();
        using var command = new SqliteCommand(text, connection);
        return Convert.ToString(command.ExecuteScalar());
    }

    /// <summary>Keeps the database to itself until it is disposed.</summary>
    protected IDisposable LockDatabase()
    {
        var connection = new SqliteConnection($"Data Source={Database};Pooling=False");
        connection.Open();
        new SqliteCommand("BEGIN EXCLUSIVE", connection).ExecuteNonQuery();
        return connection;
    }

    /// <summary>Gives up all calls that have no answer yet.</summary>
    protected void Leave() => http.CancelPendingRequests();

    protected async Task<HttpResponseMessage> GetAsync(string address)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, new Uri(Address, address));
        Authorize(request);
        return await http.SendAsync(request);
    }

    protected async Task<string> PostAsync(string path, string body, string? origin = null, string? host = null)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, new Uri(Address, path)) { Content = new StringContent(body) };
        Authorize(request);
        if (origin is not null) request.Headers.Add("Origin", origin);
        request.Headers.Host = host;
        using var response = await http.SendAsync(request);
        return await response.Content.ReadAsStringAsync();
    }

    void Authorize(HttpRequestMessage request)
    {
        if (Session is not null) request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", Session.IdToken);
    }

    public async ValueTask DisposeAsync()
    {
        http.Dispose();
        foreach (var process in processes)
        {
            process.Kill();
            process.WaitForExit();
        }
        await StopAsync();
        Directory.Delete(Folder, recursive: true);
        Assert.Empty(Failures);
    }
}

/// <summary>A clock that a test sets.</summary>
public sealed class Clock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2030, 1, 1, 12, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Now;
}
