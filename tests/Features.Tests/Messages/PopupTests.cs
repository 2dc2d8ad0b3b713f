using System.Text.Json.Nodes;
using Popups = TovraSDK.NotificationCenterPopups;

namespace Features.Tests;

public sealed class PopupTests : IDisposable
{
    const double Frame = 1 / 60.0;

    readonly CloudRun run = new CloudRun().Ready();
    readonly PlatformGameManager game = new();
    int goesOn;

    public PopupTests()
    {
        BareCenter.Register();
        Scenes.Active.Add(new SceneObject("Game") { Components = [game] });
        run.App.End(UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true));
        run.App.Until(() => RemoteConfig.IsReady);
        Popups.EnsureCreated();
        PlatformGameManager.OnGameContinue += () => goesOn++;
    }

    public void Dispose() => run.Dispose();

    [Fact]
    public void The_game_waits_until_each_message_was_closed()
    {
        game.GameContinue();
        Assert.Equal(1, goesOn);

        Send(Message(0), Message(-3), "rubbish", Message("many"), Message(12), Message(13));
        game.GameContinue();
        run.App.Until(() => IsSeen(12), Frame);
        Assert.EndsWith("&action=ncPopupDeepLink&mid=12&popupSeen=true&type=gift", BareCenter.Asked);
        var center = BareCenter.Make();
        Assert.True(center.popupCloseButtton.Active && !center.notificationCenterHeader.Active);
        center.OnCloseNotificationCenterButtonPressed();
        run.App.Until(() => IsSeen(13), Frame);
        Assert.Equal(1, goesOn);
        center.OnCloseNotificationCenterButtonPressed();
        run.App.Until(() => goesOn == 2, Frame);
        run.App.Until(() => !center.IsNotificationCenterVisible(), Frame);
        Assert.True(!center.popupCloseButtton.Active && center.notificationCenterHeader.Active);

        game.GameContinue(); // The same rewards still name them.
        Assert.Equal(3, goesOn);
    }

    [Fact]
    public void What_a_message_brings_is_seen_before_the_game_goes_on()
    {
        var gift = new SlowGift();
        Assets.Register("Event Config/Notification Center Event Processor Config", new NotificationCenterEventProcessorConfig { handlers = [gift] });
        Send(Message(12));
        game.GameContinue();
        run.App.Until(() => IsSeen(12), Frame);
        FakeWebPage.All[^1].Post(gift.ActionName);
        run.App.Run(2);
        Assert.False(BareCenter.Make().IsNotificationCenterVisible());
        Assert.Equal(0, goesOn);
        gift.Seen.SetResult(true);
        run.App.Until(() => goesOn == 1, Frame);
    }

    [Fact]
    public void A_message_that_never_comes_holds_nobody_up_for_good()
    {
        BareCenter.Make();
        FakeWebPage.Register(loadAtOnce: false);
        Send(Message(12));
        game.GameContinue();
        run.App.Until(() => goesOn == 1, 0.5);
        Assert.Contains(run.App.Lines, line => line.Text.EndsWith("popup message timed out") || line.Text.Contains("timed out waiting for page load"));

        Send(Message(13));
        game.GameContinue();
        run.App.Run(0.5);
        BareCenter.Make().Object.Destroy(); // As with its scene.
        run.App.Until(() => goesOn == 2, Frame);

        (WebPages.Maker, WebPages.Programs) = (null, []);
        Send(Message(14));
        game.GameContinue();
        Assert.Equal(3, goesOn);
    }

    static bool IsSeen(int message) => BareCenter.Asked.Contains($"/popup/{message}/") && BareCenter.Make().webView.WebViewVisible;

    static Dictionary<string, object?> Message(object id) => new() { ["mid"] = id, ["type"] = "gift" };

    void Send(params object?[] messages)
    {
        var reply = run.Call("tovrasdk-userRewardConfig").ToDictionary();
        reply["notificationCenter"] = new Dictionary<string, object?> { ["popupMessages"] = messages.Index().ToDictionary(pair => $"{pair.Index}", pair => pair.Item) };
        UserDataManager.Instance.UserRewardConfig = UserRewardConfig.From(Auth.User.Snapshot(), new(reply));
    }

    /// <summary>Closes the messages, and then takes its time.</summary>
    sealed class SlowGift : NotificationCenterBaseHandler
    {
        public TaskCompletionSource<bool> Seen { get; } = new();

        public override string ActionName => "open";

        public override Task<bool> HandleAction(DeepLinkInfo link, EventArgs? args) => Seen.Task;

        public override async Task<bool> HandleAction(string? rawJsMessage, JsonNode message, NotificationCenterManager.NotificationCenterArgs args)
        {
            await args.NotificationCenter.Close();
            return await Seen.Task;
        }
    }
}
