namespace TovraSDK;

// The page that is seen, or what stands in its place.
public sealed partial class WebViewAdapter
{
    const string GoneMeanwhile = "web view was disposed before it finished loading";

    static readonly TimeSpan unseenTime = TimeSpan.FromSeconds(30);

    WebView? view;
    PageNotice? notice;
    TaskCompletionSource<bool>? waiting;
    Func<Task>? loadAgain;
    string address = "";
    Color background = Color.Clear;
    bool isWanted = true;
    int timesHidden;

    Color PageBackground => transparentBackground ? background : background with { A = 1 };

    /// <inheritdoc/>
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

    /// <inheritdoc/>
    protected override void Destroyed() => RemoveView();

    void ThrowIfUnusable()
    {
        ThreadDetect.ThrowIfNotMainThread();
        if (IsDestroyed) throw new ObjectDisposedException(null, AfterEnd);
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
        if (page && !WebPages.HasBrowser && address is not "" and not Empty) notice ??= PageNotice.NoBrowser(webViewContainer, () => Links.Open(address));
        notice?.Object.Active = page;
    }

    void RemoveNotice()
    {
        notice?.Object.Destroy();
        notice = null;
    }

    /// <summary>The browser is gone: a load fails, and the player reads what happened to a page that was there.</summary>
    void TakeEnd()
    {
        var wasSeen = isWanted && IsRunning && current is null;
        RemoveView();
        waiting?.TrySetException(new InvalidOperationException(GoneMeanwhile));
        if (wasSeen && loadAgain is not null) notice ??= PageNotice.Stopped(webViewContainer, () => loadAgain().FireAndForget(e => log.Log(e, nameof(loadAgain))));
    }

    static void Tell(string name, string text, Action<string> raised, bool isError = false)
    {
        var line = $"{name}: [{text.WithMaskedCode}]";
        if (isError) console.LogError(line);
        else console.Log(line);
        raised(text);
    }
}
