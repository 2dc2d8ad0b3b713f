namespace TovraSDK;

/// <summary>A web page as an element of the interface. It has as many pixels as are seen of it, and the same layout in every window.</summary>
sealed class WebView : Component
{
    // How many units of the interface one of a style sheet takes; how long a size must last before the page follows, in seconds.
    const float Zoom = 2.5f;
    const double Rest = 0.15;

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<WebViewAdapter>();

    readonly PageView picture = new();
    Vector2 size, seenSize;
    double seenSince;
    bool knowsBlockedDomains;

    /// <summary>The page.</summary>
    public required IWebPage Page { get; init; }

    /// <summary>Whether the page is seen.</summary>
    public bool IsShown
    {
        get => Page.IsShown;
        set
        {
            if (value && !Page.IsShown) Focus.Clear(); // What had the keyboard is covered now.
            Page.IsShown = picture.Active = value;
        }
    }

    /// <summary>Keeps the page from the domains that the back end names.</summary>
    public async Task BlockDomainsAsync(CancellationToken cancel)
    {
        if (knowsBlockedDomains) return;
        await RemoteConfig.WaitForReadyAsync(cancel);
        foreach (var domain in RemoteConfig.WebViewBlacklistedDomains)
        {
            try
            {
                Page.Block(new Uri(domain).Host);
            }
            catch (UriFormatException e)
            {
                Log.Error($"WebViewAdapter: failed to add blacklisted domain '{domain}': {e.Message}");
            }
        }
        knowsBlockedDomains = true;
    }

    /// <summary>Has the page do something that loads another one, and ends when that has loaded.</summary>
    public async Task LoadAsync(Action<IWebPage> begin, TimeSpan longest, CancellationToken cancel)
    {
        var end = MainThread.Completion<bool>();
        using var late = new CancellationTokenSource(longest, App.Clock);
        using var tooLate = late.Token.Register(() => end.TrySetException(new TimeoutException("timed out waiting for page load")));
        using var cancelled = cancel.Register(() => end.TrySetCanceled(cancel));
        Page.Loaded += Succeed;
        Page.Refused += Fail;
        Page.Failed += Note;
        Page.Ended += Break;
        try
        {
            begin(Page);
            await end.Task;
        }
        finally
        {
            Page.Loaded -= Succeed;
            Page.Refused -= Fail;
            Page.Failed -= Note;
            Page.Ended -= Break;
        }

        void Succeed(string url) => end.TrySetResult(true);
        void Fail(string error) => end.TrySetException(new HttpRequestException(error));
        void Note(string error) => log.LogError($"non-http error: {error}"); // It may still come.
        void Break() => end.TrySetException(new InvalidOperationException("web view was disposed before it finished loading"));
    }

    protected override void Created()
    {
        picture.Page = Page;
        picture.Active = IsShown;
        Object.Add(picture);
        Fit();
    }

    protected override void LateStep()
    {
        Fit();
        if (IsShown) Focus.Offer(picture);
    }

    protected override void Destroyed() => Page.Dispose();

    /// <summary>A page is laid out anew only once its size rests: in a window that moves, its last picture is stretched.</summary>
    void Fit()
    {
        const float Almost = 0.01f;
        var bounds = Object.Area!.Bounds;
        var now = Vector2.Abs(Canvas.ToPicture(Object, bounds.Max) - Canvas.ToPicture(Object, bounds.Min));
        now = new(MathF.Floor(now.X + Almost), MathF.Floor(now.Y + Almost));
        if (now != seenSize) (seenSize, seenSince) = (now, Time.RealNow);
        if (now == size || now.X < 1 || now.Y < 1 || size != default && Time.RealNow - seenSince < Rest) return;
        size = now;
        Page.Resize(size, Zoom * size.X / bounds.Width);
    }
}
