namespace TovraSDK;

// How pages are loaded, one at a time.
public sealed partial class WebViewAdapter
{
    static SemaphoreSlim loadLock = new(1, 1);

    CancellationTokenSource? current;

    static WebViewAdapter() => App.OnReset(() => loadLock = new(1, 1));

    /// <summary>Loads a page, and ends when it has loaded. A newer load cancels it.</summary>
    /// <param name="url">The address.</param>
    /// <param name="optionalQueryParameters">What the page is told besides.</param>
    public async Task LoadUrlAsync(string url, IReadOnlyDictionary<string, string>? optionalQueryParameters = null)
    {
        ThrowIfUnusable();
        if (string.IsNullOrEmpty(url)) throw new ArgumentException("url cannot be null or empty");
        address = url == Empty ? url : AddQuery(url, optionalQueryParameters);
        var headers = GetAuthHeadersAsync(); // Under way while other pages load.
        loadAgain = () => LoadUrlAsync(url, optionalQueryParameters);
        var (page, shown) = (address, address.WithMaskedCode);
        await LoadAsync(Prepare(page), shown);
        log.LogVerbose($"Successfully loaded url: {shown}");

        async Task<Action<IWebPage>> Prepare(string address)
        {
            var known = await headers;
            return page =>
            {
                page.Headers = known;
                page.Load(address);
            };
        }
    }

    /// <summary>Goes back to the page before, if there is one, and ends when that has loaded.</summary>
    public async Task GoBackAsync()
    {
        ThrowIfUnusable();
        if (CanGoBack()) await LoadAsync(Task.FromResult<Action<IWebPage>>(static page => page.GoBack()), "previous url");
    }

    async Task LoadAsync(Task<Action<IWebPage>> setup, string description)
    {
        var wanted = isWanted;
        using var life = this.DestroyedOrExitedCancellationToken(out var destroyed);
        console.Log($"load in progress: {(current is null ? "no" : "yes")}");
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
                console.Log("load aborted because the adapter was destroyed");
                return;
            }
            current = load;
            if (!replaces) wanted = WebViewVisible;
            loadingScreen?.Object.Active = true;
            RemoveNotice();
            await BlockDomainsAsync(EnsureView(), load.Token);
            view?.IsShown = false; // What is wanted stays as it is.
            isWanted = wanted;
            var begin = await setup.MeasureTime("setupLoadTask");
            load.Token.ThrowIfCancellationRequested();
            if (view is null) throw new InvalidOperationException("cannot load url after web view has been destroyed");
            var end = WaitForPageLoadOrError(load.Token);
            begin(view.Page);
            await end.MeasureTime("WaitForPageLoadOrError");
            load.Token.ThrowIfCancellationRequested();
            if (view is null) throw new InvalidOperationException(GoneMeanwhile);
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

    async Task WaitForPageLoadOrError(CancellationToken cancel)
    {
        waiting = MainThread.Completion<bool>();
        var page = waiting;
        using var late = new CancellationTokenSource(TimeSpan.FromMilliseconds(timeoutMs), App.Clock);
        using var tooLate = late.Token.Register(() => page.TrySetException(new TimeoutException("timed out waiting for page load")));
        using var cancelled = cancel.Register(() => page.TrySetCanceled(cancel));
        Loaded += Succeed;
        HttpError += Fail;
        Error += Note;
        try
        {
            await page.Task;
        }
        finally
        {
            Loaded -= Succeed;
            HttpError -= Fail;
            Error -= Note;
            waiting = null;
        }

        void Succeed(string url) => page.TrySetResult(true);
        void Note(string error) => log.LogError($"non-http error: {error}"); // It may still come.
        void Fail(string error) => page.TrySetException(new HttpRequestException(error));
    }
}
