/*
 * Drives the banner part of the ads on simulated time and checks what is on screen, what the log
 * counts and how the controller tallies its verdicts. A test starts an AdRun, asks for banners
 * through AdRun.Ads, then moves the clock with Run or Step before it looks. The answers of the ad
 * service and of the quality check are static, so a test sets them for the banners it is about to
 * request.
 */
namespace Features.Tests.Ads;

public class BannerTests
{
    static bool IsSeen => Scenes.Find<AdBanner>() is not null;

    [Fact]
    public void One_banner_follows_the_other_until_they_are_dismissed()
    {
        using var run = new AdRun().Ready();
        AdRun.Ads.ShowBanner(); // The first one is still on its way.
        AdRun.Ads.ShowBanner();
        run.App.Run(2);
        Assert.True(IsSeen && AdMediator.BannerAdActive);
        // The banner on screen may change meanwhile, but one must be there at the end: three
        // counts of ad_show by now mean two further shows after the first.
        run.App.Run(22.5);
        Assert.True(IsSeen);
        Assert.Equal(3, run.Count("ad_show"));

        AdRun.Ads.DismissBanner();
        AdRun.Ads.ShowBanner();
        run.App.Run(0.5);
        Assert.True(IsSeen);
        Assert.Equal((4, 3), (run.Count("ad_show"), run.Count("ad_load") - 2)); // The same one again: nothing new was loaded.

        AdMediator.EnableBanners(false);
        AdRun.Ads.ShowBanner();
        run.App.Run(0.5);
        Assert.False(IsSeen || AdMediator.BannerAdActive);
        Assert.Equal(2, run.Count("ad_dismissed"));
        Assert.DoesNotContain(run.App.Lines, line => line.Level == LogLevel.Error);
    }

    [Fact]
    public void Dismissed_before_it_has_come_a_banner_does_not_come()
    {
        using var run = new AdRun().Ready();
        AdRun.Ads.ShowBanner();
        run.App.Run(0.2);
        AdRun.Ads.DismissBanner();
        run.App.Run(3);
        Assert.False(IsSeen);
        AdRun.Ads.ShowBanner();
        run.App.Run(0.2);
        Assert.True(IsSeen);
    }

    [Theory]
    [InlineData(0, true, 0.9, 1.3)]
    [InlineData(3, true, 3.9, 4.3)]
    [InlineData(double.PositiveInfinity, true, 10.9, 11.3)]
    [InlineData(3, false, 5, 5.4)] // That one is blocked; the next one comes.
    public void A_banner_waits_until_it_was_looked_at_but_not_for_ever(double seconds, bool isYes, double from, double to)
    {
        using var run = new AdRun();
        AdQuality.VerdictAnswer = new(seconds, isYes);
        run.Ready();
        var start = Time.SinceStart;
        AdRun.Ads.ShowBanner();
        // The limit of 20 simulated seconds lets a banner that stays away fail the range check
        // below instead of looping for ever.
        while (!IsSeen && Time.SinceStart < start + 20)
        {
            run.App.Step();
            // Just the first verdict gets the delay under test. In the blocked case the next
            // banner is therefore judged soon, and arrives after about 5 seconds rather than after
            // a second wait of 3.
            if (BannerAdController.NumBannersAnalyzed > 0) AdQuality.VerdictAnswer = Answer.Soon;
        }
        Assert.InRange(Time.SinceStart - start, from, to);
        // A verdict that never comes costs ten seconds more than an immediate one (10.9 against
        // 0.9) and counts as one missed analysis.
        Assert.Equal((double.IsFinite(seconds) ? 0 : 1, 0), (BannerAdController.NumAnalysisMissed, BannerAdController.NumVerdictsOutOfOrder));
    }

    [Fact]
    public void A_verdict_before_the_load_still_belongs_to_it()
    {
        using var run = new AdRun();
        // Neither answer comes by itself, so the two Raise calls below fix the order: verdict
        // first, load second.
        AdMediation.Banner.LoadAnswer = AdQuality.VerdictAnswer = Answer.Never;
        run.Ready();
        AdQuality.Analyzed.Raise(new("pelmora-banner", "House", "one", AdFormat.Banner));
        run.App.Run(0.5);
        AdMediation.Banner.Loaded.Raise(new("pelmora-banner", new("House", "one")));
        Assert.Equal((1, 1, true), (BannerAdController.NumBannersAnalyzed, BannerAdController.NumVerdictsOutOfOrder, AdRun.Ads.BannerAdController!.AdReady));
    }
}
