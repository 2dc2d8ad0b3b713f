namespace Pelmora.Server;

/// <summary>A quest that each period brings anew: the levels it takes, and its reward, which is PLAYER_POINTS, STREAK_POINTS, STREAK_TOKENS or KEEP_STREAK.</summary>
sealed record Quest(string Id, string Description, int Levels, int Amount, string Reward);

/// <summary>A tier of the streak.</summary>
/// <param name="Tokens">What it takes to reach it.</param>
/// <param name="Bonus">The part of each reward that comes on top, as streak points.</param>
/// <param name="TokensPerDay">What it costs to stay.</param>
sealed record StreakLevel(int Tokens, decimal Bonus, int TokensPerDay);

/// <summary>Everything about the rewards that can be tuned or reworded. All values are play values.</summary>
static class Content
{
    public const int LevelPoints = 50, PartyPower = 10, CashOutPoints = 1000, StreakRedeemDays = 15;

    public static readonly TimeSpan Period = TimeSpan.FromHours(24);

    public static readonly Quest[] Quests =
    [
        new("warm-up", "Warm up: fill 1 reward bar", 1, 1, "KEEP_STREAK"),
        new("on-a-roll", "On a roll: fill 3 reward bars", 3, 5, "STREAK_TOKENS"),
        new("sharp", "Looking sharp: fill 6 reward bars", 6, 50, "PLAYER_POINTS"),
        new("master", "Knife master: fill 10 reward bars", 10, 100, "PLAYER_POINTS"),
    ];

    public static readonly StreakLevel[] StreakLevels =
    [
        new(Tokens: 0, Bonus: 0.10m, TokensPerDay: 0),
        new(Tokens: 10, Bonus: 0.15m, TokensPerDay: 1),
        new(Tokens: 30, Bonus: 0.20m, TokensPerDay: 2),
        new(Tokens: 60, Bonus: 0.30m, TokensPerDay: 3),
        new(Tokens: 100, Bonus: 0.50m, TokensPerDay: 4),
    ];

    // The keys are the names in lower case; the app builds its sentences from the names.
    public static readonly Fields Platforms = new()
    {
        ["play wallet"] = new Fields { ["name"] = "Play Wallet", ["currencies"] = new[] { "play coins" } },
    };

    public static readonly Fields Currencies = new()
    {
        ["play coins"] = new Fields { ["name"] = "Play Coins", ["symbol"] = "PLAY" },
    };

    /// <summary>NA: no such ads.</summary>
    public static readonly Fields AdUnits = new() { ["rewarded"] = "NA", ["interstitial"] = "NA", ["banner"] = "NA" };

    /// <summary>What the app fetches as its remote configuration; for all else it has defaults of its own.</summary>
    public static readonly Dictionary<string, string> Settings = new()
    {
        ["latest_live_build"] = typeof(Content).Assembly.GetName().Version!.ToString(3),
        ["interstitial_rate"] = "0",
        ["opinion_survey_enabled"] = "true",
        ["enable_referrals"] = "true",
        ["nc_background_color"] = "#8B929F",
        ["nc_window_color_multiplier"] = "#FFFFFF",
        ["cache_size_bytes"] = "26214400",
    };
}
