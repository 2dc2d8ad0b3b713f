using System.Globalization;

namespace TovraSDK;

/// <summary>The player's streak and its levels. Two are equal when levels, points, tokens and redeem time are.</summary>
public sealed record StreakConfig
{
    const int kDEFAULT_REDEEM_INTERVAL_DAYS = 15;

    /// <summary>No streak.</summary>
    public static StreakConfig Empty { get; } = new() { NextRedeemableTimeUtc = Now.AddDays(365) };

    /// <summary>The levels, lowest first.</summary>
    public IReadOnlyList<StreakLevel> Levels { get; private init; } = [];

    /// <summary>The streak points that were collected and not redeemed yet.</summary>
    public int Points { get; private init; }

    /// <summary>How many tokens the player has, which decides the level. It can be corrected until the next report.</summary>
    public int Tokens { get; set; }

    /// <summary>How many tokens missed days have cost since the player was here last.</summary>
    public int LostTokens { get; private init; }

    /// <summary>From when the streak points can be redeemed.</summary>
    public DateTime NextRedeemableTimeUtc { get; private init; }

    /// <summary>How many days lie between two redemptions.</summary>
    public int RedeemIntervalDays { get; private init; } = kDEFAULT_REDEEM_INTERVAL_DAYS;

    /// <summary>Whether there is no streak.</summary>
    public bool IsEmpty => Levels.Count == 0;

    /// <summary>The highest level that the tokens reach, at least the first; an error without levels.</summary>
    public StreakLevel CurrentLevel => Levels.LastOrDefault(level => level.RequiredTokens <= Tokens) ?? Levels.First();

    /// <summary>Whether there are points and they can be redeemed now.</summary>
    public bool CanRedeem => Now >= NextRedeemableTimeUtc && Points > 0;

    static DateTime Now => App.Clock.GetUtcNow().UtcDateTime;

    /// <summary>Reads the streak out of the reply that reports the rewards.</summary>
    public static StreakConfig From(IReadOnlyDictionary<string, object?> data)
    {
        if (!Auth.User.IsAuthenticated || !data.ContainsKey("streakConfig")) return Empty;
        var config = data.DictionaryIfAny("streakConfig") ?? throw new InvalidCastException("\"streakConfig\" is no dictionary.");
        var levels = config.Dictionaries("streakLevels") ?? throw new ArgumentNullException("streakLevels");
        return new()
        {
            Levels = [.. levels.Select(StreakLevel.From).OrderBy(level => level.Level)],
            NextRedeemableTimeUtc = DateTime.Parse(config.Text("streakPointsRedeemableAt")!, CultureInfo.CurrentCulture,
                DateTimeStyles.AssumeLocal | DateTimeStyles.AdjustToUniversal),
            RedeemIntervalDays = config.ContainsKey("redeemIntervalDays") ? config.Int("redeemIntervalDays") : kDEFAULT_REDEEM_INTERVAL_DAYS,
            Points = config.Int("streakPoints"),
            Tokens = config.Int("streakTokens"),
            LostTokens = config.Int("streakTokensLost"),
        };
    }

    public bool Equals(StreakConfig? other) => other is not null && Levels.SequenceEqual(other.Levels)
        && (Points, Tokens, NextRedeemableTimeUtc) == (other.Points, other.Tokens, other.NextRedeemableTimeUtc);

    public override int GetHashCode() => (Levels.Count, Points, NextRedeemableTimeUtc).GetHashCode();
}

/// <summary>A level of the streak.</summary>
/// <param name="Level">The number of the level.</param>
/// <param name="RequiredTokens">How many tokens it takes to reach the level.</param>
/// <param name="RewardPercentage">What the level adds to points, as a fraction.</param>
/// <param name="TokenConsumptionRate">How many tokens a day on the level costs.</param>
public sealed record StreakLevel(int Level, int RequiredTokens, decimal RewardPercentage, int TokenConsumptionRate)
{
    /// <summary>Reads a level of the streak.</summary>
    public static StreakLevel From(IReadOnlyDictionary<string, object?> data)
    {
        data.LogIfMissingKeys("StreakLevel::From", "level", "requiredTokens", "rewardPercentage", "tokenConsumptionRate");
        return new(data.Int("level"), data.Int("requiredTokens"), data.Decimal("rewardPercentage"), data.Int("tokenConsumptionRate"));
    }
}
