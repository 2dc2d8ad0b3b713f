namespace Sdk.Tests;

public class CloudManagerTests
{
    [Fact]
    public void TheBackEndIsReadyOnceThePlayerHasAgreedToTheTermsAlsoWithoutAds()
    {
        using var run = new CloudRun(agreed: false);
        var ready = CloudManager.WaitForReadyAsync();
        run.App.Until(() => run.App.Said(LogLevel.Info).Contains("waiting for Terms Agreement"));
        run.App.Run(seconds: 20);
        Assert.Equal((CloudManager.InitState.InitRemoteConfig, false, false), (CloudManager.CurrentState, ready.IsCompleted, Tracking.AnalyticsEnabled));
        Assert.Equal(("", ""), (Tracking.CloudInstanceId, Tracking.CloudPseudoId));
        Assert.DoesNotContain(run.App.Said(LogLevel.Warning), line => line.Contains("unusually long"));

        TermsAgreement.Instance.OnTermsAgreedButtonPressed();
        run.App.End(ready);
        run.App.Until(() => Tracking.CloudInstanceId != "" && Tracking.CloudPseudoId != "");
        Assert.True(Tracking.AnalyticsEnabled && Analytics.Enabled && CrashReports.Enabled);
        Assert.Equal(CloudManager.InitState.Ready, CloudManager.CurrentState);
    }

    [Theory]
    [InlineData(HostedStatus.NotStarted, "Error S4")]
    [InlineData(HostedStatus.Outdated, "Upgrade Required")]
    [InlineData(HostedStatus.DiskFull, "The disk is full")]
    [InlineData(HostedStatus.AccessDenied, "Nothing can be saved")]
    public void AnAppWithoutABackEndCanOnlyBeLeft(HostedStatus reason, string title)
    {
        using var app = new Headless();
        BareWindows.Register();
        HostedApp.GiveUp(reason);
        Assert.False(CloudManager.IsReady());
        app.Until(() => BareWindows.AlertTitle == title);
        Assert.False(CloudManager.IsAppCreated);
        BareWindows.PressAlert();
        Assert.Contains("Exiting application due to error", app.Said(LogLevel.Error));
    }

    [Fact]
    public void ALongWaitShowsInTheLogAndEndsWithItsToken()
    {
        using var app = new Headless();
        BareWindows.Register();
        TermsAgreement.Instance.SaveTermsAgreementTimeAndVersion();
        Assert.False(CloudManager.IsReady(forceCreation: false) || CloudManager.IsCreated);
        using var patience = new CancellationTokenSource();
        var ready = CloudManager.WaitForReadyAsync(patience.Token);
        app.Run(seconds: 16);
        Assert.Contains(app.Said(LogLevel.Warning), line => line.Contains("waiting unusually long duration: CheckingDependencies"));
        patience.Cancel();
        app.Failure<OperationCanceledException>(ready);
    }
}
