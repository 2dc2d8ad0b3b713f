using static TovraSDK.NotificationHandler;

namespace Features.Tests;

public sealed class NotificationTests : IDisposable
{
    const double Frame = 1 / 60.0;

    readonly CloudRun run = new();

    public void Dispose() => run.Dispose();

    static DateTime In(double minutes) => App.Clock.GetLocalNow().DateTime.AddMinutes(minutes);

    [Fact]
    public void A_reminder_waits_for_its_time_and_is_dropped_when_the_game_is_closed_then()
    {
        List<string> shown = [];
        LocalNotifications.Shown += notification => shown.Add(notification.Title);
        SendNotification(NotificationId.ComePlayAgain, In(1));
        SendNotification(NotificationId.ComePlayAgain, In(3));
        SendNotification(NotificationId.PartyPowerRefilled, In(2));
        SendNotification(NotificationId.CashOutAvailable, In(2));
        SendNotification(NotificationId.RemoteNotification, In(1));
        Assert.Contains(run.App.Said(LogLevel.Error), line => line.EndsWith("local notification 'RemoteNotification' is not recognized"));
        NotificationHandler.Instance.CancelNotification(NotificationId.CashOutAvailable);
        run.App.Frame(150);
        run.App.Step();
        Assert.Equal(["🎉 Party Power refilled!"], shown);

        run.Restart();
        LocalNotifications.Shown += notification => shown.Add(notification.Title);
        LocalNotificationScheduler.EnsureCreated();
        run.App.Frame(60);
        run.App.Step();
        Assert.InRange(shown.Count, 1, 2); // The clock of a new run begins anew.
    }

    [Theory]
    [InlineData("notification_id=3", NotificationId.CashOutAvailable, "👑 Cash out available!", "local")]
    [InlineData("notification_id=3 push.message_id=5 a=b%20c", NotificationId.RemoteNotification, "Push Notification", "remote")]
    [InlineData("notification_id=none", null, null, null)]
    [InlineData("a=b", null, null, null)]
    public void The_app_knows_by_which_notification_it_was_started(string arguments, NotificationId? id, string? title, string? kind)
    {
        Device.LaunchExtras = arguments.Split(' ').Select(argument => argument.Split('=')).ToDictionary(pair => pair[0], pair => pair[1]);
        run.Ready();
        NotificationHandler.EnsureCreated();
        run.App.Step(3);
        Assert.Equal((id, title, id is not null), (LaunchData?.ID, LaunchData?.Title, WasLaunchedByNotification));
        if (id is null) return;
        Assert.Equal(kind == "local", WasLaunchedByLocalNotification);
        Assert.DoesNotContain(LaunchData!.Payload.Keys, key => key.StartsWith("push."));
        if (kind == "remote") Assert.Equal("b c", LaunchData.Payload["a"]);
        Assert.Contains(run.App.Lines, line => line.Text.EndsWith("App was opened with a notification!"));
    }

    [Fact]
    public void Only_a_message_that_the_player_opens_is_answered()
    {
        BareCenter.Register();
        run.Ready();
        NotificationHandler.EnsureCreated();
        run.App.Step(3);
        PushMessage first = Message("1"), second = Message("2"), third = Message("3");
        PushMessages.Take(first);
        run.App.Step(3);
        PushMessages.Take(second);
        run.App.Step(3);
        first.Opened = true; // Too late.
        run.App.Step(3);
        Assert.Null(BareWindows.AlertTitle);
        second.Opened = true;
        run.App.Until(() => BareWindows.AlertTitle == "Received");
        Assert.Equal("testAction Payload:\naction=testAction\nmid=2", BareWindows.AlertMessage);

        static PushMessage Message(string id) => new(id, new Dictionary<string, string> { ["action"] = "testAction", ["push.from"] = "x", ["mid"] = id });
    }

    [Fact]
    public void A_notification_that_starts_the_running_game_once_more_is_answered()
    {
        BareCenter.Register();
        NotificationHandler.EnsureCreated();
        run.App.Step(3);
        Device.TakeExtras(new Dictionary<string, string> { ["a"] = "b" });
        Device.TakeExtras(new Dictionary<string, string> { ["push.message_id"] = "1", ["action"] = "testAction", ["mid"] = "a%20b" });
        run.App.Until(() => BareWindows.AlertTitle == "Received");
        Assert.Equal("testAction Payload:\naction=testAction\nmid=a b", BareWindows.AlertMessage);
        Assert.False(WasLaunchedByNotification);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_start_from_a_notification_leads_to_its_message_and_a_game_waits(bool inGame)
    {
        BareCenter.Register();
        Device.LaunchExtras = new Dictionary<string, string> { ["push.message_id"] = "1", ["action"] = "ncPushDeepLink", ["mid"] = "42" };
        LoadingHandler.StartedInBootScene = inGame; // Otherwise messages can open at once.
        run.Ready();
        NotificationHandler.EnsureCreated();
        UserDataManager.EnsureCreated();
        var game = new PlatformGameManager { GameStatus = PlatformGameState.Playing };
        PlatformGameManager.OnGamePause += () => game.GameStatus = PlatformGameState.Pause;
        PlatformGameManager.OnGamePlaying += () => game.GameStatus = PlatformGameState.Playing;
        Scenes.Add(new("game", () => [new("Game") { Components = [game] }]));
        if (inGame) Scenes.Load("game");
        run.App.Until(() => Scenes.FindByName("Blocker") is not null);
        run.App.Run(0.5);
        Assert.Equal("", BareCenter.Asked);
        LoadingHandler.IsFirstLoad = false; // The player has seen a screen.

        run.App.Until(() => BareCenter.Asked.Contains("/notification-center/push/42/?") && BareCenter.Make().webView.WebViewVisible, Frame);
        Assert.EndsWith("&action=ncPushDeepLink&mid=42", BareCenter.Asked);
        Assert.Null(Scenes.FindByName("Blocker"));
        Assert.Equal((inGame, !inGame), (game.GameStatus == PlatformGameState.Pause, BareCenter.Make().notificationCenterHeader.Active));
        BareCenter.Make().OnCloseNotificationCenterButtonPressed();
        run.App.Until(() => !BareCenter.Make().IsNotificationCenterVisible(), Frame);
        Assert.Equal((PlatformGameState.Playing, true), (game.GameStatus, BareCenter.Make().notificationCenterHeader.Active));
    }
}
