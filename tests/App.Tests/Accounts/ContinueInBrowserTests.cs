namespace Pelmora.Tests;

public class ContinueInBrowserTests
{
    [Fact]
    public void Players_can_give_up_by_keyboard()
    {
        using var app = new Headless();
        AppScenes.AddAll();
        app.Load("gallery");
        var presses = 0;
        Assets.Get<Template<BrowserWindow>>(BrowserWindow.TemplatePath).Spawn(set: window => window.cancelButton.Clicked.Add(() => presses++));
        app.Run(0.5);

        app.Tap(Key.Escape);
        Assert.Equal(1, presses);
        app.Tap(Key.Tab);
        app.Tap(Key.Enter);
        Assert.Equal(2, presses);
    }
}
