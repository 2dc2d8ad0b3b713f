namespace TovraSDK;

/// <summary>How the streak's tiers look and what they are called, and what its rewards look like.</summary>
public sealed class StreakTheme
{
    /// <summary>The tiers, by number.</summary>
    public required IReadOnlyList<PerTierData> tiers { get; init; }

    /// <summary>Stands in for a tier that isn't there.</summary>
    public required PerTierData defaultTier { get; init; }

    /// <summary>Tells how many days, {0}, lie between two collections.</summary>
    public required string CollectionIntervalText { get; init; }

    /// <summary>Tells how many tokens, {0}, a missed day costs.</summary>
    public required string MissedDayInfoText { get; init; }

    public required ComponentReference<QuestRewardDisplay> questRewardStreakTokensRef { get; init; }
    public required ComponentReference<QuestRewardDisplay> questRewardStreakPointsRef { get; init; }
    public required ComponentReference<QuestRewardDisplay> questRewardTovraPointsRef { get; init; }
    public required ComponentReference<QuestRewardDisplay> questRewardKeepStreak { get; init; }

    /// <summary>The token into which others fly.</summary>
    public required ComponentReference<QuestRewardDisplay> RewardReceptacleRef { get; init; }

    /// <summary>The token beside what a missed day costs.</summary>
    public required ComponentReference<QuestRewardDisplay> DailyConsumptionItemRef { get; init; }

    /// <summary>A tier.</summary>
    /// <param name="badgeTemplate">Its badge.</param>
    /// <param name="backgroundTemplate">Its mascot.</param>
    /// <param name="title">What it is called.</param>
    /// <param name="progressionHeading">What stands above the way through the tiers.</param>
    /// <param name="bonusPanelTheme">The ground on which its bonus stands.</param>
    public sealed record PerTierData(ComponentReference<BadgeDisplay> badgeTemplate, ComponentReference<MascotDisplay> backgroundTemplate,
        string title, string progressionHeading, BonusPointPanelTheme bonusPanelTheme);

    /// <summary>The colours of a tier's bonus; with <c>useImage</c> a picture takes the place of the fill.</summary>
    public sealed record BonusPointPanelTheme(Color fillColor, Color borderColor, Color textColor, bool useImage = false, Sprite? fillImage = null);

    /// <summary>A tier, or the default one.</summary>
    public PerTierData GetTier(int tier)
    {
        if (tier >= 0 && tier < tiers.Count) return tiers[tier];
        Log.Error($"Invalid tier '{tier}'! Using default");
        return defaultTier;
    }

    public string GetTierTitle(int level) => GetTier(level).title;

    public string GetProgressionHeadingText(int level) => GetTier(level).progressionHeading;

    public BonusPointPanelTheme GetBonusPanelTheme(int level) => GetTier(level).bonusPanelTheme;

    /// <summary>Makes the badge of a tier.</summary>
    public Task<BadgeDisplay> InstantiateBadgeAsync(int level, SceneObject parent, bool instantiateInWorldSpace = false) =>
        AssetBundleHelper.InstantiateAsync(GetTier(level).badgeTemplate, parent, instantiateInWorldSpace);

    /// <summary>Makes the mascot of a tier.</summary>
    public Task<MascotDisplay> InstantiateMascotAsync(int level, SceneObject parent, bool instantiateInWorldSpace = false) =>
        AssetBundleHelper.InstantiateAsync(GetTier(level).backgroundTemplate, parent, instantiateInWorldSpace);

    /// <summary>What a reward looks like.</summary>
    public ComponentReference<QuestRewardDisplay> GetQuestRewardTemplateRef(IndividualQuestConfig.RewardType reward) => reward switch
    {
        IndividualQuestConfig.RewardType.PlayerPoints => questRewardTovraPointsRef,
        IndividualQuestConfig.RewardType.StreakPoints => questRewardStreakPointsRef,
        IndividualQuestConfig.RewardType.StreakTokens or IndividualQuestConfig.RewardType.Unknown => questRewardStreakTokensRef,
        IndividualQuestConfig.RewardType.KeepStreak => questRewardKeepStreak,
        _ => throw new ArgumentOutOfRangeException(nameof(reward)),
    };
}
