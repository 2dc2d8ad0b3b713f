/*
 * Fills one row from a StreakLevel: title and bonus are set during the call, while the badge is
 * set up by a callback once it has loaded.
 */
namespace TovraSDK;

/// <summary>A tier in the list of all tiers.</summary>
public sealed class TierInfoDisplay : Component
{
    const string kTIER_TITLE_FORMAT = "{0}";

    public required BadgeLoader badgeLoader { get; init; }
    public required Label tierTitleText { get; init; }
    public required BonusPanelDisplay bonusPanelDisplay { get; init; }
    public required StreakTheme theme { get; init; }

    /// <summary>Shows a tier.</summary>
    public void Setup(StreakLevel level)
    {
        // The level comes in as the callback's second argument, since a static lambda can't
        // capture it.
        badgeLoader.LoadFireAndForget(level, static (badge, level) => badge.Setup(isHighlighted: false, level.RewardPercentage, showRequiredTokens: false, 0));
        tierTitleText.Text = string.Format(kTIER_TITLE_FORMAT, theme.GetTierTitle(level.Level));
        bonusPanelDisplay.Setup(level);
    }
}
