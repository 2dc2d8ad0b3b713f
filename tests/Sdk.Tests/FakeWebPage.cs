namespace Sdk.Tests;

/// <summary>A web page without a browser: it does what a test says.</summary>
sealed class FakeWebPage : IWebPage
{
    /// <summary>The pages that the app has made, since the call of <see cref="Register"/>.</summary>
    public static List<FakeWebPage> All { get; } = [];

    public event Action<string> Posted = delegate { }, Hooked = delegate { }, Started = delegate { }, Loaded = delegate { }, Refused = delegate { },
        Failed = delegate { };

    public event Action Ended = delegate { };

    /// <summary>What was asked of the page, in order.</summary>
    public List<string> Asked { get; } = [];

    /// <summary>Whether each page has loaded at once.</summary>
    public bool LoadsAtOnce { get; set; } = true;

    public bool IsDisposed { get; private set; }

    public bool CanGoBack { get; set; }

    public bool IsShown { get; set; }

    public Color Background { get; set; }

    public IReadOnlyDictionary<string, string> Headers { get; set; } = new Dictionary<string, string>();

    public Vector2 Size { get; private set; }

    public Texture? Picture => null;

    /// <summary>Makes pages of this kind the app's, in a run that was just started.</summary>
    public static void Register(bool loadAtOnce = true)
    {
        All.Clear();
        WebPages.Maker = () =>
        {
            All.Add(new() { LoadsAtOnce = loadAtOnce });
            return All[^1];
        };
    }

    public void Post(string text) => Posted(text);

    public void Hook(string url) => Hooked(url);

    /// <summary>Ends a load: well, or refused by the server, or failed otherwise.</summary>
    public void EndLoad(string? refused = null, string? failed = null)
    {
        if (refused is not null) Refused(refused);
        else if (failed is not null) Failed(failed);
        else Loaded(Asked[^1]);
    }

    public void Crash() => Ended();

    public void Load(string address) => Begin(address);

    public void GoBack() => Begin("back");

    public void Stop() => Asked.Add("stop");

    public void Block(string host) => Asked.Add($"block {host}");

    public void Resize(Vector2 size, float zoom) => Size = size;

    public void Touch(PageTouch touch, Vector2 at) { }

    public void Scroll(Vector2 at, Vector2 way) { }

    public void Press(Key key, Modifiers modifiers) { }

    public void Write(string text) { }

    public void Dispose() => IsDisposed = true;

    void Begin(string address)
    {
        Asked.Add(address);
        Started(address);
        if (LoadsAtOnce) MainThread.Post(() => Loaded(address));
    }
}
