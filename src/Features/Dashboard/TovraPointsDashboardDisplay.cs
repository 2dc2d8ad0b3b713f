namespace TovraSDK;

/// <summary>
/// A counter of the player's points, with a coin beside it. One that follows the balance is its only owner: nobody else writes there.
/// </summary>
public sealed class TovraPointsDashboardDisplay : Component
{
    bool follows;

    /// <summary>Whether it follows the balance by itself; otherwise whoever owns it sets <see cref="Points"/>.</summary>
    public bool listenToUserRewardConfigUpdates { get; init; }

    /// <summary>The number.</summary>
    public required Label pointsText { get; init; }

    /// <summary>The coin, to which others let coins fly.</summary>
    public required SceneObject TovraCoin { get; init; }

    /// <summary>Shows a balance.</summary>
    public int Points { set => pointsText.Text = Formatting.FormatTovraPoints(value); }

    /// <summary>Whether the coin is there.</summary>
    public bool CoinVisible { get => TovraCoin.Active; set => TovraCoin.Active = value; }

    /// <summary>Shows that the balance isn't known.</summary>
    public void SetUnknown() => pointsText.Text = "?";

    /// <summary>Lets it appear or vanish, also while the game is paused.</summary>
    public void Fade(float startValue, float endValue, float duration, Action? onEnd = null) =>
        Object.FadeTo(endValue, duration, from: startValue).Then(() => onEnd?.Invoke()).InRealTime().Play();

    /// <summary>Shows the balance of somebody's rewards, as far as they are known.</summary>
    public void OnUserRewardConfigUpdated(UserRewardConfig? urc)
    {
        if (listenToUserRewardConfigUpdates && IsHeld) return;
        if (urc is null) SetUnknown();
        else Points = urc.TovraPoints;
    }

    /// <inheritdoc/>
    protected override void Enabled()
    {
        if (!listenToUserRewardConfigUpdates) return;
        UserDataManager.UserRewardConfigUpdated += OnUserRewardConfigUpdated;
        OnUserRewardConfigUpdated(UserDataManager.Instance.UserRewardConfig);
    }

    /// <inheritdoc/>
    protected override void Disabled() => UserDataManager.UserRewardConfigUpdated -= OnUserRewardConfigUpdated;

    // While coins fly it counts up with them, although the new balance is known; late, so that nobody sees that one before.
    /// <inheritdoc/>
    protected override void LateStep()
    {
        if (!listenToUserRewardConfigUpdates) return;
        var (followed, counts) = (follows, !IsHeld && CountsWithCoins);
        follows = !IsHeld && !counts;
        if (counts) pointsText.Text = PointsAnimation.Instance.NumPoints.Text;
        else if (follows && !followed) OnUserRewardConfigUpdated(UserDataManager.Instance.UserRewardConfig);
    }

    // The points for a visit to our page are seen when the player is thanked, not before.
    static bool IsHeld => FollowButtonManager.IsCreated && FollowButtonManager.Instance!.HoldsBalance;

    static bool CountsWithCoins => PointsAnimation.IsCreated && PointsAnimation.Instance is { IsBusyPlayingAnimation: true, CurrentUserRewardConfig: { } rewards }
        && rewards.IsForCurrentUser();
}
