namespace TovraSDK;

// The points for a visit to a page of ours: they are on the account already, but are seen when the player is thanked.
public sealed partial class DashboardManager
{
    void HoldBackFollowReward(UserRewardConfig rewards)
    {
        if (!rewards.HasFollowReward || FollowButtonManager.Instance is not { } follow) return;
        var points = FollowButtonManager.PointsBefore(rewards);
        Log.Info("DashboardHandler: Delay point change");
        Log.Info($"DashboardHandler: Current Tovra Points = {points}");
        follow.CurrentNumber = PointsView.LoyaltyPointsTotal.Points = points;
        if (!App.Focused) return;
        follow.ShowReward = true;
        Log.Info("FollowButtonManager: showReward = true");
        follow.CheckForReward(rewards);
    }

    void SetUpFollowFeature()
    {
        if (FollowButtonManager.Instance is not { } follow) Log.Error("DashboardManager: FollowButtonManager.Instance is null!");
        else if (Auth.User.IsAuthenticated) follow.SetUp();
    }
}
