namespace Pelmora.Tests;

public class PageKeyTests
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
}
