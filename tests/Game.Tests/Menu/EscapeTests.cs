namespace Game.Tests.Menu;

/// <summary>Escape closes what lies on top, one thing after the other; only then it asks whether to quit.</summary>
public class EscapeTests
{
    [Fact]
    public void In_the_game_it_closes_the_settings_before_it_asks()
    {
        using var app = Player.Start();
        app.Run(0.5);
        for (var i = 0; i < 2; i++)
        {
            SettingUI.intance!.ShowUI();
            app.Run(0.5);
            app.Tap(Key.Escape);
            Assert.Equal((false, false, 1), (SettingUI.intance.UIParent.Active, AsksToQuit, Time.Scale));
        }
        app.Tap(Key.Escape);
        Assert.True(AsksToQuit);
    }

    [Fact]
    public void At_the_end_of_a_run_it_declines_the_offer_closes_the_shop_and_leads_home()
    {
        using var app = Player.Start();
        app.Fail();
        app.Run(1.2);
        app.Tap(Key.Escape);
        Assert.Equal(PlatformGameState.Lose, PlatformGameManager.Instance!.GameStatus);
        app.Run(0.7);
        app.ClickOn(Scenes.FindByName("shop")!);
        app.Run(0.5);

        app.Tap(Key.Escape);
        Assert.False(KnifeShop.intance!.shopUIParent.Active);
        Assert.False(LeadsHome(app));
        app.Tap(Key.Escape);
        Assert.True(LeadsHome(app));
        Assert.False(AsksToQuit);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_alert_is_declined_unless_it_needs_an_answer(bool cancelable)
    {
        using var app = Player.Start();
        app.Run(0.5);
        var answers = new List<string>();
        new Alert("Sure?", "", cancelable)
            .SetPositiveButton("Yes", () => answers.Add("yes"), dismissOnClick: true)
            .SetNegativeButton("No", () => answers.Add("no"), dismissOnClick: true).Show();
        app.Run(0.7);
        app.Tap(Key.Escape);
        Assert.Equal(cancelable ? ["no"] : [], answers);
        Assert.False(AsksToQuit);
    }

    [Fact]
    public void Of_the_dialogs_it_closes_the_one_on_top()
    {
        using var app = Player.Start();
        foreach (var title in new[] { "below", "above" })
        {
            DialogController.instance.ShowYesNoDialog(title, "", null, null, DialogShow.OVER_CURRENT);
            app.Run(0.5);
        }
        app.Tap(Key.Escape);
        app.Run(0.5);
        Assert.Equal("below", Scenes.Find<Dialog>()!.title!.Text);
        app.Tap(Key.Escape);
        app.Run(0.5);
        Assert.Null(Scenes.Find<Dialog>());
        Assert.False(AsksToQuit);
    }

    static bool LeadsHome(Headless app) => app.Lines.Any(line => line.Text == "Loading scene: loading");

    static bool AsksToQuit => Toast.instance!.isShowing;
}
