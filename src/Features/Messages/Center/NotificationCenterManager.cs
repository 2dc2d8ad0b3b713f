namespace TovraSDK;

/// <summary>
/// The player's inbox: a window with a web page, whose messages ask for what the player has chosen there. On the dashboard a button with the number of new
/// messages leads to it; in the game it opens by itself.
/// </summary>
public sealed class NotificationCenterManager : SingleInstance<NotificationCenterManager>
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<NotificationCenterManager>();
    static bool hasToldOfClick;

    readonly PageRequests requests = new();
    bool redirectToDashboard;

    static NotificationCenterManager() => App.OnReset(() => (BecameVisible, hasToldOfClick) = (delegate { }, false));

    /// <summary>Raised when the player sees a page.</summary>
    public static event Action BecameVisible = delegate { };

    /// <summary>Raised when the window begins to close.</summary>
    public event Action Closed = delegate { };

    /// <summary>Leads the window in and out: by the switch "Visible", at once with the trigger "VisibleInstant". The window is closed while its object is off.</summary>
    public required Animator notificationCenterOverlayAnimator { get; init; }

    /// <summary>The page.</summary>
    public required WebViewAdapter webView { get; init; }

    /// <summary>Closes the window.</summary>
    public required Button closeButton { get; init; }

    /// <summary>Closes a window without a header.</summary>
    public required SceneObject popupCloseButtton { get; init; }

    /// <summary>The bar with the title and the buttons.</summary>
    public required SceneObject notificationCenterHeader { get; init; }

    /// <summary>The window, whose scale is its size.</summary>
    public required SceneObject notificationCenterWindow { get; init; }

    /// <summary>The ground of the header, which the back end can tint.</summary>
    public Image? headerBackground { get; init; }

    /// <summary>Leads to the page before.</summary>
    public Button? goBackButton { get; init; }

    /// <summary>The way to the window on the dashboard.</summary>
    public Button? notificationCenterButton { get; init; }

    /// <summary>Tells on the button that there are new messages.</summary>
    public SceneObject? messagesAvailableDot { get; init; }

    /// <summary>How many there are.</summary>
    public Label? newMessagesCountText { get; init; }

    /// <summary>Whether the button tells of new messages.</summary>
    public bool AreMessagesAvailable
    {
        get => messagesAvailableDot?.ActiveInScene == true;
        set => messagesAvailableDot?.Active = value;
    }

    /// <summary>Whether the button on the dashboard can be pressed.</summary>
    public bool NotificationCenterButtonInteractable
    {
        get => notificationCenterButton?.Interactable == true;
        set => notificationCenterButton?.Interactable = value;
    }

    /// <summary>Whether the back button can be pressed.</summary>
    public bool GoBackButtonInteractable
    {
        get => goBackButton?.Interactable == true;
        set
        {
            goBackButton?.Interactable = value;
            Log.Info($"NotificationCenterManager: GoBackButton interactable: {value}");
        }
    }

    /// <summary>Whether something is still under way that a page has asked for, such as a gift that is being revealed.</summary>
    public bool IsActing => requests.AreRunning;

    CenterWindow Window => field ??= new(notificationCenterOverlayAnimator, notificationCenterWindow, notificationCenterHeader, popupCloseButtton);

    static string State { set => CrashReportCustomKeys.Set(CrashReportCustomKeys.Key.TovraWebViewState, value); }

    /// <summary>The address of a page: that of a message, or of all of them.</summary>
    public static async Task<string> GetNotificationCenterUri(string? mid, string? path)
    {
        await RemoteConfig.WaitForReadyAsync();
        var address = RemoteConfig.NotificationCenterUri.AbsoluteUri;
        return mid is null || path is null ? address : $"{address}{path}/{mid}";
    }

    /// <summary>Whether the window is open, be it without a page yet.</summary>
    public bool IsNotificationCenterVisible() => Window.IsVisible;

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
        var visit = Window.Open(instantlyAppear);
        AreMessagesAvailable = false;
        SetBackButtonVisibility(false);
        GoBackButtonInteractable = false;
        try
        {
            if (!instantlyAppear)
            {
                await Window.WaitForAnimationAsync();
                log.LogVerbose("finished waiting for open animation");
            }
            if (Window.IsOver(visit)) return;
            var address = await GetNotificationCenterUri(mid, path);
            if (Window.IsOver(visit)) return;
            State = "loading_nc_url";
            await webView.LoadUrlAsync(address, optionalQueryParameters);
            if (Window.IsOver(visit)) return;
            State = "loaded_nc_url";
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
                .SetPositiveButton("Okay").Show();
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
        State = "prepare_instant_open";
        await (mid is not null && path is not null
            ? NavigateToNotificationCenter(false, false, true, optionalQueryParameters, mid, path)
            : NavigateToNotificationCenter(false, true, false, optionalQueryParameters));
        log.LogVerbose("ready to open instantly");
        return new Command(ShowAtOnce);
    }

    /// <summary>Closes the window, and ends when it is gone.</summary>
    public async Task Close()
    {
        var closing = Window.EndVisit();
        if (!Window.IsClosing || !webView.WebViewVisible) webView.WebViewVisible = false; // A page that is seen leaves with the window.
        webView.StopLoading();
        try
        {
            Closed();
        }
        catch (Exception e)
        {
            log.Log(e, "NotificationCenterManager:Close");
        }
        ForgetState();
        if (await Window.CloseAsync(closing)) webView.WebViewVisible = false;
    }

    /// <summary>Loads the page with all messages anew.</summary>
    public async Task Reload()
    {
        State = "reload";
        webView.WebViewVisible = true;
        await NavigateToNotificationCenter(false, false, true);
    }

    /// <summary>Sets the size of the window and how it can be closed. A window that is closing keeps its looks until it is gone.</summary>
    public void ConfigureUI(Vector2 scale, bool showHeader, bool showPopupCloseButton) => Window.LayOut(scale, showHeader, showPopupCloseButton);

    /// <summary>Shows or hides the back button.</summary>
    public void SetBackButtonVisibility(bool visible) => goBackButton?.Object.Active = visible;

    /// <summary>Sets whether the back button leads to all messages when there is no page to go back to.</summary>
    public void SetBackButtonPath(bool toDashboard)
    {
        if (goBackButton is not null) redirectToDashboard = toDashboard;
    }

    /// <summary>The player wants to see all messages.</summary>
    public async void OnNotificationCenterButtonPressed()
    {
        SoundEffects.PlayClick();
        State = "open";
        NotificationCenterButtonInteractable = false;
        try
        {
            await NavigateToNotificationCenter(true, false, true);
            if (!IsDestroyed) await Window.WaitForAnimationAsync();
        }
        finally
        {
            if (!IsDestroyed) NotificationCenterButtonInteractable = true;
        }
    }

    /// <summary>The player has seen enough.</summary>
    public async void OnCloseNotificationCenterButtonPressed()
    {
        SoundEffects.PlayClick();
        NotificationCenterButtonInteractable = closeButton.Interactable = false;
        try
        {
            await Close();
        }
        catch (Exception e)
        {
            log.Log(e, nameof(OnCloseNotificationCenterButtonPressed));
        }
        finally
        {
            closeButton.Interactable = true;
            if (!IsDestroyed) NotificationCenterButtonInteractable = true;
            redirectToDashboard = false;
            ForgetState();
        }
    }

    /// <summary>The player wants to see the page before.</summary>
    public async void OnBackButtonPressed()
    {
        GoBackButtonInteractable = false;
        SoundEffects.PlayClick();
        State = "back_button_pressed";
        try
        {
            if (webView.CanGoBack())
            {
                log.LogVerbose("going back");
                await webView.GoBackAsync();
                SetBackButtonVisibility(webView.CanGoBack());
            }
            else
            {
                log.LogError("go back button visible, but can't go back");
                SetBackButtonVisibility(false);
                if (redirectToDashboard) OnNotificationCenterButtonPressed();
            }
        }
        catch (Exception e)
        {
            log.Log(e, nameof(OnBackButtonPressed));
        }
        finally
        {
            GoBackButtonInteractable = true;
            redirectToDashboard = false;
        }
    }

    /// <summary>Does what a message of the page asks for. A page that leaves with the window has nothing more to say.</summary>
    public void HandleIncomingJsMessage(string message)
    {
        Log.Info($"NotificationCenterManager: received js message: {message.WithMaskedCode}");
        if (!Window.IsClosing) requests.Take(message, new(this));
    }

    /// <summary>Does what a link of the page asks for.</summary>
    public void HandleIncomingDeepLinkFromWebView(string url)
    {
        Log.Info($"NotificationCenterManager: received url: {url.WithMaskedCode}");
        if (!Window.IsClosing) requests.Follow(url, new(this));
    }

    protected override void OnObjectCreated()
    {
        if (IsCreated) Log.Warning("NotificationCenterManager: two (or more) nc instances exist in scene. Ideally this doesn't happen");
        base.OnObjectCreated();
    }

    protected override void Enabled()
    {
        if (UserDataManager.IsCreated) OnUserRewardConfigUpdated(UserDataManager.Instance.UserRewardConfig);
        else NotificationCenterButtonInteractable = false;
    }

    protected override void Started() => Run(SetUp());

    protected override void OnObjectDestroyed()
    {
        Auth.IdentityChanged -= OnUserIdentityChanged;
        UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;
        base.OnObjectDestroyed();
    }

    /// <summary>A message may have come while the player was elsewhere.</summary>
    protected override void AppFocused(bool focused)
    {
        if (focused && SceneChecker.IsInDashboard) NotificationCenterPopups.Instance.CheckForMessagesFireAndForget(invokeEvent: false);
    }

    static void TellOfClick(bool hadNewMessages)
    {
        if (!hasToldOfClick) log.LogEvent("clicked_nc", new AnalyticsParameter("new_messages", hadNewMessages.ToString()));
        hasToldOfClick = true;
    }

    static void ForgetState() => CrashReportCustomKeys.Unset(CrashReportCustomKeys.Key.TovraWebViewState);

    IEnumerator<Wait> SetUp()
    {
        webView.JsMessage += HandleIncomingJsMessage;
        webView.Hooked += HandleIncomingDeepLinkFromWebView;
        webView.GivenUp += OnCloseNotificationCenterButtonPressed;
        Auth.IdentityChanged += OnUserIdentityChanged;
        UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;
        while (!RemoteConfig.IsReady) yield return Wait.NextFrame;
        webView.BackgroundColor = RemoteConfig.NotificationCenterBackgroundColor;
        headerBackground?.Color = RemoteConfig.NotificationCenterWindowColorMultiplier;
    }

    void OnUserRewardConfigUpdated(UserRewardConfig? config)
    {
        NotificationCenterButtonInteractable = config is not null;
        if (config is null) return;
        var count = config.NotificationCenterData?.Int("newMessages") ?? 0;
        newMessagesCountText?.Text = $"{count}";
        AreMessagesAvailable = count > 0;
    }

    async void OnUserIdentityChanged(Auth.IProxyUser user)
    {
        NotificationCenterButtonInteractable = UserDataManager.IsCreated && UserDataManager.Instance.UserRewardConfig is not null;
        await Close();
    }

    void ShowAtOnce()
    {
        ThreadDetect.ThrowIfNotMainThread();
        log.Log("showing notification center (instant)");
        if (notificationCenterOverlayAnimator.Alive() is null)
        {
            log.LogError("cannot open the notification center; it was destroyed.");
            return;
        }
        if (!Window.IsVisible) Window.Open(instantly: true);
        webView.WebViewVisible = true;
        BecameVisible();
        State = "opened_instant";
    }

    /// <summary>What each action of a page is told: which window it came from.</summary>
    public sealed class NotificationCenterArgs(NotificationCenterManager notificationCenter) : EventArgs
    {
        /// <summary>The window that received the message.</summary>
        public NotificationCenterManager NotificationCenter => notificationCenter;
    }
}
