namespace TovraSDK;

/// <summary>What a completed level earned.</summary>
public sealed class LevelCompletedResult
{
    /// <summary>The player's rewards after the level.</summary>
    public required UserRewardConfig RewardConfig { get; set; }

    /// <summary>Whether the level earned points.</summary>
    public bool EarnedLoyaltyPoints { get; set; }

    /// <summary>Whether this period has no more rewards.</summary>
    public bool HasEarnedPeriodMax { get; set; }

    /// <summary>How much the level is to be celebrated, from 1 to 3.</summary>
    public int CelebrationLevel { get; set; }

    public int PointsAwarded { get; set; }

    public int StreakPointsAwarded { get; set; }

    public double B3Awarded { get; set; }

    public double B3Balance { get; set; }

    /// <summary>Reads the reply to the report of a level: all of it, or it fails.</summary>
    public static LevelCompletedResult From(Auth.UserSnapshot requestingUser, CallResult result)
    {
        var data = result.Reply(nameof(UserRewardConfig));
        var points = data.Int("pointsAwarded");
        return new()
        {
            RewardConfig = UserRewardConfig.From(requestingUser, result),
            PointsAwarded = points,
            EarnedLoyaltyPoints = points > 0,
            HasEarnedPeriodMax = data.Flag("hasEarnedPeriodMax"),
            CelebrationLevel = data.Int("celebrationLevel"),
            StreakPointsAwarded = data.Int("streakPointsAwarded"),
            B3Awarded = data.Double("b3Awarded"),
            B3Balance = data.Double("b3Balance"),
        };
    }

    /// <summary>The values, for the log.</summary>
    public override string ToString() =>
        $"RewardConfig: {RewardConfig}, EarnedLoyaltyPoints: {EarnedLoyaltyPoints}, HasEarnedPeriodMax: {HasEarnedPeriodMax}, " +
        $"CelebrationLevel: {CelebrationLevel}, PointsAwarded: {PointsAwarded}, StreakPointsAwarded: {StreakPointsAwarded}";
}
