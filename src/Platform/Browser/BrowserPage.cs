using System.Text.Json;
using System.Text.Json.Nodes;

namespace Pelmora.Platform;

/// <summary>A page that the browser draws. Until the browser runs, what is asked of it waits.</summary>
sealed class BrowserPage : IWebPage
{
    const int LargestSide = 8192;

    readonly PageWire wire = new();
    readonly PageLoads loads;
    readonly PageGuard guard;
    Browser? browser;
    string openedAddress = "";
    bool isDisposed;

    public BrowserPage(Task<Browser?> starting)
    {
        (loads, guard) = (new(wire), new(wire));
        loads.Started += address => Started(address);
        loads.Loaded += address => Loaded(address);
        loads.Refused += status => Refused(status);
        loads.Failed += error => Failed(error);
        loads.Stuck += () => browser!.Kill();
        wire.Ask("Page.setLifecycleEventsEnabled", new() { ["enabled"] = true });
        wire.Ask("Network.enable");
        wire.Ask("Fetch.enable", new() { ["patterns"] = new JsonArray(new JsonObject { ["resourceType"] = "Document" }) });
        wire.Ask("Emulation.setTouchEmulationEnabled", new() { ["enabled"] = true });
        wire.Ask("Emulation.setFocusEmulationEnabled", new() { ["enabled"] = true });
        PageScript.Put(wire);
        OpenAsync(starting);
    }

    public event Action<string> Posted = delegate { }, Hooked = delegate { }, Started = delegate { }, Loaded = delegate { }, Refused = delegate { },
        Failed = delegate { };

    public event Action Ended = delegate { };

    public Texture? Picture { get; private set; }

    public bool CanGoBack => loads.CanGoBack;

    public bool IsShown
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (value) wire.Ask("Page.startScreencast", new() { ["format"] = "png", ["maxWidth"] = LargestSide, ["maxHeight"] = LargestSide });
            else wire.Ask("Page.stopScreencast");
            DropPicture(); // When it is shown again, it may be another page.
        }
    }

    public Color Background
    {
        set => wire.Ask("Emulation.setDefaultBackgroundColorOverride", new()
        {
            ["color"] = new JsonObject { ["r"] = Part(value.R), ["g"] = Part(value.G), ["b"] = Part(value.B), ["a"] = value.A },
        });
    }

    public IReadOnlyDictionary<string, string> Headers { set => guard.Headers = value; }

    /// <summary>What the browser calls the page; it is also the name of its main frame.</summary>
    internal string Target { get; private set; } = "";

    /// <summary>What messages about the page are marked with; empty until the browser has made it.</summary>
    internal string Session { get; private set; } = "";

    public void Load(string address)
    {
        guard.Home = address;
        loads.Begin(address);
    }

    public void GoBack() => loads.GoBack();

    public void Stop() => loads.Stop();

    public void Block(string host) => guard.Block(host);

    public void Resize(Vector2 size, float zoom) => wire.Ask("Emulation.setDeviceMetricsOverride", new()
    {
        ["width"] = (int)size.X, ["height"] = (int)size.Y, ["deviceScaleFactor"] = 1, ["mobile"] = false,
        ["screenWidth"] = (int)MathF.Round(size.X / zoom), ["screenHeight"] = (int)MathF.Round(size.Y / zoom), // What the zoom is measured by in the page.
    });

    public void Touch(PageTouch touch, Vector2 at)
    {
        var points = touch is PageTouch.Start or PageTouch.Move ? new JsonArray(new JsonObject { ["x"] = at.X, ["y"] = at.Y }) : [];
        wire.Ask("Input.dispatchTouchEvent", new() { ["type"] = $"touch{touch}", ["touchPoints"] = points });
    }

    public void Scroll(Vector2 at, Vector2 way) => wire.Ask("Input.dispatchMouseEvent",
        new() { ["type"] = "mouseWheel", ["x"] = at.X, ["y"] = at.Y, ["deltaX"] = way.X, ["deltaY"] = way.Y });

    public void Write(string text) => wire.Ask("Input.insertText", new() { ["text"] = text });

    public void Press(Key key, Modifiers modifiers)
    {
        foreach (var step in KeyPress.Of(key, modifiers)) wire.Ask("Input.dispatchKeyEvent", step);
    }

    public void Dispose()
    {
        if (isDisposed) return;
        isDisposed = true;
        loads.Stop(); // So that nobody minds whether the page still answers.
        DropPicture();
        if (Session != "") browser!.Close(this); // Else once it is made.
    }

    /// <summary>The browser has made the page.</summary>
    internal void Attach(string target, string session)
    {
        (Target, Session) = (target, session);
        if (isDisposed) browser!.Close(this);
        else wire.Open((method, arguments, answered) => browser!.Ask(method, arguments, session, answered));
    }

    /// <summary>The browser has a new picture of the page.</summary>
    internal void Show(Texture picture)
    {
        DropPicture();
        if (IsShown && !isDisposed) Picture = picture;
        else picture.Dispose();
    }

    /// <summary>The browser tells something of the page, or of a frame within it.</summary>
    internal void Take(string name, JsonElement facts)
    {
        var isFrame = facts.Text("frameId") + facts.Get("frame").Text("id") != Target; // It is in one place or the other.
        switch (name)
        {
            case "Fetch.requestPaused": guard.Answer(facts, isFrame); break;
            case "Runtime.bindingCalled": TakeMessage(facts.Text("payload").Split('\n', 3)); break;
            case "Page.windowOpen": openedAddress = facts.Text("url"); break;
            case "Page.javascriptDialogOpening": wire.Ask("Page.handleJavaScriptDialog", new() { ["accept"] = true }); break; // Whether to leave the page.
            case "Inspector.targetCrashed" when !loads.GoOn(): End(); break;
            default: if (!isFrame) loads.Take(name, facts); break;
        }
    }

    /// <summary>The page has opened a window, for which there is no room: what it should show comes here.</summary>
    internal void TakeWindow(string frame)
    {
        if (frame == Target && Uri.TryCreate(openedAddress, UriKind.Absolute, out var uri) && uri.Scheme is not ("about" or "blob" or "data" or "javascript"))
            wire.Ask("Runtime.evaluate", new() { ["expression"] = $"location = {JsonValue.Create(openedAddress).ToJsonString()}", ["userGesture"] = true });
    }

    /// <summary>The browser has ended.</summary>
    internal void End()
    {
        if (isDisposed) return;
        Dispose();
        Ended();
    }

    static int Part(float part) => (int)MathF.Round(part * byte.MaxValue);

    async void OpenAsync(Task<Browser?> starting)
    {
        browser = await starting;
        if (browser is null) wire.Open((_, _, answered) => MainThread.Post(() => answered?.Invoke(default))); // So every page has loaded at once.
        else if (browser.HasEnded) End();
        else browser.Open(this);
    }

    void TakeMessage(string[] message)
    {
        if (message is not [var what, var site, var text]) return;
        if (what == "left") Focus.Move(back: text != "");
        else if (!guard.IsHome(site)) Log.Warning("A web page of another site has sent something. It was ignored.");
        else if (what == "posted") Posted(text);
        else Hooked(text);
    }

    void DropPicture()
    {
        Picture?.Dispose();
        Picture = null;
    }
}
