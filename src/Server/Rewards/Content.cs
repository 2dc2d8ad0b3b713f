namespace Pelmora.Server;

/// <summary>A quest that each day brings anew: the levels it takes, and its reward, which is PLAYER_POINTS, STREAK_POINTS, STREAK_TOKENS or KEEP_STREAK.</summary>
sealed record Quest(string Id, string Description, int Levels, int Amount, string Reward);

/// <summary>A tier of the streak.</summary>
/// <param name="Tokens">What it takes to reach it.</param>
/// <param name="Bonus">The part of each reward that comes on top, as streak points.</param>
/// <param name="TokensPerDay">What a day costs on which the streak isn't kept.</param>
sealed record StreakLevel(int Tokens, decimal Bonus, int TokensPerDay);

/// <summary>Everything about the rewards that can be tuned or reworded. All values are play values.</summary>
static class Content
{
    public const int LevelPoints = 50, CashOutPoints = 5000, StreakRedeemDays = 7;

    /// <summary>How many levels pay in a period. A good player completes one a minute, so two hours of play are never cut off.</summary>
    public const int PartyPower = 120;

    /// <summary>How long party power takes to come back, counted from the first play; quests and the streak follow the day.</summary>
    public static readonly TimeSpan Period = TimeSpan.FromHours(4);

    public static readonly Quest[] Quests =
    [
        new("warm-up", "Keep your streak: fill 1 reward bar", 1, 0, "KEEP_STREAK"),
        new("on-a-roll", "On a roll: fill 3 reward bars", 3, 5, "STREAK_TOKENS"),
        new("sharp", "Looking sharp: fill 6 reward bars", 6, 100, "PLAYER_POINTS"),
        new("master", "Knife master: fill 12 reward bars", 12, 150, "PLAYER_POINTS"),
        new("marathon", "Marathon: fill 18 reward bars", 18, 5, "STREAK_TOKENS"),
    ];

    public static readonly StreakLevel[] StreakLevels =
    [
        new(Tokens: 0, Bonus: 0.10m, TokensPerDay: 0),
        new(Tokens: 5, Bonus: 0.15m, TokensPerDay: 1),
        new(Tokens: 25, Bonus: 0.20m, TokensPerDay: 2),
        new(Tokens: 60, Bonus: 0.30m, TokensPerDay: 3),
        new(Tokens: 120, Bonus: 0.50m, TokensPerDay: 4),
    ];

    /// <summary>Where tokens end.</summary>
    public static int MostTokens => StreakLevels[^1].Tokens;

    public static readonly FollowOffer[] FollowOffers = [new("Help", 100)];

    /// <summary>How long a message stays, and with it what it brings.</summary>
    public const int MessageDays = 14;

    public static readonly Gift[] Gifts = [new("welcome", 200), new("regular", 300)];

    public static readonly Multiplier[] Multipliers = [new("double", 2, Minutes: 30), new("triple", 3, Minutes: 10)];

    /// <summary>What players type to get points, in any case.</summary>
    public static readonly PromoCode[] PromoCodes = [new("SLICE", 150)];

    /// <summary>What a referral brings to each of the two players.</summary>
    public const int ReferralPoints = 200;

    /// <summary>How long it takes after a cash-out until the next one is possible.</summary>
    public static readonly TimeSpan CashOutWait = TimeSpan.FromHours(24);

    static readonly Currency
        gold = new("Play Gold", "PLAY GOLD", PerPoint: 0.1m, "Rare: 10 points make one"),
        silver = new("Play Silver", "PLAY SILVER", PerPoint: 1, "Common: each point makes one");

    public static readonly Platform[] Platforms =
    [
        new("Play Wallet", Takes: TimeSpan.FromMinutes(1), gold, silver),
        new(Platform.Lightning, Takes: TimeSpan.FromMinutes(5), gold), // Long enough to think better of it.
    ];

    /// <summary>The places for ads, by format.</summary>
    public static readonly Fields AdUnits = new() { ["rewarded"] = "pelmora-rewarded", ["interstitial"] = "pelmora-interstitial", ["banner"] = "pelmora-banner" };

    /// <summary>The same without ads.</summary>
    public static readonly Fields NoAdUnits = new() { ["rewarded"] = "NA", ["interstitial"] = "NA", ["banner"] = "NA" };

    /// <summary>What the app fetches as its remote configuration; for all else it has defaults of its own.</summary>
    public static readonly Dictionary<string, string> Settings = new()
    {
        ["latest_live_build"] = typeof(Content).Assembly.GetName().Version!.ToString(3),
        ["interstitial_rate"] = "100", // In percent. Formats take turns in the shortest order that gives this mix, so take a round number.
        ["opinion_survey_enabled"] = "true",
        ["enable_referrals"] = "true",
        ["nc_background_color"] = GamePage.Background,
        ["nc_window_color_multiplier"] = "#FFFFFF",
        ["cache_size_bytes"] = "26214400",
    };
}
