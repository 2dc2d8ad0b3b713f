namespace Pelmora.Tests;

public sealed class FollowTests : IDisposable
{
    const double Frame = 1 / 60.0;

    readonly DashboardRun run = new(isReal: true);

    public void Dispose() => run.Dispose();

    static FollowButtonManager Follow => FollowButtonManager.Instance!;

    static string Balance => DashboardManager.Instance!.PointsView.LoyaltyPointsTotal.pointsText.Text;

    void Visit()
    {
        run.App.Until(() => Scenes.Find<FollowButton>() is not null);
        run.App.Run(0.5); // The button has come.
        run.App.ClickOn(Scenes.Find<FollowButton>()!.Object);
        run.App.ClickOn(Follow.alertWindow.Children[1].Children[0].Find("Button - Open")!);
    }

    void Claim()
    {
        run.App.Until(() => Follow.RewardWindowVisible);
        run.App.Run(0.5);
        Assert.Equal("0", Balance);
        run.App.ClickOn(Follow.rewardWindow.Children[0]);
    }

    [Fact]
    public void A_visit_to_our_page_pays_once_and_the_balance_counts_up_after_the_thanks()
    {
        run.Answers["functions/userFollowed"] = (200, FakeBackEnd.Lost);
        Visit();
        Assert.Single(run.App.OpenedAddresses);
        Claim();
        run.App.Until(() => Balance is not "0", Frame);
        Assert.InRange(int.Parse(Balance), 1, 99);
        run.App.Run(3);
        Assert.Equal("100", Balance);

        DashboardManager.Instance!.RefreshUI(updateUrc: true);
        run.App.Run(1);
        Assert.Equal((false, false, null), (Follow.RewardWindowVisible, Follow.loadScreen.Active, Scenes.Find<FollowButton>()));
    }

    [Fact]
    public void The_points_arrive_with_the_thanks_also_when_no_newer_rewards_come()
    {
        Visit();
        run.App.Until(() => Follow.RewardWindowVisible);
        run.Answers["functions/tovrasdk-userRewardConfig"] = (500, "");
        Claim();
        run.App.Until(() => Balance is "100", Frame);
        run.App.Run(1);
        Assert.Equal((false, false), (Follow.RewardWindowVisible, Follow.loadScreen.Active));
        DashboardManager.Instance!.RefreshUI(updateUrc: true);
        run.App.Run(1);
        Assert.Equal((false, "100"), (Follow.RewardWindowVisible, Balance));
    }

    [Fact]
    public void The_thanks_wait_for_the_player_and_come_again_when_they_fail()
    {
        run.App.FocusWindow(true);
        Visit();
        run.App.FocusWindow(false);
        run.App.Run(2);
        Assert.Equal((false, "0"), (Follow.RewardWindowVisible, Balance));
        run.App.FocusWindow(true);

        run.Answers["functions/userNotifiedOfFollowReward"] = (500, "");
        Claim();
        run.App.Until(() => Scenes.Find<AlertPanel>() is { alertPanelObject.Active: true });
        Assert.Equal((false, "0"), (Follow.loadScreen.Active, Balance));
        run.Answers.Clear();
        run.App.Run(0.5);
        run.App.Tap(Key.Escape);
        DashboardManager.Instance!.RefreshUI(updateUrc: true);
        Claim();
        run.App.Until(() => Balance is "100", Frame);
    }
}
