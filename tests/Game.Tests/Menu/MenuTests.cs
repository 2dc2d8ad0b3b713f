using Pelmora.Menus;

namespace Game.Tests.Menu;

public class MenuTests
{
    [Fact]
    public void From_the_strip_a_player_takes_the_gift_buys_a_knife_and_switches_the_sound_off()
    {
        using var app = new Headless();
        Scenes.Add(new("dashboard", Build));
        Preferences.SetInt("Player's Apple", 210);
        app.Load("dashboard");
        app.Run(0.5);

        click("Gift");
        app.Run(0.5);
        Assert.NotNull(Scenes.FindByName("Gift screen"));
        escape();
        Assert.Null(Scenes.FindByName("Gift screen"));
        Assert.InRange(GameManager.Apple, 250, 279);

        click("Shop");
        click("7");
        click("Unlock");
        Assert.Same(KnifeShop.intance!.shopKnifeList[7], GameManager.selectedKnifeTemplate);
        Assert.InRange(GameManager.Apple, 0, 29);
        escape();
        Assert.Null(Scenes.FindByName("Panel"));

        click("Settings");
        click("Switch");
        Assert.False(GameManager.Sound);
        click("close");
        Assert.Null(Scenes.FindByName("Panel"));
        escape();
        Assert.Equal("Press again to exit game", Toast.instance!.messageTransform.Get<Label>()!.Text);
        Assert.DoesNotContain(app.Lines, line => line.Level != LogLevel.Info);

        void escape()
        {
            app.Tap(Key.Escape);
            app.Run(0.5);
        }

        void click(string name)
        {
            app.ClickOn(Scenes.FindByName(name)!);
            app.Run(0.5);
        }
    }

    static IEnumerable<SceneObject> Build()
    {
        var gift = GiftScreen.Build();
        return [new("Screen") { Components = [new Canvas()], Children = [MenuStrip.Build(gift)] }, .. MenuLayer.Build(gift)];
    }
}
