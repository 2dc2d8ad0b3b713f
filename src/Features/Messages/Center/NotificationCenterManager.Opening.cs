namespace TovraSDK;

// How the window opens with a page, and closes.
public sealed partial class NotificationCenterManager
{
    const string Visible = "Visible", VisibleInstant = "VisibleInstant";
    const CrashReportCustomKeys.Key StateKey = CrashReportCustomKeys.Key.TovraWebViewState;

    static bool hasToldOfClick;

    int visits; // Whatever opens or closes the window ends what was opening it.
    bool isClosing;
    Action layOut = delegate { };

    /// <summary>The address of a page: that of a message, or of all of them.</summary>
    public static async Task<string> GetNotificationCenterUri(string? mid, string? path)
    {
        await RemoteConfig.WaitForReadyAsync();
        var address = RemoteConfig.NotificationCenterUri.AbsoluteUri;
        return mid is null || path is null ? address : $"{address}{path}/{mid}";
    }

    /// <summary>Opens the window and loads a page. A failure is told to the player.</summary>
    /// <param name="hideWebViewWhileLoading">Whether what was there before disappears at once.</param>
    /// <param name="instantlyAppear">Whether the window comes without its movement.</param>
    /// <param name="showWebViewWhenLoadFinished">Whether the page is seen as soon as it is there.</param>
    /// <param name="optionalQueryParameters">What the page is told besides.</param>
    /// <param name="mid">The message that the page is about.</param>
    /// <param name="path">What kind of page that is.</param>
    public async Task NavigateToNotificationCenter(bool hideWebViewWhileLoading, bool instantlyAppear, bool showWebViewWhenLoadFinished,
        IReadOnlyDictionary<string, string>? optionalQueryParameters = null, string? mid = null, string? path = null)
    {
        var hadNewMessages = AreMessagesAvailable;
        log.Log("loading notification center");
        if (hideWebViewWhileLoading) webView.WebViewVisible = false;
        var visit = Appear(instantlyAppear);
        AreMessagesAvailable = false;
        SetBackButtonVisibility(false);
        GoBackButtonInteractable = false;
        try
        {
            if (!instantlyAppear)
            {
                await notificationCenterOverlayAnimator.WaitForAnimationAsync();
                log.LogVerbose("finished waiting for open animation");
            }
            if (IsOver(visit)) return;
            var address = await GetNotificationCenterUri(mid, path);
            if (IsOver(visit)) return;
            CrashReportCustomKeys.Set(StateKey, "loading_nc_url");
            await webView.LoadUrlAsync(address, optionalQueryParameters);
            if (IsOver(visit)) return;
            CrashReportCustomKeys.Set(StateKey, "loaded_nc_url");
            webView.WebViewVisible = showWebViewWhenLoadFinished;
            if (webView.WebViewVisible) BecameVisible();
            if (showWebViewWhenLoadFinished) TellOfClick(hadNewMessages);
        }
        catch (OperationCanceledException)
        {
            log.LogVerbose("notification center load failed because it was canceled");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(NavigateToNotificationCenter));
            if (IsDestroyed) return;
            new Alert("Error", App.IsDebugBuild ? $"Exception: {e.Message}" : "Something went wrong! Please try again later.", cancelable: false)
                .SetPositiveButton("Okay", null, dismissOnClick: true).Show();
            await Close();
        }
        finally
        {
            GoBackButtonInteractable = true;
        }
    }

    /// <summary>Opens the window and loads a page, for a command that shows it.</summary>
    /// <param name="optionalQueryParameters">What the page is told besides.</param>
    /// <param name="mid">The message that the page is about.</param>
    /// <param name="scale">The size of the window, up to 1.</param>
    /// <param name="hasHeader">Whether the window has its header, and not only a button that closes it.</param>
    /// <param name="path">What kind of page that is.</param>
    public async Task<ICommand> OpenWithoutAnimation(IReadOnlyDictionary<string, string>? optionalQueryParameters, string? mid, float scale, bool hasHeader, string? path)
    {
        log.LogVerbose("preparing notification center to open instantly");
        ConfigureUI(new(MathF.Min(scale, 1)), hasHeader, !hasHeader);
        CrashReportCustomKeys.Set(StateKey, "prepare_instant_open");
        await (mid is not null && path is not null
            ? NavigateToNotificationCenter(false, false, true, optionalQueryParameters, mid, path)
            : NavigateToNotificationCenter(false, true, false, optionalQueryParameters));
        log.LogVerbose("ready to open instantly");
        return new Command(ShowAtOnce);
    }

    /// <summary>Closes the window, and ends when it is gone.</summary>
    public async Task Close()
    {
        var visit = ++visits;
        isClosing = IsNotificationCenterVisible();
        if (!isClosing || !webView.WebViewVisible) webView.WebViewVisible = false; // A page that is seen leaves with the window.
        webView.StopLoading();
        try
        {
            Closed();
        }
        catch (Exception e)
        {
            log.Log(e, "NotificationCenterManager:Close");
        }
        CrashReportCustomKeys.Unset(StateKey);
        if (isClosing)
        {
            notificationCenterOverlayAnimator.Set(Visible, false);
            await notificationCenterOverlayAnimator.WaitForAnimationAsync();
            if (IsDestroyed || visit != visits) return; // It was opened again meanwhile.
            webView.WebViewVisible = false;
            notificationCenterOverlayAnimator.Object.Active = false;
        }
        isClosing = false;
        layOut();
    }

    /// <summary>Loads the page with all messages anew.</summary>
    public async Task Reload()
    {
        CrashReportCustomKeys.Set(StateKey, "reload");
        webView.WebViewVisible = true;
        await NavigateToNotificationCenter(false, false, true);
    }

    /// <summary>Sets the size of the window and how it can be closed. A window that is closing keeps its looks until it is gone.</summary>
    public void ConfigureUI(Vector2 scale, bool showHeader, bool showPopupCloseButton)
    {
        layOut = () =>
        {
            notificationCenterWindow.LocalScale = scale;
            notificationCenterHeader.Active = showHeader;
            popupCloseButtton.Active = showPopupCloseButton;
        };
        if (!isClosing) layOut();
    }

    int Appear(bool instantly)
    {
        isClosing = false;
        layOut();
        notificationCenterOverlayAnimator.Set(Visible, true);
        if (instantly && !IsNotificationCenterVisible()) notificationCenterOverlayAnimator.Fire(VisibleInstant);
        notificationCenterOverlayAnimator.Object.Active = true;
        return ++visits;
    }

    bool IsOver(int visit) => visit != visits || !IsNotificationCenterVisible();

    void ShowAtOnce()
    {
        ThreadDetect.ThrowIfNotMainThread();
        log.Log("showing notification center (instant)");
        if (notificationCenterOverlayAnimator.Alive() is null)
        {
            log.LogError("cannot open the notification center; it was destroyed.");
            return;
        }
        if (!IsNotificationCenterVisible()) Appear(instantly: true);
        webView.WebViewVisible = true;
        BecameVisible();
        CrashReportCustomKeys.Set(StateKey, "opened_instant");
    }

    static void TellOfClick(bool hadNewMessages)
    {
        if (!hasToldOfClick) log.LogEvent("clicked_nc", new AnalyticsParameter("new_messages", hadNewMessages.ToString()));
        hasToldOfClick = true;
    }
}
