using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;

namespace Platform.Tests;

/// <summary>A web site of a few pages, which remembers who came with which headers.</summary>
sealed class Site : IDisposable
{
    readonly WebApplication host;
    readonly List<(string Method, string Path, string Token)> visits = [];

    public Site(params (string Path, string Html)[] pages)
    {
        foreach (var (path, html) in pages) Pages[path] = html;
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        host = builder.Build();
        host.Urls.Add("http://127.0.0.1:0");
        host.Run(Serve);
        Task.Run(() => host.StartAsync()).Wait();
    }

    /// <summary>The pages by their paths; one that is only an address leads there.</summary>
    public Dictionary<string, string> Pages { get; } = [];

    /// <summary>For how many seconds browsers may keep what they get here.</summary>
    public int KeptSeconds { get; init; }

    public string Address => host.Urls.First();

    /// <summary>The headers with which somebody came to a path, one for each visit; empty without any.</summary>
    public string[] Tokens(string path, string method = "GET")
    {
        lock (visits) return [.. visits.Where(visit => (visit.Method, visit.Path) == (method, path)).Select(visit => visit.Token)];
    }

    public void Dispose() => Task.Run(async () => await host.DisposeAsync()).Wait();

    async Task Serve(HttpContext visit)
    {
        lock (visits) visits.Add((visit.Request.Method, visit.Request.Path, visit.Request.Headers["Tovra-Auth"].ToString()));
        if (!Pages.TryGetValue(visit.Request.Path, out var page)) visit.Response.StatusCode = 404;
        else if (Uri.IsWellFormedUriString(page, UriKind.Absolute)) visit.Response.Redirect(page);
        else
        {
            visit.Response.ContentType = "text/html";
            visit.Response.Headers.CacheControl = $"max-age={KeptSeconds}";
            await visit.Response.WriteAsync(page);
        }
    }
}
