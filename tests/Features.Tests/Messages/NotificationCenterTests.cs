namespace Features.Tests;

public sealed class NotificationCenterTests : IDisposable
{
    const double Frame = 1 / 60.0;

    readonly CloudRun run = new CloudRun().Ready();
    readonly NotificationCenterManager center;

    public NotificationCenterTests()
    {
        BareCenter.Register();
        center = BareCenter.Make();
        run.App.End(UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true));
        run.App.Until(() => RemoteConfig.IsReady);
    }

    FakeWebPage Page => FakeWebPage.All[^1];

    public void Dispose() => run.Dispose();

    [Fact]
    public void The_badge_tells_of_a_message_and_the_button_leads_to_it()
    {
        Assert.Same(center, BareCenter.Make());
        Assert.True(center is { AreMessagesAvailable: true, NotificationCenterButtonInteractable: true });
        Assert.Equal("1", center.newMessagesCountText!.Text);
        var seen = 0;
        NotificationCenterManager.BecameVisible += () => seen++;

        Open();

        Assert.Equal(1, seen);
        Assert.False(center.AreMessagesAvailable);
        Assert.Contains("/notification-center/?appId=", BareCenter.Asked);
        Close();
        Assert.False(Page.IsShown);
    }

    [Fact]
    public void Closing_ends_what_was_opening_without_a_word()
    {
        FakeWebPage.Register(loadAtOnce: false);
        center.OnNotificationCenterButtonPressed();
        run.App.Until(() => BareCenter.Asked != "", Frame);
        Close();
        Page.EndLoad();
        run.App.Run(0.5);
        Assert.False(center.IsNotificationCenterVisible() || Page.IsShown);
        Assert.Null(BareWindows.AlertTitle);

        // Opened again while it closes, it stays open.
        Page.LoadsAtOnce = true;
        Open();
        center.Close().FireAndForget();
        run.App.Frame(Frame);
        Open();
        run.App.Run(0.5);
        Assert.True(center.IsNotificationCenterVisible() && center.webView.WebViewVisible);
    }

    [Fact]
    public void A_page_that_fails_is_told_and_the_window_closes()
    {
        FakeWebPage.Register(loadAtOnce: false);
        center.OnNotificationCenterButtonPressed();
        run.App.Until(() => BareCenter.Asked != "", Frame);
        Page.EndLoad(refused: "500");
        run.App.Until(() => !center.IsNotificationCenterVisible(), Frame);
        Assert.Equal("Error", BareWindows.AlertTitle);
        run.App.Until(() => center.NotificationCenterButtonInteractable, Frame);
    }

    [Theory]
    [InlineData("""{"action":"CLOSE"}""", "closed")]
    [InlineData("close", "closed")]
    [InlineData("""{"action":5}""", "could not parse")]
    [InlineData("{close", "'{close' is not formatted correctly")]
    [InlineData("""{"action":"setBackButton","visible":"yes"}""", "have visible key, but it is the wrong type")]
    [InlineData("""{"action":"setBackButton","visible":true}""", "missing 'redirectToDashboard' key")]
    [InlineData("""{"action":"launchApp","bundleId":"com.example"}""", "App 'com.example' not installed and no fallback url provided")]
    [InlineData("""{"action":"launchApp"}""", "missing bundle id")]
    [InlineData("""{"action":"launchApp","bundleId":"com.example","fallbackUrl":"https://example.com/a%20b"}""", "opened https://example.com/a%20b")]
    [InlineData("""{"action":"launchApp","bundleId":"com.example","fallbackUrl":"file:///etc/passwd"}""", "Refused to open")]
    [InlineData("""{"action":"openExternal","link":"https://example.com/?a=%26"}""", "opened https://example.com/?a=%26")]
    [InlineData("""{"action":"openExternal","link":"msgcenter://close"}""", "because it targets self")]
    [InlineData("""{"action":"openExternal","link":"javascript:alert(1)"}""", "Refused to open")]
    [InlineData("""{"action":"playSound","sound":"bell"}""", "could not play bell")]
    [InlineData("""{"action":"launchSequence"}""", "missing 'auth' option")]
    [InlineData("""{"action":"launchSequence","auth":"perhaps"}""", "failed to parse 'auth' option from 'perhaps'")]
    [InlineData("""{"action":"launchSequence","auth":" TRUE "}""", "dashboard is not active")]
    [InlineData("msgcenter://close", "closed")]
    [InlineData("msgcenter://openExternal?link=https%3A%2F%2Fexample.com%2F", "opened https://example.com/")]
    [InlineData("msgcenter://setBackButton?visible=true", "did not find any handler")]
    [InlineData("comtovratavilo://close", "did not find any handler")]
    public void A_page_gets_what_it_may_ask_for(string message, string outcome)
    {
        Open();
        if (message.Contains("://") && !message.StartsWith('{')) Page.Hook(message);
        else Page.Post(message);

        run.App.Until(() => !center.IsNotificationCenterVisible() ? outcome == "closed"
            : outcome.StartsWith("opened ") ? run.App.OpenedAddresses.Contains(outcome[7..])
            : run.App.Lines.Any(line => line.Text.Contains(outcome)), Frame);
        Assert.Equal(outcome == "closed", !center.IsNotificationCenterVisible());
        Assert.Equal(outcome.StartsWith("opened ") ? 1 : 0, run.App.OpenedAddresses.Count);
    }

    [Fact]
    public void The_back_button_leads_from_a_single_message_to_all()
    {
        run.App.End(center.OpenWithoutAnimation(null, "3", 1, hasHeader: true, "push"), Frame).Execute();
        Assert.Contains("/notification-center/push/3/?", BareCenter.Asked);
        Page.Post("""{"action":"setBackButton","visible":true,"redirectToDashboard":true}""");
        run.App.Until(() => center.goBackButton!.Object.Active);
        center.OnBackButtonPressed();
        run.App.Until(() => BareCenter.Asked.Contains("/notification-center/?"), Frame);
        Assert.False(center.goBackButton!.Object.Active);
    }

    void Open()
    {
        center.OnNotificationCenterButtonPressed();
        run.App.Until(() => center.IsNotificationCenterVisible() && center.webView.WebViewVisible && center.NotificationCenterButtonInteractable, Frame);
    }

    void Close()
    {
        center.OnCloseNotificationCenterButtonPressed();
        run.App.Until(() => !center.IsNotificationCenterVisible(), Frame);
    }
}
