using Pelmora.Design;

namespace Pelmora.Tests;

public sealed class BannerTests : IDisposable
{
    readonly Headless app = new();
    readonly List<string> pressed = [];

    static Banner? Seen => Scenes.FindAll<Banner>().Find(banner => banner.Object.Alpha > 0);

    public BannerTests()
    {
        AppScenes.AddAll();
    }

    [Theory]
    [InlineData("it can be pressed")]
    [InlineData("it can be closed")]
    [InlineData("it can be swiped away")]
    [InlineData("it leaves by itself")]
    public void News_come_over_an_alert_while_time_stands_still_and_leave_however_little_the_player_does(string how)
    {
        Time.Scale = 0;
        new Alert("An alert", "It covers the screen.", cancelable: true).SetPositiveButton("Okay", null, dismissOnClick: true).Show();
        Tell("news");
        app.Run(2);
        var panel = Seen!.Object;
        var middle = Canvas.ToPicture(panel, panel.Area!.Bounds.Center);
        switch (how)
        {
            case "it can be pressed": app.Click(middle); break;
            case "it can be closed": app.ClickOn(Scenes.FindAll<Button>().Find(button => button.Object.Name == "close" && button.Object.IsUnder(panel))!.Object); break;
            case "it can be swiped away": app.Drag(middle, middle + new Vector2(100, 0)); break;
            default: app.Run(9); break;
        }
        app.Run(1);
        Assert.Null(Scenes.Find<Banner>());
        Assert.Equal(how == "it can be pressed" ? ["news"] : [], pressed);
    }

    [Fact]
    public void It_makes_room_for_what_can_be_pressed_and_comes_back()
    {
        Tell("news");
        app.Run(2);
        Assert.NotNull(Seen);

        var clicks = 0;
        var button = Looks.GoButton.Button("Press me", Area.Top(-150, 400, 100), () => clicks++).OnEscape();
        var screen = Scenes.Active.Add(new SceneObject("Screen") { Components = [new Canvas()], Children = [button] });
        app.Step(2);
        app.ClickOn(button);
        app.Tap(Key.Escape);
        app.Run(20);
        Assert.Null(Seen);
        Assert.Equal(2, clicks);

        screen.Destroy();
        app.Run(2);
        Assert.NotNull(Seen);
    }

    [Fact]
    public void It_waits_for_the_next_pause_of_a_game()
    {
        var bridge = new PlatformGameManager { GameStatus = PlatformGameState.Playing };
        Scenes.Active.Add(new SceneObject("Game") { Components = [bridge] });
        Tell("news");
        app.Run(20);
        Assert.Null(Seen);
        bridge.GameStatus = PlatformGameState.Pause;
        app.Run(2);
        Assert.NotNull(Seen);
        bridge.GameStatus = PlatformGameState.Playing;
        app.Run(1);
        Assert.Null(Seen);
    }

    [Fact]
    public void What_the_player_waits_for_comes_before_news_and_stays_until_its_task_is_over()
    {
        Tell("news");
        app.Run(2);
        Bring("old code");
        Bring("new code");
        app.Run(30);
        Assert.Equal("new code", Seen!.Title.Text);
        Banner.EndTask();
        app.Run(2);
        Assert.Equal("news", Seen!.Title.Text);
        Assert.Single(Scenes.FindAll<Banner>());
    }

    void Tell(string title) => Banner.Tell(title, "Text", () => pressed.Add(title));

    void Bring(string title) => Banner.Bring(title, "Text", "Copy", () => pressed.Add(title));

    public void Dispose() => app.Dispose();
}
