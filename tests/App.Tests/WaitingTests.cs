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
        app.ClickOn(button.Object);
        app.Run(1);
        app.ClickOn(button.Object);
        Assert.Equal(0, presses);

        overlay.DestroyNow();
        app.Run(0.5);
        app.ClickOn(button.Object);
        Assert.Equal(1, presses);
    }
}
