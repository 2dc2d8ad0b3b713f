/*
 * Checks when the overlay lets a player cash out and how far its bar is filled. The tests change
 * the reply of the back end in overlay.Cashout, fetch it through UserDataManager and then ask the
 * progress object.
 */
namespace Features.Tests;

public class CashOutProgressTests
{
    /// <summary>
    /// In milliseconds since the Unix epoch, as the reply carries it. It must lie ahead of the
    /// overlay's clock by no more than the 3601 seconds that one test lets pass.
    /// </summary>
    static readonly long InAnHour = new DateTimeOffset(2026, 7, 1, 13, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();

    [Fact]
    public void TheBalanceAndTheTimeDecideWhetherThePlayerCanCashOut()
    {
        using var overlay = new Overlay();
        (long Needed, bool Available, string Code, long Next, float Fill, bool Able)[] cases =
        [
            (2000, true, "NONE", 0, 0.5f, false),
            (800, true, "NONE", 0, 1, true),
            (800, false, "BELOW_MINIMUM_POINTS", 0, 1, true),
            (800, false, "TOO_SOON", InAnHour, 1, false),
            (800, false, "NO_PLATFORM", 0, 1, false),
            (0, true, "NONE", 0, 0, false),
        ];
        // Needing 2000 points fills half the bar, which fits a balance of 1000; needing 800 is
        // capped at 1. BELOW_MINIMUM_POINTS does not stop a player whose balance suffices, the
        // other two codes do, and a need of 0 yields an empty bar.
        foreach (var (needed, available, code, next, fill, able) in cases)
        {
            (overlay.Cashout["minRequiredPoints"], overlay.Cashout["isCashoutAvailable"]) = (needed, available);
            (overlay.Cashout["unavailableCashoutCode"], overlay.Cashout["nextCashoutAvailableAt"]) = (code, next);
            // The changed reply counts only after it has been fetched again.
            overlay.App.End(UserDataManager.Instance.UpdateUserCashoutConfig());
            Assert.Equal(able, overlay.Progress.IsAbleToCashOut(UserDataManager.Instance.UserRewardConfig, out var fraction));
            Assert.Equal(fill, fraction);
        }
    }

    [Fact]
    public void ACashOutBecomesPossibleWhenItsTimeHasCome()
    {
        using var overlay = new Overlay();
        (overlay.Cashout["minRequiredPoints"], overlay.Cashout["unavailableCashoutCode"], overlay.Cashout["nextCashoutAvailableAt"]) = (800L, "TOO_SOON", InAnHour);
        overlay.App.End(UserDataManager.Instance.UpdateUserCashoutConfig());
        Assert.False(overlay.Progress.IsAbleToCashOut(UserDataManager.Instance.UserRewardConfig));
        // One second more than an hour. Nothing is fetched afterwards, so the clock alone turns
        // the answer.
        overlay.App.Frame(3601);
        Assert.True(overlay.Progress.IsAbleToCashOut(UserDataManager.Instance.UserRewardConfig));
    }
}
