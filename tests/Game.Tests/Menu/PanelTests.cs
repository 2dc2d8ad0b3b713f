namespace Game.Tests.Menu;

public class PanelTests
{
    [Fact]
    public void A_panel_makes_room_for_a_banner_once()
    {
        using var app = new Headless(width: 1080, height: 1920);
        var (panel, other) = (new SceneObject("Panel") { Area = Area.Center(100, 100) }, new SceneObject("Other") { Area = Area.Center(100, 100) });
        panel.Add(new ShiftUIPanel { shiftByHalf = other });
        Scenes.Active.Add(new("Screen") { Components = [new Canvas()], Children = [panel, other] });
        (float, float) open()
        {
            (panel.Active, panel.Active) = (false, true);
            app.Step(2);
            return (panel.Position.Y - 960, other.Position.Y - 960);
        }
        Assert.Equal((0, 0), open());
        AdMediator.Instance.BannerAdController = new Seen();
        Assert.Equal((144, 72), open());
        Assert.Equal((144, 72), open());
    }

    sealed class Seen() : BannedAdController(AdUnitConfig.AllNa, AdType.Banner)
    {
        public override bool AdVisible => true;
    }

    [Fact]
    public void The_game_stands_still_while_the_settings_are_open()
    {
        using var app = Player.Start();
        app.Run(1);
        SettingUI.intance!.ShowUI();
        app.Run(0.5);
        Assert.Equal((0, PlatformGameState.Pause), (Time.Scale, PlatformGameManager.Instance!.GameStatus));

        app.ClickOn(Scenes.FindByName("close")!);
        app.Run(0.5);
        Assert.Equal((1, PlatformGameState.Playing), (Time.Scale, PlatformGameManager.Instance.GameStatus));
        Assert.False(GamePlayManager.instance!.currentKnife!.isFire);
    }
}
