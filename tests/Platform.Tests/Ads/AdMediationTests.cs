namespace Platform.Tests.Ads;

public sealed class AdMediationTests : IDisposable
{
    readonly Headless app = new();
    readonly List<string> heard = [];

    public AdMediationTests()
    {
        BareAds.Register();
        foreach (var ads in new[] { AdMediation.Rewarded, AdMediation.Interstitial })
        {
            Listen(ads);
            ads.Displayed.Add(_ => heard.Add("displayed"));
            ads.DisplayFailed.Add(told => heard.Add($"display failed: {told.Error!.Code}"));
            ads.RewardReceived.Add(_ => heard.Add("reward"));
            ads.Hidden.Add(_ => heard.Add(App.Cover is null ? "hidden" : "hidden under a cover"));
        }
        Listen(AdMediation.Banner);
        AdQuality.Analyzed.Add(told => heard.Add($"{told.Format} allowed"));
        AdQuality.Blocked.Add(told => heard.Add($"{told.Format} blocked"));
    }

    public void Dispose() => app.Dispose();

    void Listen(AdSupply ads)
    {
        ads.Loaded.Add(_ => heard.Add("loaded"));
        ads.LoadFailed.Add(told => heard.Add($"load failed: {told.Error!.Code}"));
    }

    [Theory]
    [InlineData(true, "loaded, Rewarded allowed, displayed, reward, hidden")]
    [InlineData(false, "loaded, Interstitial allowed, displayed, hidden")]
    public void An_ad_covers_the_screen_until_it_is_closed(bool isRewarded, string events)
    {
        var ads = isRewarded ? AdMediation.Rewarded : AdMediation.Interstitial;
        ads.Load("unit");
        ads.Load("unit"); // The first answers for both.
        app.Run(4.9);
        Assert.False(ads.IsReady("unit"));
        app.Run(0.2);
        Assert.Equal((true, false), (ads.IsReady("unit"), ads.IsReady("other")));

        ads.Show("unit");
        var before = Time.Now;
        Assert.Equal((true, false, 2), (App.Cover is not null, ads.IsReady("unit"), heard.Count));
        app.Run(1.5);
        Assert.Equal(before, Time.Now);
        BareAds.Close();
        app.Run(0.5);

        Assert.Equal(events, string.Join(", ", heard));
        Assert.Empty(Scenes.FindAll<AdScreen>());
    }

    [Fact]
    public void A_bad_day_has_its_own_answers()
    {
        var ads = AdMediation.Rewarded;
        ads.Show("unit");
        Assert.Empty(heard);
        app.Step();
        ads.LoadAnswer = new(1, IsYes: false);
        ads.Load("unit");
        app.Run(1.1);
        ads.LoadAnswer = Answer.Soon;
        ads.ShowAnswer = Answer.Soon with { IsYes = false };
        ads.Load("unit");
        app.Step(3);
        ads.Show("unit");
        app.Step(2);
        Assert.Equal("display failed: AdNotReady, load failed: NoFill, loaded, Rewarded allowed, display failed: Unspecified", string.Join(", ", heard));

        heard.Clear();
        ads.ShowAnswer = Answer.Never;
        ads.Load("unit");
        app.Step(3);
        heard.Clear();
        ads.Show("unit");
        ads.LoadAnswer = Answer.Never;
        ads.Load("unit");
        app.Run(100);
        Assert.Equal((0, true), (heard.Count, App.Cover is null));
        ads.Hidden.Raise(new("unit"));
        Assert.Equal("hidden", heard.Single());
    }

    [Fact]
    public void A_banner_stays_until_another_one_is_shown()
    {
        var ads = AdMediation.Banner;
        ads.Show();
        Assert.Empty(Scenes.FindAll<AdBanner>());
        ads.Load("unit");
        app.Run(1.1);
        ads.Show();
        var first = Scenes.Find<AdBanner>()!.Object.Name;
        AdQuality.VerdictAnswer = Answer.Soon with { IsYes = false };
        ads.Load("unit");
        app.Run(1.1);
        Assert.Equal(first, Scenes.FindAll<AdBanner>().Single().Object.Name);

        ads.Show();
        app.Run(0.5);
        var second = Scenes.FindAll<AdBanner>().Single();
        Assert.NotEqual(first, second.Object.Name);
        Assert.Equal("loaded, Banner allowed, loaded, Banner blocked", string.Join(", ", heard));

        ads.Hide();
        ads.Show(); // Comes back without a load, while the other still leaves.
        app.Run(0.5);
        Assert.Equal(second.Object.Name, Scenes.FindAll<AdBanner>().Single().Object.Name);
        ads.Hide();
        app.Run(0.5);
        Assert.Empty(Scenes.FindAll<AdBanner>());
    }

    [Fact]
    public void A_press_beside_a_banner_is_not_its_own_and_one_that_leaves_before_an_ad_has_gone_by_its_end()
    {
        var (banner, ad, clicks) = (AdMediation.Banner, AdMediation.Interstitial, 0);
        banner.Clicked.Add(_ => clicks++);
        ad.LoadAnswer = Answer.Soon;
        banner.Load("unit");
        ad.Load("unit");
        app.Run(1.1);
        banner.Show();
        app.Run(0.5);
        app.Click(new(270, 480));
        app.Click(new(270, 20));
        Assert.Equal(1, clicks);

        banner.Hide();
        ad.Show("unit");
        app.Run(1.3);
        BareAds.Close();
        app.Until(() => App.Cover is null, frame: 0.01);
        Assert.Empty(Scenes.FindAll<AdBanner>());
    }
}
