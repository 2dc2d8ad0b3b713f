using System.Net.Http.Headers;
using System.Net.Http.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging;
using Pelmora.Protocol;
using Pelmora.Server;

namespace Pelmora.Bench;

/// <summary>A level completion, from the request to the stored and answered reward, and a bare endpoint beside it that commits one row.</summary>
static class LevelCompletion
{
    const int Guests = 40, Levels = 10;

    public static double Time()
    {
        var folder = Directory.CreateTempSubdirectory("pelmora-");
        var time = Task.Run(() => MeasureAsync(folder.FullName)).Result;
        folder.Delete(recursive: true);
        return time;
    }

    static async Task<double> MeasureAsync(string folder)
    {
        await using var backend = await Backend.StartAsync(new(folder));
        await using var bare = await StartBareAsync(folder);
        using var http = new HttpClient();
        List<double> ratios = [];
        for (var guest = 0; guest < Guests; guest++)
        {
            var account = await SignInAsync(http, backend, $"device-{guest}");
            double ours = 0, theirs = 0;
            for (var level = 0; level < Levels; level++)
            {
                ours += await SecondsAsync(http, Call(backend, "tovrasdk-levelComplete", new() { ["currenttimeutc"] = $"{DateTimeOffset.UtcNow.ToUnixTimeMilliseconds()}.{level}" }, account));
                theirs += await SecondsAsync(http, new(HttpMethod.Post, bare.Urls.First()));
            }
            ratios.Add(ours / theirs);
        }
        return Median.Of(ratios);
    }

    static async Task<WebApplication> StartBareAsync(string folder)
    {
        var connection = new SqliteConnection($"Data Source={folder}/bare.db");
        connection.Open();
        using var setup = new SqliteCommand("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; CREATE TABLE level (at INTEGER)", connection);
        setup.ExecuteNonQuery();
        var insert = new SqliteCommand("INSERT INTO level VALUES (1)", connection);

        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        var host = builder.Build();
        host.Urls.Add("http://127.0.0.1:0");
        host.MapPost("/", () => { insert.ExecuteNonQuery(); });
        await host.StartAsync();
        return host;
    }

    static async Task<AccountReply> SignInAsync(HttpClient http, Backend backend, string device)
    {
        using var guest = await http.SendAsync(Call(backend, "tovrasdk-signInToLimitedAccount", new() { ["tovradeviceguid"] = device }));
        var reply = await guest.Content.ReadFromJsonAsync(WireJson.Default.FunctionReply);
        var token = (string)((Dictionary<string, object?>)reply!.Result!)["token"]!;
        using var account = await http.PostAsJsonAsync(new Uri(backend.Address, "accounts/custom"), new(Token: token), WireJson.Default.AccountRequest);
        return (await account.Content.ReadFromJsonAsync(WireJson.Default.AccountReply))!;
    }

    static HttpRequestMessage Call(Backend backend, string name, Dictionary<string, object?> data, AccountReply? caller = null)
    {
        data[Signature.Key] = Signature.Of(data, caller?.User.Uid ?? "", backend.SignatureSecret);
        return new(HttpMethod.Post, new Uri(backend.Address, "functions/" + name))
        {
            Content = JsonContent.Create(new(data), WireJson.Default.FunctionRequest),
            Headers = { Authorization = caller is null ? null : new AuthenticationHeaderValue("Bearer", caller.IdToken) },
        };
    }

    static async Task<double> SecondsAsync(HttpClient http, HttpRequestMessage request)
    {
        var watch = Stopwatch.StartNew();
        using var response = await http.SendAsync(request);
        response.EnsureSuccessStatusCode();
        return watch.Elapsed.TotalSeconds;
    }
}
