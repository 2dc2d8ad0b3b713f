using System.Text.Json;
using System.Text.Json.Nodes;

namespace Pelmora.Platform;

// Who gets the headers and is listened to: only the site of the address that was loaded last, and no frame within a page.
sealed partial class BrowserPage
{
    readonly HashSet<string> blocked = [];
    string openedAddress = "";
    Uri? home;

    public IReadOnlyDictionary<string, string> Headers { private get; set; } = new Dictionary<string, string>();

    public void Block(string host)
    {
        if (!blocked.Add(host)) return;
        var patterns = blocked.Select(host => (JsonNode)new JsonObject { ["urlPattern"] = $"*://{host}:*/*", ["block"] = true });
        Ask("Network.setBlockedURLs", new() { ["urlPatterns"] = new JsonArray([.. patterns]) });
    }

    /// <summary>The page has opened a window, for which there is no room: what it should show comes here.</summary>
    internal void TakeWindow(string frame)
    {
        if (frame == Target && Uri.TryCreate(openedAddress, UriKind.Absolute, out var uri) && uri.Scheme is not ("about" or "blob" or "data" or "javascript"))
            Ask("Runtime.evaluate", new() { ["expression"] = $"location = {JsonValue.Create(openedAddress).ToJsonString()}", ["userGesture"] = true });
    }

    void AnswerRequest(JsonElement paused)
    {
        var (id, request) = (paused.Text("requestId"), paused.Get("request"));
        if (Uri.TryCreate(request.Text("url"), UriKind.Absolute, out var uri) && blocked.Contains(uri.Host))
        {
            Ask("Fetch.failRequest", new() { ["requestId"] = id, ["errorReason"] = "Aborted" });
            return;
        }
        var answer = new JsonObject { ["requestId"] = id };
        var headers = request.Get("headers");
        // Another site may lead here, but not do anything here in the player's name.
        if (paused.Text("frameId") == Target && IsHome(request.Text("url")) && (request.Text("method") == "GET" || IsHome(headers.Text("Origin"))))
        {
            var own = headers.EnumerateObject().Select(header => (header.Name, header.Value.GetString()!));
            answer["headers"] = new JsonArray([.. own.Concat(Headers.Select(header => (header.Key, header.Value)))
                .Select(header => new JsonObject { ["name"] = header.Item1, ["value"] = header.Item2 })]);
        }
        Ask("Fetch.continueRequest", answer); // A redirect from there is asked for anew, without what was added.
    }

    void TakeCall(string call)
    {
        if (call.Split('\n', 3) is not [var what, var site, var text]) return;
        if (what == "left") Focus.Move(back: text != "");
        else if (!IsHome(site)) Log.Warning("A web page of another site has sent something. It was ignored.");
        else if (what == "posted") Posted(text);
        else Hooked(text);
    }

    bool IsHome(string site) => home?.Scheme is "http" or "https" && Uri.TryCreate(site, UriKind.Absolute, out var other)
        && (other.Scheme, other.IdnHost, other.Port) == (home.Scheme, home.IdnHost, home.Port);
}
