namespace Pelmora.Tests;

public class WaitingTests
{
    [Fact]
    public void No_press_reaches_what_lies_below_while_the_player_waits()
    {
        using var app = new Headless();
        AppScenes.AddAll();
        app.Load("gallery");
        var (button, presses) = (Scenes.Find<Button>()!, 0);
        button.Clicked.Add(() => presses++);

        var overlay = BlockingOverlay.CreateBlockingOverlay(persistent: false);
        app.Step();
        app.ClickAt(button.Object);
        app.Run(1);
        app.ClickAt(button.Object);
        Assert.Equal(0, presses);
        var refusal = Assert.Throws<InvalidOperationException>(() => app.ClickOn(button.Object));
        Assert.Equal("\"Play\" can't be pressed there, \"Waiting\" lies over it.", refusal.Message);

        overlay.DestroyNow();
        app.Run(0.5);
        app.ClickOn(button.Object);
        Assert.Equal(1, presses);
    }

    [Fact]
    public void No_visit_to_a_screen_begins_with_the_wait_of_the_last_one()
    {
        using var app = new Headless();
        AppScenes.AddAll();
        app.Load("gallery");
        var waiting = Pelmora.Screens.WaitingWindow.Build();
        var screen = Scenes.Active.Add(new("Screen") { Components = [new Canvas()], Children = [waiting] });
        waiting.Active = true;
        app.Step();
        screen.Active = false;
        app.Step();
        screen.Active = true;
        Assert.False(waiting.Active);
    }

    [Fact]
    public void A_game_waits_with_the_player_and_the_way_into_it_does_not()
    {
        using var run = new DashboardRun();
        run.Play();
        var overlay = BlockingOverlay.CreateBlockingOverlay(persistent: true);
        run.App.Step();
        Assert.Equal(0, Time.Scale);
        overlay.DestroyNow();
        run.App.Step();
        Assert.Equal(1, Time.Scale);

        GamePlayManager.instance!.BackToHome();
        run.App.Until(() => SceneChecker.IsDashboardActive && !SceneChecker.IsLoading, frame: 1 / 60.0);
        BlockingOverlay.CreateBlockingOverlay(persistent: true); // As a notification does, which waits for the game to be there.
        run.Play();
        run.App.Step();
        Assert.Equal(0, Time.Scale);
    }
}
