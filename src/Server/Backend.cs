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
    readonly Opened opened;

    Backend(WebApplication host, Opened opened)
    {
        this.host = host;
        this.opened = opened;
        Address = new(host.Urls.Single());
    }

    /// <summary>Where the back end listens.</summary>
    public Uri Address { get; }

    /// <summary>What the app signs its calls with.</summary>
    public string SignatureSecret => opened.SignatureSecret;

    /// <summary>What had to be done at the start because accounts and points were damaged; nothing as a rule.</summary>
    public Repair? Repair => opened.Database.Repair;

    /// <summary>Starts a back end without holding up the calling thread. Where nothing can be kept it fails with a <see cref="DiskException"/>.</summary>
    public static Task<Backend> StartAsync(BackendOptions options) => Task.Run(async () =>
    {
        WebApplication? host = null;
        var opening = Task.Run(() => Open(options, () => new(host!.Urls.Single()))); // Opening takes as long as the server does, so both go on at once.
        host = Host(options);
        try
        {
            host.Run(async context => await (await opening).Router.AnswerAsync(context));
            await Task.WhenAll(host.StartAsync(), opening);
            return new Backend(host, await opening);
        }
        catch (Exception error)
        {
            await host.DisposeAsync();
            if (opening.IsCompletedSuccessfully) (await opening).Database.Dispose();
            if (DiskException.Behind(error) is { } disk) throw disk;
            throw;
        }
    });

    /// <summary>Lets running calls end, then stops.</summary>
    public async ValueTask DisposeAsync()
    {
        await host.StopAsync();
        await host.DisposeAsync();
        opened.Database.Dispose();
    }

    static Opened Open(BackendOptions options, Func<Uri> home)
    {
        using var turn = FolderLock.Take(options.Folder);
        var keys = Keys.Of(options.Folder);
        var database = new Database(Path.Combine(options.Folder, "rewards.db"), options.Failed);
        var tokens = new Tokens(keys.TokenKey, options.Clock);
        var outbox = new Outbox(options);
        var accounts = new Accounts(database, tokens, new(() => new(options, home)));
        var reset = new PasswordReset(database, tokens, home, outbox);
        var standIns = Provider.All.ToDictionary(provider => provider.Path, provider => new StandIn(provider, database, options.Clock, home));
        var functions = new Functions(database, accounts, tokens, keys.SignatureSecret, outbox, home, options);
        var pages = new PlayerPages(database, accounts, tokens, home, options.Clock);
        return new(new(options, functions, accounts, reset, pages, standIns), database, keys.SignatureSecret);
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
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = TimeSpan.FromSeconds(2)); // A player who quits doesn't wait.
        return builder.Build();
    }

    sealed record Opened(Router Router, Database Database, string SignatureSecret);

    /// <summary>Leaves the signals that end a process to the process, which isn't ours.</summary>
    sealed class Guest : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancel) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancel) => Task.CompletedTask;
    }
}
