namespace Pelmora.Messages;

/// <summary>
/// The window of the notification centre: a web page under a bar with the title. A message that comes by itself has a smaller one without the bar.
/// </summary>
static class InboxWindow
{
    const float Width = 1020, Margin = 50, Bar = 148, Button = 96, Rim = 10, Seconds = 0.28f;

    static readonly BoxStyle frame = Looks.Card with { Fill = Looks.Panel, FillBelow = Looks.Above, Radius = 48, Shadow = Looks.Ink.WithAlpha(0.6f), ShadowOffset = new(0, -16), ShadowBlur = 40 };

    /// <summary>For scenes without a way to the messages.</summary>
    public static readonly Template<NotificationCenterManager> Template = new(() => Build());

    /// <param name="way">The button on the dashboard.</param>
    public static SceneObject Build(InboxButton? way = null)
    {
        NotificationCenterManager center = null!;
        var back = Icons.Button("back", Area.At(Align.Left, Align.Left, Button, Button, 26), () => center.OnBackButtonPressed());
        var close = Icons.Button("close", Area.At(Align.Right, Align.Right, Button, Button, -26), () => center.OnCloseNotificationCenterButtonPressed()).OnEscape();
        var closePopup = Icons.Button("close", Area.At(Align.TopRight, Align.TopRight, Button, Button, -30, -30), () => center.OnCloseNotificationCenterButtonPressed()).OnEscape();
        closePopup.Active = back.Active = false;
        closePopup.Add(new LayoutElement { Ignored = true });
        closePopup.Add(new LowWindow());

        var ground = new Image { Box = new(Looks.Panel) { Radius = 38 } };
        var header = new SceneObject("Header")
        {
            Area = Area.Center(Width, Bar),
            Components = [ground],
            Children = [back, Looks.Title.Label("Messages", Area.Fill(150, 0, 150, 0)), close],
        };
        var window = Around(header, out var page);
        window.Add(closePopup);
        var stage = new SceneObject("Stage") { Area = Area.Fill(), Children = [window] };
        var overlay = new SceneObject("Overlay")
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new PopOut { Panel = stage }, new Image { Box = Looks.Shade }, new PauseWhileOpen()],
            Children = [stage],
        };
        var ways = Ways(overlay, stage);
        overlay.Add(ways);
        center = new()
        {
            notificationCenterOverlayAnimator = ways, webView = page, closeButton = close.Get<Button>()!, popupCloseButtton = closePopup, goBackButton = back.Get<Button>()!,
            notificationCenterHeader = header, notificationCenterWindow = window, headerBackground = ground,
            notificationCenterButton = way?.Object.Get<Button>(), messagesAvailableDot = way?.Badge, newMessagesCountText = way?.Count,
        };
        way?.Pressed = center.OnNotificationCenterButtonPressed;
        return new("Messages") { Layer = Layers.Overlay, Components = [new Canvas { Order = Layers.WindowOrder }, center], Children = [overlay] };
    }

    /// <summary>A frame around a page, with a header.</summary>
    public static SceneObject Around(SceneObject header, out WebViewAdapter page) => new("Window")
    {
        Area = Area.Column(Width, Margin),
        Components = [new Image { Box = frame }, new Column { Padding = new(Rim), StretchesWidth = true }],
        Children = [header, Page(out page)],
    };

    /// <summary>The page, and what turns until it is there.</summary>
    static SceneObject Page(out WebViewAdapter page)
    {
        var (ground, loading) = (new Image { TakesPointer = false }, new Image());
        var place = new SceneObject("Place") { Area = Area.Fill() };
        page = new() { webViewContainer = place, backgroundImage = ground, loadingScreen = loading };
        return new("Page")
        {
            Area = Area.Center(Width, 100),
            Components = [new Mask { Radius = 38 }, page, new LayoutElement { FlexibleHeight = 1 }],
            Children =
            [
                new("Ground") { Area = Area.Fill(), Components = [ground] },
                place,
                new("Loading") { Area = Area.Fill(), Components = [loading], Children = [PageLoading.Build()] },
            ],
        };
    }

    static Animator Ways(SceneObject overlay, SceneObject stage) => Animator.InRealTime(
        new State("Closed").To("Open", "VisibleInstant").To("Opening", "Visible"),
        new State("Opening", stage.MoveToY(0, Seconds, Ease.OutBack, from: -260).At(0, overlay.FadeTo(1, Seconds / 2, from: 0))).To("Closed", "Visible", false),
        new State("Open").To("Closed", "Visible", false));
}
