/*
 * Fills the texts and one row for each of the config's levels, all from a single StreakConfig.
 * Setup does this before its only await, so the list is complete when the call returns, while the
 * consumption panel may still be on its way.
 */
namespace TovraSDK;

/// <summary>Explains the streak: all tiers, what a missed day costs and when streak points can be collected.</summary>
public sealed class StreakInfoWindow : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<StreakInfoWindow>();

    public required SceneObject tierListContainer { get; init; }
    public required Label missedDayText { get; init; }
    public required Label collectIntervalHeaderText { get; init; }
    public required ConsumptionPanelDisplay consumptionPanelDisplay { get; init; }
    public required Template<TierInfoDisplay> tierInfoDisplayTemplate { get; init; }
    public required StreakTheme theme { get; init; }

    /// <summary>Shows a player's streak.</summary>
    public async void Setup(StreakConfig config)
    {
        // Nobody can await an async void method, so an exception that left it would reach no
        // caller; it is logged here instead, and whatever was filled before it stays.
        try
        {
            var cost = config.CurrentLevel.TokenConsumptionRate;
            missedDayText.Text = string.Format(theme.MissedDayInfoText, cost);
            collectIntervalHeaderText.Text = string.Format(theme.CollectionIntervalText, config.RedeemIntervalDays);
            tierListContainer.DestroyPlaceholderChildren();
            foreach (var level in config.Levels) tierInfoDisplayTemplate.Spawn(tierListContainer).Setup(level);
            await consumptionPanelDisplay.SetupAsync(cost);
        }
        catch (Exception e)
        {
            log.Log(e, nameof(StreakInfoWindow));
        }
    }

    /// <summary>Ends the window.</summary>
    public void DestroySelf() => Object.Destroy();
}
