namespace TovraSDK;

/// <summary>
/// Shows web pages in a rectangle of the interface. They learn which game this is and who plays; what they post comes as <see cref="JsMessage"/>. In
/// the whole app one page loads at a time. The browser starts with it, so keep it in an object that is off until it is needed.
/// </summary>
public sealed class WebViewAdapter : Component
{
    const string AfterEnd = "Cannot use web view after its adapter has been destroyed", Empty = "about:blank";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<WebViewAdapter>();
    static readonly TimeSpan unseenTime = TimeSpan.FromSeconds(30);
    static SemaphoreSlim loadLock = new(1, 1);

    CancellationTokenSource? current;
    WebView? view;
    PageNotice? notice;
    Func<Task>? loadAgain;
    string address = "";
    Color background = Color.Clear;
    bool isWanted = true;
    int timesHidden;

    static WebViewAdapter() => App.OnReset(() => loadLock = new(1, 1));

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

    /// <summary>The player has read that the page can't be shown here, and wants to leave.</summary>
    public event Action GivenUp = delegate { };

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

    Color PageBackground => transparentBackground ? background : background with { A = 1 };

    /// <summary>Loads a page, and ends when it has loaded. A newer load cancels it.</summary>
    /// <param name="url">The address.</param>
    /// <param name="optionalQueryParameters">What the page is told besides.</param>
    public async Task LoadUrlAsync(string url, IReadOnlyDictionary<string, string>? optionalQueryParameters = null)
    {
        ThrowIfUnusable();
        if (string.IsNullOrEmpty(url)) throw new ArgumentException("url cannot be null or empty");
        var page = address = url == Empty ? url
            : PageRequest.AddQuery(url, includeGameInfoInQueryParameters ? GameInfoDictionary.GetGameInfo(optionalQueryParameters) : optionalQueryParameters ?? new Dictionary<string, string>());
        var headers = PageRequest.GetAuthHeadersAsync(); // Under way while other pages load.
        loadAgain = () => LoadUrlAsync(url, optionalQueryParameters);
        await LoadAsync(Prepare(), page.WithMaskedCode);
        log.LogVerbose($"Successfully loaded url: {page.WithMaskedCode}");

        async Task<Action<IWebPage>> Prepare()
        {
            var known = await headers;
            return view =>
            {
                view.Headers = known;
                view.Load(page);
            };
        }
    }

    /// <summary>Goes back to the page before, if there is one, and ends when that has loaded.</summary>
    public async Task GoBackAsync()
    {
        ThrowIfUnusable();
        if (CanGoBack()) await LoadAsync(Task.FromResult<Action<IWebPage>>(static page => page.GoBack()), "previous url");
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

    protected override void Enabled()
    {
        EnsureView();
        Show(isWanted);
        if (startWithLoadingScreenActive && address == "") loadingScreen?.Object.Active = true;
    }

    /// <summary>A page that isn't seen for a while is removed, and the browser with the last one.</summary>
    protected override async void Disabled()
    {
        view?.IsShown = false;
        var time = ++timesHidden;
        await Task.Delay(unseenTime, App.Clock, Life).End();
        if (time == timesHidden && !IsRunning) RemoveView();
    }

    protected override void Destroyed() => RemoveView();

    static void Tell(string name, string text, Action<string> raised, bool isError = false)
    {
        var line = $"WebViewAdapter: {name}: [{text.WithMaskedCode}]";
        if (isError) Log.Error(line);
        else Log.Info(line);
        raised(text);
    }

    void ThrowIfUnusable()
    {
        ThreadDetect.ThrowIfNotMainThread();
        if (IsDestroyed) throw new ObjectDisposedException(null, AfterEnd);
    }

    async Task LoadAsync(Task<Action<IWebPage>> setup, string description)
    {
        var wanted = isWanted;
        using var life = this.DestroyedOrExitedCancellationToken(out var destroyed);
        Log.Info($"WebViewAdapter: load in progress: {(current is null ? "no" : "yes")}");
        var replaces = current is not null;
        current?.Cancel();
        using var load = CancellationTokenSource.CreateLinkedTokenSource(destroyed);
        var isOurs = false;
        try
        {
            await loadLock.WaitAsync(destroyed);
            isOurs = true;
            if (destroyed.IsCancellationRequested)
            {
                Log.Info("WebViewAdapter: load aborted because the adapter was destroyed");
                return;
            }
            current = load;
            if (!replaces) wanted = WebViewVisible;
            loadingScreen?.Object.Active = true;
            RemoveNotice();
            await EnsureView().BlockDomainsAsync(load.Token);
            view?.IsShown = false; // What is wanted stays as it is.
            isWanted = wanted;
            var begin = await setup.MeasureTime("setupLoadTask");
            load.Token.ThrowIfCancellationRequested();
            if (view is null) throw new InvalidOperationException("cannot load url after web view has been destroyed");
            await view.LoadAsync(begin, TimeSpan.FromMilliseconds(timeoutMs), load.Token).MeasureTime("WaitForPageLoadOrError");
            load.Token.ThrowIfCancellationRequested();
        }
        catch (Exception) when (load.IsCancellationRequested)
        {
            throw new OperationCanceledException($"load of {description} cancelled {(destroyed.IsCancellationRequested ? "(destroyed)" : "(new load started)")}");
        }
        finally
        {
            if (isOurs) FinishLoad(wanted);
        }
    }

    void FinishLoad(bool wanted)
    {
        current = null;
        loadLock.Release();
        if (IsDestroyed) return;
        loadingScreen?.Object.Active = false;
        if (wanted && isWanted) WebViewVisible = true;
    }

    WebView EnsureView()
    {
        if (view is not null) return view;
        if (GetInParents<Canvas>(inactiveToo: true) is null) throw new InvalidOperationException("couldn't find appropriate Canvas for WebView");
        var page = WebPages.Open();
        page.Posted += text => Tell("JsMessage", text, JsMessage);
        page.Hooked += url => Tell("OnHooked", url, Hooked);
        page.Started += url => Tell("OnStarted", url, Started);
        page.Loaded += url => Tell("OnLoaded", url, Loaded);
        page.Refused += error => Tell("OnHttpError", error, HttpError, isError: true);
        page.Failed += error => Tell("OnError", error, Error, isError: true);
        page.Ended += TakeEnd;
        page.Background = PageBackground;
        view = new() { Page = page };
        webViewContainer.Add(new SceneObject($"{Object.Name}.WebView") { Area = Area.Fill(), Components = [view] });
        return view;
    }

    void RemoveView()
    {
        view?.Object.Destroy();
        view = null;
    }

    /// <summary>Brings what is seen in line with what is wanted.</summary>
    void Show(bool page)
    {
        view?.IsShown = page && IsRunning;
        loadingScreen?.Object.Active = !page;
        if (page && !WebPages.HasBrowser && address is not "" and not Empty) notice ??= PageNotice.NoBrowser(webViewContainer, () => GivenUp());
        notice?.Object.Active = page;
    }

    void RemoveNotice()
    {
        notice?.Object.Destroy();
        notice = null;
    }

    /// <summary>The browser is gone: a load fails by itself, and the player reads what happened to a page that was there.</summary>
    void TakeEnd()
    {
        var wasSeen = isWanted && IsRunning && current is null;
        RemoveView();
        if (wasSeen && loadAgain is not null) notice ??= PageNotice.Stopped(webViewContainer, () => loadAgain().FireAndForget(e => log.Log(e, nameof(loadAgain))));
    }
}
