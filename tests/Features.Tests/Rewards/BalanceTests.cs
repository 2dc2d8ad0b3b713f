/*
 * Checks which number of points the player sees while some of them are still unannounced or held
 * back for flying coins. Tell feeds in what the back end would say, HoldBack sets an amount aside,
 * and its Arrive lets that amount count, after which Shown climbs over time.
 */
namespace Features.Tests;

public sealed class BalanceTests : IDisposable
{
    readonly Headless app = new();

    public void Dispose() => app.Dispose();

    static void Tell(int points, int unannounced = 0) => Balance.Tell(new(Auth.User.Snapshot(), new Dictionary<string, object?>
    {
        ["tovraPoints"] = points, ["notifyRewardFollowNetwork"] = "help", ["notifyRewardFollowTovraReward"] = unannounced, ["adUnitIdList"] = new Dictionary<string, object?>(),
    }));

    [Fact]
    public void PointsAreSeenWhenTheyArriveWhateverElseIsOnItsWay()
    {
        Assert.Null(Balance.Shown);
        Tell(1000);
        Tell(1100, unannounced: 100);
        Tell(1150, unannounced: 100);
        // 1150 told, less 100 unannounced, less 30 and 20 held back, leaves the 1000 that is
        // shown.
        var (first, second) = (Balance.HoldBack(30), Balance.HoldBack(20));
        Assert.Equal(1000, Balance.Shown);
        // The 30 roll in over one second, so about 1015 is expected halfway. A second Arrive below
        // must not add them again.
        first.Arrive(1);
        app.Run(0.5);
        Assert.InRange(Balance.Shown!.Value, 1010, 1020);
        app.Run(1);
        first.Arrive(1);
        Assert.Equal(1030, Balance.Shown);
        Tell(1150); // The player has been thanked.
        // The 20 count at once, giving 1030 + 20 = 1050, while the 100 just announced still need
        // time to roll up to 1150.
        second.Arrive(0);
        Assert.Equal(1050, Balance.Shown);
        app.Run(2);
        Assert.Equal(1150, Balance.Shown);
    }

    [Fact]
    public void ACashOutIsSeenAtOnceAndNothingComesToWhoHasLeft()
    {
        Tell(5000);
        // This amount never arrives. It must neither push the 0 below zero nor be taken from the
        // 700 told after the player has left.
        Balance.HoldBack(50);
        Tell(0);
        Assert.Equal(0, Balance.Shown);
        Balance.Tell(null);
        Tell(700);
        Assert.Equal(700, Balance.Shown);
    }
}
