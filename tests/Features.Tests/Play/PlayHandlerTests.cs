namespace Features.Tests;

public class PlayHandlerTests
{
    [Theory]
    [InlineData("game", false, true)]
    [InlineData("game1", false, true)]
    [InlineData("loading", false, true)]
    [InlineData("dashboard", false, false)]
    [InlineData("dashboard", true, true)]
    public void WithoutAnAdTheGameStartsAtOnceWhereOneIsWanted(string scene, bool fromDashboard, bool starts)
    {
        using var app = Start(scene, new() { PostAdWatchFromDashboard = fromDashboard });
        var started = 0;
        PlayHandler.PostAdWatch += () => started++;

        PlayHandler.Instance!.ShowAd();

        Assert.Equal((starts ? 1 : 0, false), (started, PlayHandler.WaitingForAdCallback));
    }

    [Fact]
    public void PlayLeadsFromTheDashboardToItsScene()
    {
        using var app = Start("dashboard", new() { Loader = new SceneLoader { SceneName = "next" } });
        Scenes.Add(new("next", () => []));
        PlayHandler.Instance!.PrePlay();
        app.Step(5);
        Assert.Equal("next", Scenes.Active.Name);
    }

    [Fact]
    public void ThePopupClosesOrPlays()
    {
        var (popup, watch) = (new SceneObject("Popup") { Active = false }, new Button());
        using var app = Start("game", new() { PlayPopup = popup, buttons = [watch, null] });
        var (dismissed, started) = (0, 0);
        PlayHandler.OnDismissPopup += () => dismissed++;
        PlayHandler.PostAdWatch += () => started++;
        var handler = PlayHandler.Instance!;

        handler.ShowPopup();
        Assert.True(popup.Active);
        handler.OnWatchAdButtonPressed();
        Assert.Equal((1, false), (started, watch.Interactable));
        handler.OnClosePopupButtonPressed();
        Assert.Equal((1, false), (dismissed, popup.Active));
        handler.Active = false;
        handler.Active = true;
        Assert.True(watch.Interactable);
    }

    static Headless Start(string scene, PlayHandler handler)
    {
        var app = new Headless();
        BareWindows.Register();
        Scenes.Add(new(scene, () => [new("Play") { Components = [handler] }]));
        app.Load(scene);
        return app;
    }
}
