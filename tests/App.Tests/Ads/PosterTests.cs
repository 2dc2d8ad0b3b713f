namespace Pelmora.Tests.Ads;

public class PosterTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_way_on_is_there_as_soon_as_the_ad_is_seen(bool isRewarded)
    {
        using var app = new Headless();
        AppScenes.AddAll();
        app.Load("gallery");
        var (ads, clicks, ends) = (isRewarded ? AdMediation.Rewarded : AdMediation.Interstitial, 0, 0);
        ads.Clicked.Add(_ => clicks++);
        ads.Hidden.Add(_ => ends++);
        ads.LoadAnswer = Answer.Soon;
        for (var i = 0; i < 13; i++) // Each of them once.
        {
            ads.Load("unit");
            app.Step(3);
            ads.Show("unit");
            app.Run(0.25);
            app.Click(Screen.Size * new Vector2(0.5f, 0.3f)); // On the text.
            app.Run(0.25);
            Assert.Equal((i + 1, i), (clicks, ends));

            if (i % 2 == 0) app.Tap(i % 4 == 0 ? Key.Enter : Key.Escape);
            else app.Click(Screen.Size * new Vector2(0.5f, 0.14f));
            app.Run(0.3);
            Assert.Equal((i + 1, i + 1), (clicks, ends));
        }
        Assert.DoesNotContain(app.Lines, line => line.Level == LogLevel.Error);
    }
}
