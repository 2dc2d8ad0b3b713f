namespace TovraSDK;

/// <summary>
/// A counter of the player's points, with a coin beside it. One that follows the balance is its only owner: nobody else writes there.
/// </summary>
public sealed class TovraPointsDashboardDisplay : Component
{
    int? shown;

    /// <summary>Whether it follows the balance by itself; otherwise whoever owns it sets <see cref="Points"/>.</summary>
    public bool listenToUserRewardConfigUpdates { get; init; }

    /// <summary>The number.</summary>
    public required Label pointsText { get; init; }

    /// <summary>The coin, to which others let coins fly.</summary>
    public required SceneObject TovraCoin { get; init; }

    /// <summary>Shows a balance.</summary>
    public int Points { set => (shown, pointsText.Text) = (value, Formatting.FormatTovraPoints(value)); }

    /// <summary>Whether the coin is there.</summary>
    public bool CoinVisible { get => TovraCoin.Active; set => TovraCoin.Active = value; }

    /// <summary>Shows that the balance isn't known.</summary>
    public void SetUnknown() => (shown, pointsText.Text) = (null, "?");

    /// <summary>Lets it appear or vanish, also while the game is paused.</summary>
    public void Fade(float startValue, float endValue, float duration, Action? onEnd = null) =>
        Object.FadeTo(endValue, duration, from: startValue).Then(() => onEnd?.Invoke()).InRealTime().Play();

    /// <summary>Shows the balance of somebody's rewards, as far as they are known.</summary>
    public void OnUserRewardConfigUpdated(UserRewardConfig? urc) => Show(urc?.TovraPoints);

    protected override void Enabled()
    {
        if (listenToUserRewardConfigUpdates) Show(Balance.Shown);
    }

    // Late, so that nobody sees points before they are held back.
    protected override void LateStep()
    {
        if (listenToUserRewardConfigUpdates && Balance.Shown != shown) Show(Balance.Shown);
    }

    void Show(int? points)
    {
        if (points is { } known) Points = known;
        else SetUnknown();
    }
}
