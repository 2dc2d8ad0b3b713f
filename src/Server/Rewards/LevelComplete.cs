namespace Pelmora.Server;

/// <summary>The caller has filled a reward bar: points, as long as there is party power.</summary>
static class LevelComplete
{
    public static Fields Answer(Call call)
    {
        var (points, streakPoints) = call.Player.CompleteLevel();
        call.Book("Reward bars", points);
        return Reply(call, points, streakPoints);
    }

    /// <summary>What the app is told of anything that counts as a level.</summary>
    public static Fields Reply(Call call, int points, int streakPoints)
    {
        var player = call.Player;
        return new(Rewards.Answer(call))
        {
            ["pointsAwarded"] = points,
            ["streakPointsAwarded"] = streakPoints,
            ["hasEarnedPeriodMax"] = player.IsDone,
            ["celebrationLevel"] = player.IsDone ? 3 : player.PartyPower % 5 == 0 ? 2 : 1,
            ["b3Awarded"] = 0.0,
        };
    }
}
