namespace Sdk.Tests;

public class RemoteConfigTests
{
    static (int, string) Settings(string entries) => (200, $$$"""{"entries": {{{{entries}}}}}""");

    [Fact]
    public void ValuesAreReadAsWhatTheyShouldBe()
    {
        using var server = new FakeBackEnd();
        server.Answers["settings"] = Settings("""
            "interstitial_rate": "150", "nc_background_color": "bluish", "web_view_domain_blacklist": "a.example,, b.example", "enable_referrals": "true",
            "banner_show_duration_seconds": "soon", "ab_shop": "B", "ab_gift": "A", "cache_size_bytes": "much", "enable_verbose_logging": "1"
            """);
        using var run = new CloudRun(other: server).Ready();
        Assert.Equal((100, true, 168), (RemoteConfig.InterstitialRate, RemoteConfig.ReferralsEnabled, RemoteConfig.AdMetricReportIntervalHours));
        Assert.Equal(["a.example", " b.example"], RemoteConfig.WebViewBlacklistedDomains);
        Assert.Equal((new Color(0.5f, 0.5f, 0.5f), Color.White), (RemoteConfig.NotificationCenterBackgroundColor, RemoteConfig.NotificationCenterWindowColorMultiplier));
        Assert.Throws<FormatException>(() => RemoteConfig.BannerShowTimeSpan);
        Assert.Throws<FormatException>(() => RemoteConfig.CacheSizeBytes);
        Assert.False(RemoteConfig.VerboseLoggingEnabled);
        Assert.Equal("", RemoteConfig.GetConfig("opinion_survey_enabled"));
        Assert.True(RemoteConfig.NotificationCenterUri.IsAbsoluteUri);

        Dictionary<string, object?> data = new() { ["ab_shop"] = "mine" };
        RemoteConfig.InsertAbTestKvps(data);
        Assert.Equal(("mine", "A", 2), (data["ab_shop"], data["ab_gift"], data.Count));
    }

    [Fact]
    public void WithoutAnAnswerTheDefaultsHoldAndThePlayerCanTryAgain()
    {
        using var server = new FakeBackEnd();
        server.Answers["settings"] = (500, "");
        using var run = new CloudRun(other: server);
        run.App.Until(() => RemoteConfig.IsReady, frame: 0.1);
        Assert.Equal((0, 1), (RemoteConfig.InterstitialRate, Asked()));
        run.App.Until(() => BareWindows.AlertTitle == "Error R10", frame: 0.1);
        Assert.Equal(5, Asked());

        server.Answers["settings"] = Settings("""
            "interstitial_rate": "30"
            """);
        BareWindows.PressAlert();
        run.App.Until(() => RemoteConfig.InterstitialRate == 30);

        int Asked() => server.Requests.Count(request => request.Path == "settings");
    }

    [Fact]
    public void WithoutAConnectionItIsAwaitedWithoutAQuestion()
    {
        using var gone = new FakeBackEnd();
        using var run = new CloudRun(other: gone);
        run.App.Until(() => CloudManager.IsReady());
        gone.Dispose();
        run.App.Until(() => !CheckNetworkHandler.Instance.IsConnected, frame: 1);
        RemoteConfig.Instance.UpdateConfigs();
        run.App.Until(() => run.App.Said(LogLevel.Warning).Any(line => line.Contains("no connection, so fetch failed")), frame: 0.5);
        Assert.NotEqual("Error R10", BareWindows.AlertTitle);

        using var server = new FakeBackEnd();
        server.Answers["health"] = (200, "ok");
        server.Answers["settings"] = Settings("""
            "interstitial_rate": "30"
            """);
        HostedApp.Connect(server.Address, "");
        BareWindows.PressAlert();
        run.App.Until(() => RemoteConfig.InterstitialRate == 30, frame: 0.1);
    }

    [Fact]
    public void WhatWasFetchedForAnotherUserIsDropped()
    {
        using var server = new FakeBackEnd();
        server.Answers["settings"] = (200, FakeBackEnd.Silence);
        using var run = new CloudRun(other: server);
        run.App.Until(() => server.Requests.Any(request => request.Path == "settings"));
        server.Answers.TryRemove("settings", out _);
        run.App.End(HostedAuth.CreateUserAsync("ann@example.com", "secret"));
        run.App.Until(() => RemoteConfig.IsReady);
        RemoteConfig.OnBecameReady += _ => Assert.Fail("The values of the first user count.");
        run.App.Until(() => run.App.Said(LogLevel.Error).Any(line => line.Contains("user changed while fetching data")), frame: 1);
    }
}
