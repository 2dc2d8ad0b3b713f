namespace Pelmora.Tests.Ads;

public class PosterTests
{
    [Theory]
    [InlineData(true, 5)]
    [InlineData(false, 2)]
    public void The_way_on_opens_when_the_ad_was_watched(bool isRewarded, double seconds)
    {
        using var app = new Headless();
        AppScenes.AddAll();
        app.Load("gallery");
        var (ads, clicks, ends) = (isRewarded ? AdMediation.Rewarded : AdMediation.Interstitial, 0, 0);
        ads.Clicked.Add(_ => clicks++);
        ads.Hidden.Add(_ => ends++);
        ads.LoadAnswer = Answer.Soon;
        for (var i = 0; i < 4; i++) // Each of them once.
        {
            ads.Load("unit");
            app.Step(3);
            ads.Show("unit");
            app.Run(seconds - 0.2);
            app.Tap(Key.Escape);
            app.Click(Screen.Size * new Vector2(0.5f, 0.14f)); // Where the button will be.
            app.Run(0.6);
            Assert.Equal((i + 1, i), (clicks, ends));

            if (i % 2 == 0) app.Tap(i == 0 ? Key.Enter : Key.Space);
            else app.Click(Screen.Size * new Vector2(0.5f, 0.14f));
            app.Run(0.3);
            Assert.Equal((i + 1, i + 1), (clicks, ends));
        }
        Assert.DoesNotContain(app.Lines, line => line.Level == LogLevel.Error);
    }
}
