namespace TovraSDK;

// What runs out while the player looks at it.
public sealed partial class DashboardManager
{
    Countdown untilPlay = null!, untilCashOut = null!, untilMultiplierEnds = null!;

    /// <summary>Takes the place of the play button while there is nothing to earn.</summary>
    public SceneObject PlayResetTimer { get; init; } = null!;

    /// <summary>The time in it.</summary>
    public Label TimerText { get; init; } = null!;

    /// <summary>The apps that lead to the maker's games; in them play is never locked.</summary>
    public IReadOnlyList<string> HubApps { get; init; } = [];

    /// <summary>Shows by what points are multiplied, if by anything.</summary>
    public void SetUpMultiplierWidget()
    {
        if (_userRewardConfig is not { Multiplier: not (0 or 1) } config)
        {
            Log.Info("DashboardHandler: No Multiplier (1X)");
            Multiplier.Active = false;
            return;
        }
        if (!Multiplier.Active) Log.Info($"DashboardHandler: Multiplier is {config.Multiplier}x (visual {config.FormattedMultiplier}x)");
        MultiplierAmount.Text = $"{config.FormattedMultiplier}x";
        Multiplier.Active = true;
    }

    /// <inheritdoc/>
    protected override void Step()
    {
        if (!HubApps.Contains(Device.BundleId)) TogglePlayButtonOn(!IsPlayLocked());
        if (userCashoutConfig is { ErrorCode: "TOO_SOON", IsCashoutAvailable: false, NextCashoutAvailableAt: > 0 and var next }) untilCashOut.Show(next);
        if (Multiplier.Active) Multiplier.Active = untilMultiplierEnds.Show(_userRewardConfig?.MultiplierExpiresAt ?? 0);
    }

    // All rewards of this period are earned, and the next one lies ahead.
    bool IsPlayLocked() => _userRewardConfig is { HasEarnedMaxLoyaltyPoints: true } config
        && config.LastRewardPeriodResetAt < config.NextRewardPeriodResetAt
        && untilPlay.Show(config.NextRewardPeriodResetAt);

    void TogglePlayButtonOn(bool enable)
    {
        // With the new period comes new party power.
        if (enable && PlayResetTimer.Active && _userRewardConfig is { HasEarnedMaxLoyaltyPoints: true }) RefreshUI(updateUrc: true);
        if (PlayButton is null) ConfigurePlayButton();
        PlayButton!.Active = enable;
        PlayResetTimer.Active = !enable;
    }
}
