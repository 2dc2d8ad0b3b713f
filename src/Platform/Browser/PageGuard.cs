using System.Text.Json;
using System.Text.Json.Nodes;

namespace Pelmora.Platform;

/// <summary>Decides which site gets the headers and is listened to: that of the address which the app has loaded last, but no frame within it.</summary>
sealed class PageGuard(PageWire wire)
{
    readonly HashSet<string> blocked = [];

    /// <summary>The address that the app has loaded last.</summary>
    public string Home { private get; set; } = "";

    /// <inheritdoc cref="IWebPage.Headers"/>
    public IReadOnlyDictionary<string, string> Headers { private get; set; } = new Dictionary<string, string>();

    /// <summary>Whether an address is of the site that the app has loaded last.</summary>
    public bool IsHome(string address) => SiteOf(address) is { } site && site == SiteOf(Home);

    /// <inheritdoc cref="IWebPage.Block"/>
    public void Block(string host)
    {
        if (!blocked.Add(host)) return;
        var patterns = blocked.Select(host => (JsonNode)new JsonObject { ["urlPattern"] = $"*://{host}:*/*", ["block"] = true });
        wire.Ask("Network.setBlockedURLs", new() { ["urlPatterns"] = new JsonArray([.. patterns]) });
    }

    /// <summary>Answers a request that waits, of the page or of a frame within it.</summary>
    public void Answer(JsonElement paused, bool isFrame)
    {
        var (answer, request) = (new JsonObject { ["requestId"] = paused.Text("requestId") }, paused.Get("request"));
        var (address, headers) = (request.Text("url"), request.Get("headers"));
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && blocked.Contains(uri.Host))
        {
            answer["errorReason"] = "Aborted";
            wire.Ask("Fetch.failRequest", answer);
            return;
        }
        // Another site may lead here, but not do anything here in the player's name.
        if (!isFrame && IsHome(address) && (request.Text("method") == "GET" || IsHome(headers.Text("Origin"))))
        {
            var own = headers.EnumerateObject().Select(header => (header.Name, header.Value.GetString()!));
            answer["headers"] = new JsonArray([.. own.Concat(Headers.Select(header => (header.Key, header.Value)))
                .Select(header => new JsonObject { ["name"] = header.Item1, ["value"] = header.Item2 })]);
        }
        wire.Ask("Fetch.continueRequest", answer); // A redirect from there is asked for anew, without what was added.
    }

    static (string, string, int)? SiteOf(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https" ? (uri.Scheme, uri.IdnHost, uri.Port) : null;
}
