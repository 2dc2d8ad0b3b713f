namespace TovraSDK;

/// <summary>
/// Shows web pages in a rectangle of the interface. They learn which game this is and who plays; what they post comes as
/// <see cref="JsMessage"/>. In the whole app one page loads at a time.
/// </summary>
public sealed partial class WebViewAdapter : Component
{
    const string AfterEnd = "Cannot use web view after its adapter has been destroyed";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<WebViewAdapter>();
    static readonly ICustomLogger console = DebugLogPrefixer.Get<WebViewAdapter>();

    /// <summary>The rectangle that the page fills.</summary>
    public required SceneObject webViewContainer { get; init; }

    /// <summary>What lies behind the page, in its colour.</summary>
    public Image? backgroundImage { get; init; }

    /// <summary>What is seen while no page is.</summary>
    public Image? loadingScreen { get; init; }

    /// <summary>Whether pages are told which game this is.</summary>
    public bool includeGameInfoInQueryParameters { get; init; } = true;

    /// <summary>Whether the loading screen is there from the start.</summary>
    public bool startWithLoadingScreenActive { get; init; } = true;

    /// <summary>Whether what lies behind a page without a background is seen through it.</summary>
    public bool transparentBackground { get; init; } = true;

    /// <summary>How long a page may take to load, in milliseconds.</summary>
    public int timeoutMs { get; init; } = 30000;

    /// <summary>A page has posted a text.</summary>
    public event Action<string> JsMessage = delegate { };

    /// <summary>A page can't be had, for a reason that isn't the server's; the load goes on until its time is up.</summary>
    public event Action<string> Error = delegate { };

    /// <summary>The server has refused a page.</summary>
    public event Action<string> HttpError = delegate { };

    /// <summary>A page begins to load.</summary>
    public new event Action<string> Started = delegate { };

    /// <summary>A page leads to an address of another kind than those of the web, such as "msgcenter://close".</summary>
    public event Action<string> Hooked = delegate { };

    /// <summary>Never raised: cookies are the browser's concern.</summary>
    public event Action<string> Cookies { add { } remove { } }

    /// <summary>A page has loaded.</summary>
    public event Action<string> Loaded = delegate { };

    /// <summary>Whether the page shall be seen; otherwise the loading screen is.</summary>
    public bool WebViewVisible
    {
        get => view?.IsShown ?? isWanted;
        set
        {
            if (IsDestroyed) return;
            isWanted = value;
            if (view is not null) Show(value);
        }
    }

    /// <summary>The colour behind the page and of the loading screen.</summary>
    public Color BackgroundColor
    {
        get => loadingScreen?.Color ?? Color.Clear;
        set
        {
            if (IsDestroyed) return;
            background = value;
            view?.Page.Background = PageBackground;
            if (loadingScreen is null) return;
            loadingScreen.Color = value;
            backgroundImage?.Color = value;
        }
    }

    /// <summary>Whether there is a page to go back to.</summary>
    public bool CanGoBack() => view?.Page.CanGoBack == true;

    /// <summary>Ends the load that is under way.</summary>
    public void StopLoading()
    {
        if (view is null) return;
        view.Page.Stop();
        current?.Cancel();
    }

    /// <summary>Removes the page; the next load makes another one.</summary>
    public void DisposeWebView()
    {
        if (view is null) return;
        current?.Cancel();
        RemoveView();
    }
}
