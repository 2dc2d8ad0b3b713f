/*
 * Checks what the ads report about themselves: the pauses between failed loads, the success ratio,
 * the weekly report and the masking of credentials. AdRun supplies the app and collects the
 * analytics events, and the answers of AdMediation decide how loads end.
 */
namespace Features.Tests.Ads;

public class AdMetricsTests
{
    [Fact]
    public void Failed_loads_are_tried_again_after_growing_pauses()
    {
        using var run = new AdRun();
        // The interstitial never answers, so it adds no failures of its own to the times.
        AdMediation.Interstitial.LoadAnswer = Answer.Never;
        AdMediation.Rewarded.LoadAnswer = new(0, IsYes: false);
        List<double> times = [];
        Analytics.Logged += (name, _) =>
        {
            if (name == "ad_exp_backoff") times.Add(Time.SinceStart);
        };
        run.Ready();
        while (times.Count < 9) run.App.Frame(0.1);
        // Nine failures give eight pauses, which double from 2 to 64 seconds and then stay there.
        // Rounding removes what the frames of 0.1 seconds add.
        Assert.Equal([2, 4, 8, 16, 32, 64, 64, 64], times.Zip(times.Skip(1)).Select(pair => Math.Round(pair.Second - pair.First)));
        Assert.Equal((0, 9), (AdRun.Ads.RewardedAdController!.Metrics.SuccessRatio, AdRun.Ads.RewardedAdController.Metrics.MaxConsecutiveLoadFailures));

        AdMediation.Rewarded.LoadAnswer = Answer.Soon;
        run.App.Until(() => AdRun.Ads.RewardedAdController.AdReady, frame: 0.5);
        // One success after nine failures makes 1 / 10.
        Assert.Equal(0.1f, AdRun.Ads.RewardedAdController.Metrics.SuccessRatio);
    }

    [Fact]
    public void When_ads_are_wanting_one_report_goes_out_and_no_other_for_a_week()
    {
        using var run = new AdRun();
        MissAds(run, 12);
        Assert.Equal(1, run.Count("ad_metrics"));
        Assert.Equal(25, run.Events.Single(told => told.Name == "ad_metrics").Values.Count);
        run.App.Run(3);
        Assert.Single(run.App.Lines, line => line.Text.Contains("[metric] ========== Ad Metrics Report"));

        run.Restart();
        MissAds(run, 12);
        // Restart clears the collected events, so zero speaks for the second run alone. The device
        // keeps the time of the last report.
        Assert.Equal(0, run.Count("ad_metrics"));
        Assert.Contains(run.App.Lines, line => line.Text.Contains("hours until report can be sent again"));
    }

    [Fact]
    public void A_report_names_what_the_networks_know_the_app_by_but_not_the_values()
    {
        using var app = new Headless();
        // One dictionary lies inside the other, since values must be masked at every depth while
        // their keys stay readable.
        Dictionary<string, object?> inner = new() { ["token"] = "secret-1" }, credentials = new() { ["app_key"] = "secret-2", ["more"] = inner };
        var text = new Known(new("way", "", [new("House", AdLoadState.Loaded, 5) { Credentials = credentials }], 5)).Metrics.ToString()!;
        Assert.Contains("app_key = ***", text);
        Assert.Contains("token = ***", text);
        Assert.DoesNotContain("secret", text);
    }

    static void MissAds(AdRun run, int times)
    {
        // With neither format ever loaded, each ShowAd returns false and counts as a miss.
        AdMediation.Rewarded.LoadAnswer = AdMediation.Interstitial.LoadAnswer = Answer.Never;
        run.Ready();
        for (var i = 0; i < times; i++) Assert.False(AdRun.Ads.ShowAd());
    }

    sealed class Known : BannedAdController
    {
        /// <summary>
        /// Deriving from the controller gives access to KeepWaterfall, so its metrics can be filled
        /// without loading an ad.
        /// </summary>
        public Known(AdWaterfall waterfall) : base(AdUnitConfig.AllNa, AdType.Banner) => KeepWaterfall(waterfall, new AdWaterfall("", "", [], 0));
    }
}
