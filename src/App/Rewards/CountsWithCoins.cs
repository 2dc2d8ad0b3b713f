namespace Pelmora.Rewards;

/// <summary>A balance to which coins are flying counts up with them, although the new one is known already.</summary>
sealed class CountsWithCoins : Component
{
    bool counts;

    /// <summary>Shows the balance.</summary>
    public required TovraPointsDashboardDisplay Counter { get; init; }

    // Late in the frame, so that nobody sees the balance that an answer of the back end has just written.
    protected override void LateStep()
    {
        var counted = counts;
        counts = PointsAnimation.IsCreated && PointsAnimation.Instance is { IsBusyPlayingAnimation: true, CurrentUserRewardConfig: { } rewards }
            && rewards.IsForCurrentUser();
        if (counts) Counter.pointsText.Text = PointsAnimation.Instance.NumPoints.Text;
        else if (counted) Counter.OnUserRewardConfigUpdated(UserDataManager.Instance.UserRewardConfig);
    }
}
