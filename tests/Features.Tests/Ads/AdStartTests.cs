/*
 * Checks how the ads start and how they react when their units change. The answers of AdQuality
 * and AdMediation are set after AdRun is made but before EnsureCreated, as the start reads them.
 * The tests go through refusing and silent services, a second start at the next sign-in, and
 * formats that are switched off and on while the app runs.
 */
namespace Features.Tests.Ads;

public class AdStartTests
{
    const string Asked = "showing standard Tovra terms dialog";

    /// <summary>
    /// Each row holds the answer of the quality service, that of the mediation and whether ads come
    /// in the end. Only the mediation decides this: a quality service that refuses or keeps silent
    /// doesn't hold the ads back.
    /// </summary>
    public static TheoryData<Answer, Answer, bool> Starts => new()
    {
        { Answer.Soon, Answer.Soon, true },
        { new(0, IsYes: false), Answer.Soon, true },
        { Answer.Never, Answer.Soon, true },
        { Answer.Soon, new(0, IsYes: false), false },
        { Answer.Soon, Answer.Never, false },
    };

    [Theory]
    [MemberData(nameof(Starts))]
    public void However_the_services_start_a_new_player_is_asked_for_the_terms(Answer quality, Answer mediation, bool comesToAds)
    {
        using var run = new AdRun(agreed: false);
        (AdQuality.StartAnswer, AdMediation.StartAnswer) = (quality, mediation);
        AdMediator.EnsureCreated();
        run.App.Until(() => run.App.Lines.Any(line => line.Text.Contains(Asked)), frame: 0.02);
        // A silent service may delay the question for the terms, but by no more than eight
        // seconds.
        Assert.InRange(Time.SinceStart, 0, 8);
        Assert.False(AdMediator.IsReady);

        TermsAgreement.Instance.OnTermsAgreedButtonPressed();
        run.App.Until(() => RemoteConfig.IsReady);
        run.App.Run(61); // By then nobody waits for a silent service any more.
        Assert.Equal(comesToAds, AdMediator.IsReady);
    }

    [Fact]
    public void After_a_refused_start_the_next_sign_in_tries_again_and_every_ad_is_heard_of_once()
    {
        using var run = new AdRun();
        AdMediation.StartAnswer = new(0, IsYes: false);
        AdMediator.EnsureCreated();
        // The state has to be back at Uninitialized as well, since the sign-in below is meant to
        // begin a new start.
        run.App.Until(() => run.Count("ad_mediation_initialization_failed") > 0 && AdRun.Ads.State == AdMediator.InitializationState.Uninitialized, frame: 0.01); // The guest's sign-in may come between.

        AdMediation.StartAnswer = Answer.Soon;
        run.App.End(Auth.User.CreateUserWithEmailAndPasswordAsync("ada@example.com", "analytical"), frame: 0.01);
        run.Ready();
        // One load for each format; handlers registered again by the second start would show up
        // here as repeated events.
        Assert.Equal(["Rewarded", "Interstitial", "Banner"], run.Told("ad_load", "ad_type"));
        run.App.Until(() => AdMediation.UserId == HostedAuth.CurrentUser!.Uid);
    }

    [Fact]
    public void A_format_that_is_switched_off_goes_at_once_and_comes_back_at_the_next_start()
    {
        using var run = new AdRun().Loaded();
        AdRun.Ads.ShowBanner();
        run.App.Run(2);
        Assert.True(AdMediator.BannerAdActive && AdMediator.IsAdDue);

        // Switches off the rewarded ad and the banner and gives the interstitial another unit.
        AdRun.Ads.OnAdUnitsReceived(new() { Rewarded = "NA", Interstitial = "other", Banner = "NA" });
        run.App.Step(2);
        Assert.False(AdMediator.BannerAdActive);
        Assert.True(AdRun.Ads.IsAdNa(AdType.Rewarded));
        for (var i = 0; i < 3; i++) run.WatchAd();
        // With the rewarded format gone, the interstitial takes its turns too instead of leaving
        // plays without an ad.
        Assert.Equal(["Interstitial", "Interstitial", "Interstitial"], run.Told("ad_finish", "ad_type"));

        AdRun.Ads.OnAdUnitsReceived(AdUnitConfig.AllNa);
        Assert.False(AdMediator.IsAdDue || AdRun.Ads.ShowAd());
        AdRun.Ads.OnAdUnitsReceived(new() { Rewarded = "r", Interstitial = "i", Banner = "b" });
        Assert.True(AdMediator.IsAdDue);
        // The three changes above appear in order: some units differ, none is left, and there are
        // some again.
        Assert.Equal(["ad_units_list_changed", "ad_units_became_na", "ad_units_became_non_na"],
            run.Events.Select(told => told.Name).Where(name => name.StartsWith("ad_units_") && name != "ad_units_changed"));
    }
}
