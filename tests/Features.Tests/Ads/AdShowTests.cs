/*
 * Follows ads from the choice of format to the end of a play. AdCycle gives the order of rewarded
 * and interstitial ads, and the other tests let AdRun load, show and close them and then compare
 * Ends and the analytics events. They cover a full day of plays, leaving the app, ads that fail to
 * show, an app ended during an ad, a missing format and the version that switches ads off.
 */
namespace Features.Tests.Ads;

public class AdShowTests
{
    [Theory]
    [InlineData(0, "R,R")]
    [InlineData(10, "R,I,R,R,R,R,R,R,R,R")]
    [InlineData(30, "R,I,R,R,I,R,R,I,R,R")]
    [InlineData(33.3333f, "R,I,R")]
    [InlineData(40, "R,I,R,I,R")]
    [InlineData(50, "R,I")]
    [InlineData(60, "I,R,I,R,I")]
    [InlineData(75, "I,R,I,I")]
    [InlineData(100, "I")]
    public void The_formats_take_turns_as_the_back_end_wants(float rate, string order)
    {
        using var app = new Headless();
        // The rate comes from the preferences, so it has to be stored before the cycle is made.
        Preferences.SetFloat("interstitialPercentage", rate);
        Assert.Equal(order, string.Join(',', new AdCycle().Select(type => type.ToString()[0])));
    }

    [Fact]
    public void A_day_of_a_hundred_plays_has_both_formats_in_turn_and_each_ad_is_told_of_once()
    {
        using var between = new FakeBackEnd();
        between.Answers["settings"] = (200, """{ "entries": { "interstitial_rate": "50" } }""");
        using var run = new AdRun(other: between).Loaded();
        for (var i = 0; i < 100; i++) run.WatchAd();
        Assert.Equal(Enumerable.Repeat("complete", 100), run.Ends);
        var types = run.Told("ad_finish", "ad_type");
        Assert.Equal((50, 50), (types.Count(type => type == "Rewarded"), types.Count(type => type == "Interstitial")));
        // Pairs each ad with the next one; no pair may be of the same format.
        Assert.DoesNotContain(types.Zip(types.Skip(1)), pair => pair.First == pair.Second);
        foreach (var name in new[] { "ad_show", "ad_displayed", "ad_revenue_paid", "ad_dismissed", "check_ad_watch" }) Assert.Equal((name, 100), (name, run.Count(name)));
        // Only the 50 rewarded ads bring a reward, and a day without misses sends no metrics
        // report.
        Assert.Equal((50, 0), (run.Count("ad_received_reward"), run.Count("ad_metrics")));
        Assert.DoesNotContain(run.App.Lines, line => line.Level == LogLevel.Error);
    }

    [Theory]
    [InlineData(true, "dismissed")]
    [InlineData(false, "complete")]
    public void Only_who_leaves_the_app_during_an_ad_without_a_reward_has_not_earned_the_play(bool leaves, string end)
    {
        using var run = new AdRun();
        AdMediation.Interstitial.LoadAnswer = Answer.Never; // So that the rewarded one comes.
        // The ad says nothing by itself, so that the test can raise Hidden by hand with no reward
        // before it.
        AdMediation.Rewarded.ShowAnswer = Answer.Never;
        AdMediation.Rewarded.LoadAnswer = Answer.Soon;
        run.Ready().App.Step(5);
        Assert.True(AdRun.Ads.ShowAd());
        Assert.True(AdRun.Ads.WasWatchingAd);
        // Leaving means losing the focus and getting it back; getting it without a loss, as in the
        // other row, doesn't count.
        if (leaves) run.App.FocusWindow(false);
        run.App.FocusWindow(true);
        AdMediation.Rewarded.Hidden.Raise(new("pelmora-rewarded"));
        Assert.Equal([end], run.Ends);
        // WasWatchingAd is given a little over five seconds to fall back before the next ad is
        // asked for.
        run.App.Run(5.1);
        Assert.False(AdRun.Ads.WasWatchingAd);
        Assert.True(AdRun.Ads.ShowAd());
    }

    [Fact]
    public void An_ad_that_can_not_be_shown_ends_no_play_and_another_one_is_loaded()
    {
        using var run = new AdRun().Loaded();
        // Both formats are made to fail, so it doesn't matter whose turn it is.
        AdMediation.Rewarded.ShowAnswer = AdMediation.Interstitial.ShowAnswer = new(0, IsYes: false);
        Assert.True(AdRun.Ads.ShowAd());
        run.App.Run(3);
        Assert.Equal((1, 0, 0), (run.Count("ad_failed_to_display"), run.Ends.Count, Preferences.GetInt("adInProgress")));
        AdMediation.Rewarded.ShowAnswer = AdMediation.Interstitial.ShowAnswer = Answer.Soon;
        Assert.True(AdRun.Ads.ShowAd());
        Assert.NotNull(Pelmora.Engine.App.Cover);
    }

    [Fact]
    public void An_ad_in_which_the_app_has_ended_is_made_up_for()
    {
        using var run = new AdRun().Loaded();
        Assert.True(AdRun.Ads.ShowAd());
        // The ad is still open when the app ends, so no end of it was ever told.
        run.Restart();
        run.Loaded();
        // The first play after the restart is free. This ShowAd uses up the exemption, and the
        // next play has an ad again.
        Assert.False(AdMediator.IsAdDue || AdRun.Ads.ShowAd());
        Assert.Equal(1, run.Count("ad_bypass"));
        Assert.True(AdMediator.IsAdDue && AdRun.Ads.ShowAd());
    }

    [Fact]
    public void Where_one_format_has_no_ad_the_other_one_comes_and_its_own_turn_is_kept()
    {
        using var run = new AdRun();
        AdMediation.Interstitial.LoadAnswer = Answer.Never;
        AdMediation.Rewarded.LoadAnswer = Answer.Soon;
        run.Ready().App.Step(5);
        for (var i = 0; i < 4; i++) run.WatchAd();
        Assert.Equal(4, run.Count("ad_received_reward"));
        Assert.Equal(Enumerable.Repeat("Rewarded", 4), run.Told("ad_finish", "ad_type"));
        Assert.All(run.Told("ad_not_ready_swap", "ad_type"), type => Assert.Equal("Interstitial", type));
        // Four swaps in four plays: a rewarded ad shown as a substitute doesn't use up the
        // interstitial's turn, which therefore comes up at each play.
        Assert.Equal(4, run.Count("ad_not_ready_swap"));
    }

    /// <summary>
    /// "soon" is no version number and doesn't keep the ads away, while "0.0.1" does.
    /// </summary>
    [Theory]
    [InlineData("soon", true)]
    [InlineData("0.0.1", false)]
    public void Only_a_version_that_players_do_not_have_yet_shows_no_ads(string latest, bool shows)
    {
        using var between = new FakeBackEnd();
        // With two dollar signs only double braces insert a value, so the single ones remain part
        // of the JSON.
        between.Answers["settings"] = (200, $$"""{ "entries": { "latest_live_build": "{{latest}}" } }""");
        using var run = new AdRun(other: between).Loaded();
        Assert.Equal(shows, AdRun.Ads.ShowAd());
        Assert.Single(run.App.Lines, line => line.Level == LogLevel.Error);
    }
}
