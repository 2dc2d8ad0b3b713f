using Version = RizizeZUZ.Version;

namespace Foundation.Tests;

public class EnvironmentTests
{
    [Theory]
    [InlineData("1.10.0", "1.9.3", 1, "Equal,First bigger")]
    [InlineData("2.0.0", "2.0.0", 0, "Equal,Equal,Equal")]
    [InlineData("1.2", "1.3", -1, "Equal,Second bigger")]
    public void Versions_compare_as_numbers(string first, string second, int result, string steps)
    {
        using var app = new Headless();
        Assert.Equal(result, Version.Compare(first, second));
        Assert.Equal([$"Version.Compare() {first} {second}", .. steps.Split(',').Select(step => "Version.comparePart() " + step)], app.Said(LogLevel.Info));
    }

    [Fact]
    public void The_app_tells_its_version_and_build()
    {
        using var app = new Headless();
        Assert.Equal($"{App.Version} ({AppVersionInfo.BuildNumber})", AppVersionInfo.FullVersion);
        Assert.Equal(0, Version.Compare(AppVersionInfo.RizizeZuzVersion, AppVersionInfo.RizizeZuzVersion));
    }

    [Fact]
    public void Production_has_no_emulator()
    {
        using var app = new Headless();
        foreach (var wish in new[] { EnvironmentHelper.EmulationState.Yes, EnvironmentHelper.EmulationState.No, EnvironmentHelper.EmulationState.Unknown })
            EnvironmentHelper.DesiredEmulationState = wish;
        EnvironmentHelper.EmulatorIPAddress = "10.0.0.1";
        Assert.Equal("10.0.0.1", Preferences.GetText("__CloudEmulatorIPAddress__"));
        Assert.Throws<InvalidOperationException>(() => EnvironmentHelper.EmulatorIPAddress);
        Assert.Equal(Enumerable.Repeat("emulation not allowed in production environment; ignoring request", 2), app.Said(LogLevel.Error));
    }

    [Fact]
    public void The_device_answers_on_the_main_thread_only()
    {
        using var app = new Headless();
        var version = new Label { Text = "" };
        Scenes.Active.Add(new("Version") { Components = [version, new WebViewVersionDisplay { WebViewPackageVersionLabel = version }] });
        app.Step();
        Assert.Equal("WebView Version: unknown", version.Text);
        Setup.Elsewhere(() => Assert.Equal("unknown", TovraUtility.GetWebViewPackageName()));
        Assert.Contains("failed to get webview package name: System.InvalidOperationException: must be executed on main thread", Assert.Single(app.Said(LogLevel.Error)));
    }
}
