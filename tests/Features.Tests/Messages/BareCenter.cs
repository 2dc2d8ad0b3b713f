namespace Features.Tests;

/// <summary>The notification centre without looks, and pages without a browser.</summary>
static class BareCenter
{
    /// <summary>Makes the window and what answers its pages known to a run that was just started.</summary>
    public static void Register(bool loadAtOnce = true)
    {
        FakeWebPage.Register(loadAtOnce);
        Assets.Register("Blocking Overlay", new BlockingOverlay { loadingOverlay = new(() => new("Blocker")), blurOverlay = new(() => new("Blur")) });
        Assets.Register("Notification Center Config", new NotificationCenterConfig { notificationCenterManagerPrefab = new(Build) });
        Assets.Register("Event Config/Notification Center Event Processor Config", new NotificationCenterEventProcessorConfig
        {
            handlers =
            [
                new BackButtonHandler(), new CloseNotificationCenterHandler(), new ReloadNotificationHandler(), new LaunchAppHandler(), new OpenExternalLinkHandler(),
                new PlaySoundHandler { availableSounds = [new("coin", null)] }, new UpdateUserRewardConfigHandler(), new LaunchSequence(),
            ],
        });
        Assets.Register("Event Config/Notification Event Processor Config", new NotificationEventProcessorConfig
        {
            handlers = [new EmptyActionHandler(), new OpenNotificationCenterHandler(), new OpenNotificationCenterFromPushHandler(), new TestActionHandler()],
        });
    }

    /// <summary>The scene's window.</summary>
    public static NotificationCenterManager Make() => NotificationCenterConfig.Retrieve()!.GetOrCreateNotificationCenter();

    /// <summary>The last page that was asked for.</summary>
    public static string Asked => FakeWebPage.All is [.., var page] ? page.Asked.LastOrDefault(asked => asked.StartsWith("http")) ?? "" : "";

    static SceneObject Build()
    {
        SceneObject place = new("Place") { Area = Area.Fill() }, header = new("Header"), small = new("Close popup");
        var page = new WebViewAdapter { webViewContainer = place };
        var window = new SceneObject("Window") { Area = Area.Fill(), Components = [page], Children = [header, small, place] };
        var ways = new Animator
        {
            RealTime = true,
            States =
            [
                new State("Closed").To("Open", "VisibleInstant").To("Opening", "Visible"), new State("Open").To("Closing", "Visible", false),
                new State("Opening", window.FadeTo(1, 0.1f, from: 0)).To("Closing", "Visible", false), new State("Closing", window.FadeTo(0, 0.1f)).To("Opening", "Visible"),
            ],
        };
        Button way = new(), back = new(), close = new();
        var (badge, count) = (new SceneObject("Badge"), new Label());
        var center = new NotificationCenterManager
        {
            notificationCenterOverlayAnimator = ways, webView = page, closeButton = close, popupCloseButtton = small, notificationCenterHeader = header,
            notificationCenterWindow = window, goBackButton = back, notificationCenterButton = way, messagesAvailableDot = badge, newMessagesCountText = count,
        };
        return new("Center")
        {
            Components = [new Canvas(), center],
            Children =
            [
                new("Overlay") { Active = false, Area = Area.Fill(), Components = [ways], Children = [window] },
                new("Way") { Components = [way] }, new("Back") { Components = [back] }, new("Close") { Components = [close] }, badge, new("Count") { Components = [count] },
            ],
        };
    }
}
