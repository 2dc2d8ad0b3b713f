namespace Pelmora.Tests.Ads;

static class Watching
{
    /// <summary>Waits for the ad, and leaves it as soon as that is possible; meanwhile nothing of the game moves.</summary>
    public static void WatchAd(this Headless app)
    {
        app.Until(() => Pelmora.Engine.App.Cover is not null, frame: 1 / 60.0);
        var time = Time.Now;
        for (var left = 400; left > 0 && Pelmora.Engine.App.Cover is not null; left--)
        {
            Assert.Equal(time, Time.Now);
            app.Tap(Key.Escape);
        }
        Assert.Null(Pelmora.Engine.App.Cover);
    }
}
