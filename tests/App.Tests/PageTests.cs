namespace Pelmora.Tests;

public class PageTests
{
    [Fact]
    public void Enter_presses_the_main_button_of_a_page_over_the_game()
    {
        Assert.SkipUnless(WebPages.HasBrowser, "There is no browser.");
        using var run = new AccountRun(isGuest: true);
        var opening = NotificationCenterManager.Instance!.NavigateToNotificationCenter(true, false, true, mid: "1", path: "push");
        run.App.End(opening, 1 / 60.0);
        run.App.Run(0.5);
        run.App.Tap(Key.Enter);
        run.App.Until(() => Scenes.Find<RedeemTovraPointGiftWindow>() is not null, 1 / 60.0);
    }

    [Fact]
    public void Crash_reports_name_the_browser_once_it_has_run()
    {
        Assert.SkipUnless(WebPages.HasBrowser, "There is no browser.");
        using var run = new AccountRun(isGuest: true);
        Assert.Contains("WebViewPackageName = unknown\nWebViewVersionName = unknown\n", CrashReportCustomKeys.GetCurrentlySetKeys());
        run.App.End(NotificationCenterManager.Instance!.NavigateToNotificationCenter(true, true, true), 1 / 60.0);
        Assert.Matches($@"WebViewPackageName = {Path.GetFileName(WebPages.Programs[0])}\nWebViewVersionName = \d+\.[.\d]+\n", CrashReportCustomKeys.GetCurrentlySetKeys());
    }

    [Fact]
    public void Without_a_browser_the_notice_closes_the_window_that_it_stands_in()
    {
        using var run = new AccountRun();
        WebPages.Programs = [];
        Leave(NotificationCenterManager.Instance!.OnNotificationCenterButtonPressed);
        Leave(ReferralHandler.Instance!.OpenLedger);
        Assert.Empty(run.App.OpenedAddresses);

        void Leave(Action open)
        {
            open();
            run.App.Until(() => Scenes.Find<PageNotice>() is not null, 1 / 60.0);
            run.App.Run(0.5);
            run.App.ClickOn(Scenes.Find<PageNotice>()!.button.Object);
            run.App.Run(1);
            Assert.Null(Scenes.Find<PageNotice>());
        }
    }
}
