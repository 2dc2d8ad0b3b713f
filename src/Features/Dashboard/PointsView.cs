namespace TovraSDK;

/// <summary>The balance, and by what new points are multiplied.</summary>
public sealed record PointsView
{
    readonly Countdown untilMultiplierEnds = new();

    /// <summary>Shows the balance; hidden while nobody plays.</summary>
    public required SceneObject LoyaltyPoints { get; init; }

    /// <summary>The balance, which follows the player's rewards by itself.</summary>
    public required TovraPointsDashboardDisplay LoyaltyPointsTotal { get; init; }

    /// <summary>Tells that points count more for a while.</summary>
    public required SceneObject Multiplier { get; init; }

    /// <summary>How much more points count.</summary>
    public required Label MultiplierAmount { get; init; }

    /// <summary>For how long points count more.</summary>
    public required Label MultiplierTimer { get; init; }

    /// <summary>Shows by what points are multiplied, if by anything.</summary>
    public void SetUpMultiplierWidget(UserRewardConfig? rewards)
    {
        if (rewards is not { Multiplier: not (0 or 1) })
        {
            Log.Info("DashboardHandler: No Multiplier (1X)");
            Multiplier.Active = false;
            return;
        }
        if (!Multiplier.Active) Log.Info($"DashboardHandler: Multiplier is {rewards.Multiplier}x (visual {rewards.FormattedMultiplier}x)");
        MultiplierAmount.Text = $"{rewards.FormattedMultiplier}x";
        Multiplier.Active = untilMultiplierEnds.Show(rewards.MultiplierExpiresAt, MultiplierTimer);
    }

    /// <summary>Counts down until the multiplier has ended; true when it does, which may let another one count.</summary>
    public bool CountDown(UserRewardConfig? rewards) =>
        Multiplier.Active && !(Multiplier.Active = untilMultiplierEnds.Show(rewards?.MultiplierExpiresAt ?? 0, MultiplierTimer));
}
