namespace Pelmora.Streaks;

/// <summary>
/// The tiers of the streak: what each is called and what it looks like. A tier also has its badge and mascot in "assets/art/streak", and its numbers
/// in the back end's <c>Content</c>.
/// </summary>
static class Tiers
{
    static readonly (string Title, string Heading, string Fill, string Border, string Text)[] table =
    [
        ("Spark", "Collect tokens to become a Flame", "#8F5B39", "#D9A172", "#FFF6E5"),
        ("Flame", "Keep it burning: Blaze is next", "#C9D3E6", "#FFFFFF", "#1B1433"),
        ("Blaze", "It gets hot: on to Wildfire", "#FFC93C", "#FFF3B8", "#1B1433"),
        ("Wildfire", "One more tier: Inferno", "#6E5CE8", "#C9C0FF", "#FFFFFF"),
        ("Inferno", "The very top. Keep your streak to stay here", "#DB4686", "#FFD0E2", "#FFFFFF"),
    ];

    public static readonly StreakTheme Theme = new()
    {
        tiers = [.. table.Select(Tier)],
        defaultTier = Tier(table[0], 0),
        CollectionIntervalText = "Your bonus gathers as streak points. Every {0} days you turn them into points.",
        MissedDayInfoText = "Fill a reward bar every day. A missed day costs {0:0' of your tokens';;'nothing yet'}.",
        questRewardStreakTokensRef = RewardItems.Token, questRewardStreakPointsRef = RewardItems.StreakPoints,
        questRewardTovraPointsRef = RewardItems.Points, questRewardKeepStreak = RewardItems.KeptStreak,
        RewardReceptacleRef = RewardItems.Token, DailyConsumptionItemRef = RewardItems.Token,
    };

    /// <summary>The colour that stands for a tier.</summary>
    public static Color ColorOf(int tier) => Color.Parse(table[tier].Fill);

    /// <summary>Makes all templates known by their names.</summary>
    public static void Register()
    {
        for (var i = 0; i < table.Length; i++)
        {
            var tier = i;
            Assets.Register(Theme.tiers[i].badgeTemplate.RuntimeKey, Badges.Of(tier));
            Assets.Register(Theme.tiers[i].backgroundTemplate.RuntimeKey, Mascots.Of(tier));
        }
        RewardItems.Register();
        Assets.Register(StreakScreen.Reference.RuntimeKey, StreakScreen.Template);
    }

    static StreakTheme.PerTierData Tier((string Title, string Heading, string Fill, string Border, string Text) row, int tier) =>
        new(new($"Streak/Badge {tier}"), new($"Streak/Mascot {tier}"), row.Title, row.Heading, new(Color.Parse(row.Fill), Color.Parse(row.Border), Color.Parse(row.Text)));
}
