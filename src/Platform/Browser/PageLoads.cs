using System.Text.Json;

namespace Pelmora.Platform;

/// <summary>The loads that the app asks a page for, of which the last one counts, and the way back.</summary>
sealed class PageLoads(PageWire wire)
{
    const string Empty = "about:blank";

    static readonly TimeSpan patience = TimeSpan.FromSeconds(3);

    Load? current;

    // What the browser calls the document that was complete last, and the one that a server refused last, with the reason.
    string complete = "";
    (string Document, string Reason) refusal;
    (int Entry, string Address)? before;

    /// <summary>Raised as those of <see cref="IWebPage"/>.</summary>
    public event Action<string> Started = delegate { }, Loaded = delegate { }, Refused = delegate { }, Failed = delegate { };

    /// <summary>The page hangs and can't even be thrown out.</summary>
    public event Action Stuck = delegate { };

    /// <inheritdoc cref="IWebPage.CanGoBack"/>
    public bool CanGoBack => before is not null;

    /// <inheritdoc cref="IWebPage.Load"/>
    public void Begin(string address)
    {
        if (address == Empty || Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https") BeginAsync(new(address, null));
        else Fail("This is no address of a web page.");
    }

    /// <inheritdoc cref="IWebPage.GoBack"/>
    public void GoBack()
    {
        if (before is var (entry, address)) BeginAsync(new(address, entry));
    }

    /// <inheritdoc cref="IWebPage.Stop"/>
    public void Stop()
    {
        current = null;
        wire.Ask("Page.stopLoading");
    }

    /// <summary>After the page has crashed: loads what waits for that; answers whether there is something.</summary>
    public bool GoOn()
    {
        if (current is not { IsAsked: false } load) return false;
        Ask(load);
        return true;
    }

    /// <summary>Hears what the browser tells of the page itself.</summary>
    public void Take(string name, JsonElement facts)
    {
        switch (name)
        {
            case "Page.frameNavigated" when current is { Document: not null } load:
                // Besides going back, it can be a page that leads on to another one before it is complete.
                load.Document = facts.Get("frame").Text("loaderId");
                if (facts.Get("frame").Text("unreachableUrl") != "" && refusal.Document != load.Document) Fail("The page can't be reached.");
                break;
            case "Page.navigatedWithinDocument":
                if (current is { Document: "" } back) back.Document = complete;
                break;
            case "Page.lifecycleEvent" when facts.Text("name") == "load": complete = facts.Text("loaderId"); break;
            case "Network.responseReceived" when facts.Text("type") == "Document" && facts.Get("response", "status").GetInt32() is >= 400 and var status:
                refusal = (facts.Text("loaderId"), $"{status} {facts.Get("response").Text("statusText")}".TrimEnd());
                break;
            default: return;
        }
        Update();
    }

    /// <summary>Loads once the page answers. One whose script never ends doesn't, not even to another address: it is thrown out before.</summary>
    async void BeginAsync(Load load)
    {
        current = load;
        Started(load.Address);
        wire.Ask("Runtime.evaluate", new() { ["expression"] = "0" }, _ => Ask(load));
        if (!wire.IsOpen) return; // The page is only being made.
        await Pause();
        if (!Hangs()) return;
        Log.Warning("A web page hangs and is thrown out.");
        wire.Ask("Page.crash");
        await Pause();
        if (Hangs()) Stuck();

        bool Hangs() => load == current && !load.IsAsked;
        static async Task Pause() =>
            await Task.Delay(patience, App.Clock, App.Exit).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
    }

    void Ask(Load load)
    {
        if (load != current || load.IsAsked) return;
        load.IsAsked = true;
        if (load.Entry is { } entry)
        {
            load.Document = "";
            wire.Ask("Page.navigateToHistoryEntry", new() { ["entryId"] = entry });
        }
        else wire.Ask("Page.navigate", new() { ["url"] = load.Address }, answer =>
        {
            if (load != current) return;
            load.Document = answer.Text("loaderId") is { Length: > 0 } document ? document : complete; // It may be only another place on the same page.
            if (answer.Text("errorText") is { Length: > 0 } error && refusal.Document != load.Document) Fail(error);
            else Update();
        });
    }

    void Fail(string error)
    {
        current = null;
        Failed(error);
    }

    /// <summary>Finds out where the page stands: whether there is a way back, and whether the load has ended.</summary>
    void Update() => wire.Ask("Page.getNavigationHistory", answered: history =>
    {
        var at = history.Get("currentIndex") is { ValueKind: JsonValueKind.Number } index ? index.GetInt32() : 0;
        before = at > 0 && history.Get("entries")[at - 1] is var entry && entry.Text("url") is not Empty and var address ? (entry.Get("id").GetInt32(), address) : null;
        if (current is not { Document: { } document } load || document != refusal.Document && document != complete) return;
        current = null;
        if (document == refusal.Document) Refused(refusal.Reason);
        else Loaded(load.Address);
    });

    /// <param name="address">Where it leads.</param>
    /// <param name="entry">Its place in the page's history, if it leads back.</param>
    sealed class Load(string address, int? entry)
    {
        public string Address => address;

        public int? Entry => entry;

        public bool IsAsked { get; set; }

        /// <summary>What the browser calls the document that comes: none until it has said so, empty when it is whichever comes next.</summary>
        public string? Document { get; set; }
    }
}
