using System.ComponentModel;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Pelmora.Platform;

/// <summary>The browser that draws all web pages of the app.</summary>
sealed class Browser : IDisposable
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(25);

    readonly BrowserProgram program;
    readonly BrowserWire wire;
    readonly List<BrowserPage> pages = [];
    string context = "";

    Browser(string path)
    {
        program = new(path);
        wire = new(program.Input, program.Output);
        wire.Told += Take;
        wire.Pictured += Show;
    }

    /// <summary>Whether the browser has ended.</summary>
    public bool HasEnded { get; private set; }

    /// <summary>Starts the first program that is a browser, and takes those away that aren't; none when no one is.</summary>
    public static async Task<Browser?> StartAsync(List<string> programs)
    {
        while (programs.Count > 0)
        {
            if (await TryAsync(programs[0]) is { } browser) return browser;
            if (!App.Running) return null;
            Log.Warning($"{programs[0]} is no browser that shows pages in the game.");
            programs.RemoveAt(0);
        }
        return null;
    }

    /// <summary>Makes a page, which is told when it is there.</summary>
    public void Open(BrowserPage page)
    {
        pages.Add(page);
        wire.Ask("Target.createTarget", new() { ["url"] = "about:blank", ["browserContextId"] = context, ["newWindow"] = true }, answered: made =>
        {
            var target = made.Text("targetId");
            wire.Ask("Target.attachToTarget", new() { ["targetId"] = target, ["flatten"] = true }, answered: attached => page.Attach(target, attached.Text("sessionId")));
        });
    }

    /// <summary>Closes a page. After the last one the browser ends: it takes as much memory as the game itself.</summary>
    public void Close(BrowserPage page)
    {
        pages.Remove(page);
        if (pages.Count > 0 || HasEnded) CloseTarget(page.Target);
        else Leave();
    }

    /// <inheritdoc cref="BrowserWire.Ask"/>
    public void Ask(string method, JsonObject? arguments = null, string session = "", Action<JsonElement>? answered = null) =>
        wire.Ask(method, arguments, session, answered);

    /// <summary>Forgets what the pages have fetched; they share it, so any of them will do.</summary>
    public void ClearCache()
    {
        if (pages.Find(page => page.Session != "") is { } page) wire.Ask("Network.clearBrowserCache", session: page.Session);
    }

    /// <summary>Ends a browser that hangs; its pages are told.</summary>
    public void Kill() => program.Kill();

    public void Dispose()
    {
        HasEnded = true;
        program.Dispose();
    }

    void Leave()
    {
        HasEnded = true;
        Task.Run(program.Dispose);
    }

    static async Task<Browser?> TryAsync(string path)
    {
        Browser browser;
        try
        {
            browser = await Task.Run(() => new Browser(path));
        }
        catch (Exception error) when (error is Win32Exception or IOException or UnauthorizedAccessException)
        {
            return null;
        }
        var ready = MainThread.Completion<bool>();
        browser.wire.Ask("Browser.getVersion", answered: told => WebPages.DrawnBy = (Path.GetFileName(path), told.Text("product").Split('/')[^1]));
        browser.wire.Ask("Target.createBrowserContext", new() { ["proxyServer"] = "direct://", ["disposeOnDetach"] = true }, answered: made =>
        {
            browser.context = made.Text("browserContextId");
            browser.wire.Ask("Target.setDiscoverTargets", new() { ["discover"] = true });
            browser.wire.Ask("Browser.setDownloadBehavior", new() { ["behavior"] = "deny", ["browserContextId"] = browser.context });
            browser.wire.Ask("Fetch.enable", new() { ["patterns"] = new JsonArray(new JsonObject { ["resourceType"] = "Document", ["requestStage"] = "Response" }) });
            ready.TrySetResult(browser.context != "");
        });
        browser.RunAsync(ready);
        var isLate = await Task.WhenAny(ready.Task, Task.Delay(patience, App.Clock, App.Exit)) != ready.Task;
        if (isLate || !ready.Task.Result) browser.Leave();
        return isLate || ready.Task.Result ? browser : null; // On a busy machine the next try may do better.
    }

    async void RunAsync(TaskCompletionSource<bool> ready)
    {
        await Task.Run(wire.RunAsync).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        if (ready.TrySetResult(false) || HasEnded) return;
        Log.Warning("The browser that shows web pages has ended.");
        Leave();
        foreach (var page in pages.ToArray()) page.End();
    }

    void Take(string session, string name, JsonElement facts)
    {
        if (name == "Target.attachedToTarget") SetUp(facts.Text("sessionId"));
        else if (session != "") PageOf(session)?.Take(name, facts);
        else if (name == "Fetch.requestPaused") TakeResponse(facts);
        else if (name == "Target.targetCreated" && facts.Get("targetInfo") is var made && made.Text("openerId") is { Length: > 0 } opener)
        {
            // A page has opened a window, which nobody would see.
            CloseTarget(made.Text("targetId"));
            pages.Find(page => page.Target == opener)?.TakeWindow(made.Text("openerFrameId"));
        }
    }

    /// <summary>Sets up a page, or a frame in one that the browser runs by itself, before anything happens there.</summary>
    void SetUp(string session)
    {
        wire.Ask("Page.enable", session: session);
        wire.Ask("Page.addScriptToEvaluateOnNewDocument", new() { ["source"] = PageScript.Everywhere, ["runImmediately"] = true }, session);
        wire.Ask("Target.setAutoAttach", new() { ["autoAttach"] = true, ["waitForDebuggerOnStart"] = true, ["flatten"] = true }, session);
        wire.Ask("Runtime.runIfWaitingForDebugger", session: session);
    }

    /// <summary>Stops a server that leads on to another program. The profile forbids that, too, but where it happens in a frame, the browser crashes.</summary>
    void TakeResponse(JsonElement paused)
    {
        var location = paused.Get("responseHeaders") is { ValueKind: JsonValueKind.Array } headers
            ? headers.EnumerateArray().FirstOrDefault(header => header.Text("name").Equals("Location", StringComparison.OrdinalIgnoreCase)).Text("value") : "";
        var start = location.Split('/', '?', '#')[0].ToLowerInvariant();
        var stays = !start.Contains(':') || start is "http:" or "https:";
        wire.Ask(stays ? "Fetch.continueRequest" : "Fetch.failRequest", new() { ["requestId"] = paused.Text("requestId"), ["errorReason"] = stays ? null : "Aborted" });
    }

    void Show(string session, Texture picture)
    {
        if (PageOf(session) is { } page) page.Show(picture);
        else picture.Dispose();
    }

    BrowserPage? PageOf(string session) => pages.Find(page => page.Session == session);

    void CloseTarget(string target) => wire.Ask("Target.closeTarget", new() { ["targetId"] = target });
}
