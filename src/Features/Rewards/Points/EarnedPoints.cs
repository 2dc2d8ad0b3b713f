namespace TovraSDK;

/// <summary>The points of a level, with its multiplier and without.</summary>
public readonly struct EarnedPoints(LevelCompletedResult result)
{
    // 0 stands for none.
    readonly float multiplier = result.RewardConfig.Multiplier is > 0 and var factor ? factor : 1;

    /// <summary>What the level has earned in all.</summary>
    public int Points => result.PointsAwarded;

    /// <summary>What it has earned before that was multiplied.</summary>
    public int BasePoints => (int)MathF.Ceiling(Points / multiplier);

    /// <summary>Whether the points were multiplied.</summary>
    public bool AreMultiplied => multiplier != 1;

    /// <summary>By how much they were multiplied, with at most three decimals.</summary>
    public string Multiplier => UserRewardConfig.GetFormattedMultiplier(multiplier);

    /// <summary>A number that could have been earned, too; never more than what was.</summary>
    public int Decoy()
    {
        var least = (int)MathF.Ceiling(BasePoints / 4f);
        return least < BasePoints ? Chance.Int(least, BasePoints) : least;
    }
}
