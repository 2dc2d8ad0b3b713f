using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Pelmora.Server;

/// <summary>The game's back end, running in this process and reachable from this machine only.</summary>
public sealed class Backend : IAsyncDisposable
{
    const int LargestBody = 256 * 1024;

    readonly WebApplication host;
    readonly Database database;

    Backend(WebApplication host, Database database, string signatureSecret)
    {
        this.host = host;
        this.database = database;
        SignatureSecret = signatureSecret;
        Address = new(host.Urls.Single());
    }

    /// <summary>Where it listens.</summary>
    public Uri Address { get; }

    /// <summary>What the app signs its calls with.</summary>
    public string SignatureSecret { get; }

    /// <summary>Starts it without holding up the calling thread.</summary>
    public static Task<Backend> StartAsync(BackendOptions options) => Task.Run(async () =>
    {
        var keys = Keys.Of(options.Folder);
        var database = new Database(Path.Combine(options.Folder, "rewards.db"));
        try
        {
            var tokens = new Tokens(keys.TokenKey, options.Clock);
            var accounts = new Accounts(database, tokens, options.Clock);
            var functions = new Functions(database, accounts, tokens, keys.SignatureSecret, options);
            var host = Host(options);
            host.Run(new Router(options, functions, accounts).AnswerAsync);
            await host.StartAsync();
            return new Backend(host, database, keys.SignatureSecret);
        }
        catch
        {
            database.Dispose();
            throw;
        }
    });

    /// <summary>Lets running calls end, then stops.</summary>
    public async ValueTask DisposeAsync()
    {
        await host.StopAsync();
        await host.DisposeAsync();
        database.Dispose();
    }

    static WebApplication Host(BackendOptions options)
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = LargestBody;
            kestrel.Listen(IPAddress.Loopback, options.Port);
        });
        builder.Services.AddSingleton<IHostLifetime, Guest>();
        return builder.Build();
    }

    /// <summary>Leaves the signals that end a process to the process, which isn't ours.</summary>
    sealed class Guest : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancel) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancel) => Task.CompletedTask;
    }
}
