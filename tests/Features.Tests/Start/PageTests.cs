namespace Features.Tests;

public class PageTests
{
    [Theory]
    [InlineData(true, true, "Upgrade Required")]
    [InlineData(false, true, null)]
    [InlineData("yes", false, null)]
    [InlineData(null, false, null)]
    public void OnlyAVersionThatTheBackEndRefusesIsStopped(object? answer, bool isUsable, string? alert)
    {
        using var run = new CloudRun(instead: name => name != "requiresUpgrade" ? null : answer is null ? [] : new() { ["requiresUpgrade"] = answer }).Ready();
        var app = run.App;
        var check = Scenes.Active.Add(new("Dashboard") { Components = [new UpgradeCheck()] });
        app.Until(() => app.Lines.Any(line => line.Text.StartsWith(isUsable ? "App Requires upgrade? " : "Failed to perform upgrade check. ")));
        app.Step();

        Assert.Equal(alert, BareWindows.AlertTitle);
        if (alert is null) return;
        BareWindows.PressAlert();
        Assert.Contains("Exiting game", app.Said(LogLevel.Info));
        Assert.False(check.Get<UpgradeCheck>()!.Active);
    }

    [Fact]
    public void PagesOpenInTheBrowserAndAreCounted()
    {
        using var app = new Headless();
        HostedApp.Connect(new("http://127.0.0.1:5080"), "");
        List<string> events = [];
        Analytics.Logged += (name, parameters) => events.Add($"{name} {parameters[0].Name} {parameters[0].Value}");
        BareWindows.Register();
        Tracking.SetAnalyticsEnabled(true);
        var browser = Scenes.Active.Add(new("Pages") { Components = [new WebpageBrowser()] }).Get<WebpageBrowser>()!;
        (Action Press, string Page, string Event)[] cases =
        [
            (browser.OnTermsButtonClicked, "/privacy?utm_source=Games_Android&utm_medium=pelmora", "clicked_termsprivacy"),
            (browser.OnTovraTermsButtonClicked, "/privacy", "clicked_termsprivacy"),
            (browser.OnDashboardTermsButtonClicked, "/privacy?utm_source=Games_Android&utm_medium=pelmora", "clicked_termsprivacy"),
            (browser.OnSupportButtonClicked, "/help-center/android?utm_source=Games_Android&utm_medium=pelmora", "clicked_support"),
        ];
        foreach (var (press, page, told) in cases)
        {
            press();
            Assert.Equal($"WebpageBrowser: Opening URL: http://127.0.0.1:5080{page}", app.Lines[^1].Text);
            Assert.Contains($"{told} generic_string_param 1", events);
        }
        browser.OpenPage("file:///etc/passwd");
        Assert.Equal("Refused to open \"file:\" outside the app.", app.Lines[^1].Text);
    }

    [Fact]
    public void EventsKeepTheirForm()
    {
        using var app = new Headless();
        List<string> events = [];
        Analytics.Logged += (name, parameters) => events.Add($"{name}: {string.Join(", ", parameters.Select(parameter => $"{parameter.Name}={parameter.Value}"))}");
        Tracking.SetAnalyticsEnabled(true);

        AnalyticsEvents.SendExitReasonEvent((ExitReason)7, null, 42);
        AnalyticsEvents.SendAdRevenueEvent("unit", "net", AdType.Banner, null, 0.5, "exact");

        Assert.Contains("unusual_exit: reason=InititalizationFailure, description=no description, pid=42", events);
        Assert.Contains("ad_revenue_paid: ad_type=Banner, ad_revenue=0.5, precision=exact, ad_network_name=net, ad_unit=unit, ad_creative_id=, currency=USD, value=0.5", events);
    }

    [Theory]
    [InlineData(0, 0, "Exception")]
    [InlineData(0.5f, 0.4, null)]
    [InlineData(0.5f, 0.6, "Exception")]
    [InlineData(-1, 1, null)]
    public void AFailureOnPurposeIsNamedInItsReport(float delay, double seconds, string? failure)
    {
        using var app = new Headless();
        TimeEx.Install();
        var tester = Scenes.Active.Add(new("Crash") { Components = [new CrashTester { delaySeconds = delay }] }).Get<CrashTester>()!;
        app.Step();
        app.Run(seconds);

        Assert.Equal(failure is not null, app.Said(LogLevel.Error).Any(line => line.Contains("test exception please ignore") && line.Contains("Banana")));
        Assert.Equal(failure is not null, CrashReportCustomKeys.GetCurrentlySetKeys().Contains($"CrashTestType = {failure}"));
        Assert.Throws<ArgumentOutOfRangeException>(() => tester.Apple((CrashTester.CrashType)3));
    }
}
