namespace Sdk.Tests;

public class AppStatusTests
{
    [Fact]
    public void OnlyAPlayerWhoLeavesWhileSomethingIsWatchedHasGone()
    {
        using var app = new Headless();
        BareWindows.Register();
        var status = AppStatusPlugin.Instance;
        app.FocusWindow(false);
        app.FocusWindow(true);
        status.Listen(true);
        var ad = new SceneObject("Ad");
        Scenes.Active.Add(ad);
        App.Cover = ad;
        app.Step(2);
        Assert.False(status.CheckIfUserWentHome());
        app.FocusWindow(false);
        Assert.True(status.CheckIfUserWentHome());

        status.Listen(false);
        status.Listen(true);
        Assert.False(status.CheckIfUserWentHome());
        status.Listen(true);
        Assert.Contains(app.Said(LogLevel.Error), line => line.Contains("already listening"));
    }
}
