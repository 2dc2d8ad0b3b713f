using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Pelmora.Platform;

/// <summary>A page that the browser draws. Until the browser runs, what is asked of it waits.</summary>
sealed partial class BrowserPage : IWebPage
{
    const int LargestSide = 8192;

    readonly List<(string Method, JsonObject? Arguments, Action<JsonElement>? Answered)> waiting = [];
    Browser? browser;
    bool isDisposed, isMissing;

    public BrowserPage(Task<Browser?> starting)
    {
        Prepare();
        OpenAsync(starting);
    }

    public event Action<string> Posted = delegate { }, Hooked = delegate { }, Started = delegate { }, Loaded = delegate { }, Refused = delegate { },
        Failed = delegate { };

    public event Action Ended = delegate { };

    public Texture? Picture { get; private set; }

    public bool IsShown
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (value) Ask("Page.startScreencast", new() { ["format"] = "png", ["maxWidth"] = LargestSide, ["maxHeight"] = LargestSide });
            else Ask("Page.stopScreencast");
            DropPicture(); // When it is shown again, it may be another page.
        }
    }

    public Color Background
    {
        set => Ask("Emulation.setDefaultBackgroundColorOverride", new()
        {
            ["color"] = new JsonObject { ["r"] = Part(value.R), ["g"] = Part(value.G), ["b"] = Part(value.B), ["a"] = value.A },
        });
    }

    /// <summary>What the browser calls the page; it is also the name of its main frame.</summary>
    internal string Target { get; set; } = "";

    /// <summary>What messages about the page are marked with; empty until the browser has made it.</summary>
    internal string Session { get; private set; } = "";

    public void Resize(Vector2 size, float zoom)
    {
        Ask("Emulation.setDeviceMetricsOverride", new() { ["width"] = (int)size.X, ["height"] = (int)size.Y, ["deviceScaleFactor"] = 1, ["mobile"] = false });
        if (zoom == this.zoom) return;
        this.zoom = zoom;
        SetScript();
        Ask("Runtime.evaluate", new() { ["expression"] = $"document.documentElement.style.zoom = {Text(zoom)}" });
    }

    public void Dispose()
    {
        if (isDisposed) return;
        isDisposed = true;
        DropPicture();
        if (Session != "") browser!.Close(this); // Else once it is made.
    }

    /// <summary>The browser has made the page.</summary>
    internal void Attach(string session)
    {
        Session = session;
        if (isDisposed) browser!.Close(this);
        foreach (var (method, arguments, answered) in waiting) Ask(method, arguments, answered);
        waiting.Clear();
    }

    /// <summary>The browser has a new picture of the page.</summary>
    internal void Show(Texture picture)
    {
        DropPicture();
        if (IsShown && !isDisposed) Picture = picture;
        else picture.Dispose();
    }

    /// <summary>The browser has ended.</summary>
    internal void End()
    {
        if (isDisposed) return;
        Dispose();
        Ended();
    }

    static int Part(float part) => (int)MathF.Round(part * byte.MaxValue);

    static string Text(float number) => number.ToString(CultureInfo.InvariantCulture);

    async void OpenAsync(Task<Browser?> starting)
    {
        browser = await starting;
        if (browser?.HasEnded == true) End();
        else if (browser is not null) browser.Open(this);
        else
        {
            isMissing = true;
            if (asked != "" && !isDisposed) Loaded(asked);
        }
    }

    void Ask(string method, JsonObject? arguments = null, Action<JsonElement>? answered = null)
    {
        if (isDisposed || isMissing) return;
        if (Session == "") waiting.Add((method, arguments, answered));
        else browser!.Ask(method, arguments, Session, answer =>
        {
            if (!isDisposed) answered?.Invoke(answer);
        });
    }

    void DropPicture()
    {
        Picture?.Dispose();
        Picture = null;
    }
}
