namespace TovraSDK;

/// <summary>
/// The player's inbox: a window with a web page, whose messages ask for what the player has chosen there. On the dashboard a button with the number of new
/// messages leads to it; in the game it opens by itself.
/// </summary>
public sealed partial class NotificationCenterManager : SingleInstance<NotificationCenterManager>
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<NotificationCenterManager>();
    static readonly ICustomLogger console = DebugLogPrefixer.Get<NotificationCenterManager>();

    int newMessageCount;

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
        set
        {
            if (messagesAvailableDot is null) return;
            newMessagesCountText?.Text = $"{newMessageCount}";
            messagesAvailableDot.Active = value;
        }
    }

    /// <summary>Whether the button on the dashboard can be pressed.</summary>
    public bool NotificationCenterButtonInteractable
    {
        get => notificationCenterButton?.Interactable == true;
        set => notificationCenterButton?.Interactable = value;
    }

    /// <summary>Whether the window is open, be it without a page yet.</summary>
    public bool IsNotificationCenterVisible() => notificationCenterOverlayAnimator is { IsDestroyed: false, Object.ActiveInScene: true };

    /// <inheritdoc/>
    protected override void OnObjectCreated()
    {
        if (IsCreated) console.LogWarning("two (or more) nc instances exist in scene. Ideally this doesn't happen");
        base.OnObjectCreated();
    }

    /// <inheritdoc/>
    protected override void Enabled()
    {
        if (UserDataManager.IsCreated) OnUserRewardConfigUpdated(UserDataManager.Instance.UserRewardConfig);
        else NotificationCenterButtonInteractable = false;
    }

    /// <inheritdoc/>
    protected override void Started() => Run(SetUp());

    /// <inheritdoc/>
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

    IEnumerator<Wait> SetUp()
    {
        webView.JsMessage += HandleIncomingJsMessage;
        webView.Hooked += HandleIncomingDeepLinkFromWebView;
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
        newMessageCount = config.NotificationCenterData?.Int("newMessages") ?? 0;
        AreMessagesAvailable = newMessageCount > 0;
    }

    async void OnUserIdentityChanged(Auth.IProxyUser user)
    {
        NotificationCenterButtonInteractable = UserDataManager.IsCreated && UserDataManager.Instance.UserRewardConfig is not null;
        await Close();
    }

    /// <summary>What each action of a page is told: which window it came from.</summary>
    public sealed class NotificationCenterArgs(NotificationCenterManager notificationCenter) : EventArgs
    {
        /// <summary>The window that received the message.</summary>
        public NotificationCenterManager NotificationCenter => notificationCenter;
    }
}
