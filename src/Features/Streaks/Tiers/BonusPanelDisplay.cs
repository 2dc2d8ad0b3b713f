using System.Globalization;

namespace TovraSDK;

/// <summary>What a tier adds to points, on a ground in the tier's colours.</summary>
public sealed class BonusPanelDisplay : Component
{
    const string kSTREAK_BONUS_TEXT_FORMAT = "+{0:0%} Tovra Points";

    public required Label bonusText { get; init; }
    public required Image fillImage { get; init; }
    public required Image borderImage { get; init; }
    public required StreakTheme theme { get; init; }

    /// <summary>The bonus as a part of 1.</summary>
    public decimal StreakBonusPercentage { set => bonusText.Text = string.Format(CultureInfo.InvariantCulture, kSTREAK_BONUS_TEXT_FORMAT, value); }

    /// <summary>Shows the bonus of a tier.</summary>
    public void Setup(StreakLevel level)
    {
        var look = theme.GetBonusPanelTheme(level.Level);
        (fillImage.Color, fillImage.Sprite) = look.useImage ? (Color.White, look.fillImage) : (look.fillColor, null);
        (borderImage.Color, bonusText.Color) = (look.borderColor, look.textColor);
        StreakBonusPercentage = level.RewardPercentage;
    }
}
