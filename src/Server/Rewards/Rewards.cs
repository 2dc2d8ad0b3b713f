namespace Pelmora.Server;

/// <summary>All that the app shows of what the caller has earned and can earn.</summary>
static class Rewards
{
    public static Fields Answer(Call call)
    {
        var player = call.Player;
        var reset = player.PeriodStart + Content.Period;
        return Profile.AddTo(Follow.AddTo(Inbox.AddTo(new()
        {
            ["tovraPoints"] = player.Points,
            ["tovraPointsBTCValue"] = "0",
            ["tovraPointsUSDValue"] = "0",
            ["nextReward"] = player.LevelPoints,
            ["partyPower"] = player.PartyPower,
            ["maxPartyPower"] = Content.PartyPower,
            ["hasEarnedMaxLoyaltyPoints"] = player.IsDone,
            ["lastRewardPeriodResetAt"] = player.PeriodStart.ToUnixTimeMilliseconds(),
            ["nextRewardPeriodResetAt"] = reset.ToUnixTimeMilliseconds(),
            ["multiplier"] = (double)player.Multiplier,
            ["multiplierExpiresAt"] = Math.Max(0, player.MultiplierEndsAt.ToUnixTimeMilliseconds()),
            ["termsAgreedAt"] = player.TermsAgreedAt,
            ["termsVersion"] = player.TermsVersion,
            ["isRatingAvailable"] = true,
            ["surveysEnabled"] = false,
            ["creatorPoints"] = 0,
            ["timeUntilNextRewardSeconds"] = 0,
            ["timeUntilNextAdSeconds"] = 0,
            ["b3Balance"] = 0.0,
            ["adUnitIdList"] = call.AdUnits,
            ["questConfig"] = new Fields
            {
                ["resetTimerMs"] = (long)player.UntilMidnight(call.Now).TotalMilliseconds,
                ["quests"] = Content.Quests.Select(quest => Quest(quest, player)),
            },
            ["streakConfig"] = new Fields
            {
                ["streakLevels"] = Content.StreakLevels.Select(Level),
                ["streakPoints"] = player.StreakPoints,
                ["streakTokens"] = player.StreakTokens,
                ["streakTokensLost"] = player.LostTokens,
                ["streakPointsRedeemableAt"] = player.StreakRedeemableAt.UtcDateTime.ToString("O"),
                ["redeemIntervalDays"] = Content.StreakRedeemDays,
            },
        }, call), call), call);
    }

    static Fields Quest(Quest quest, Player player) => new()
    {
        ["id"] = quest.Id,
        ["questType"] = "PLAY_ANY_GAME",
        ["description"] = quest.Description,
        ["progress"] = Math.Min(player.Levels, quest.Levels),
        ["requiredProgress"] = quest.Levels,
        ["claimed"] = player.ClaimedQuests.Contains(quest.Id),
        ["rewardAmount"] = quest.Amount,
        ["rewardType"] = quest.Reward,
    };

    static Fields Level(StreakLevel level, int place) => new()
    {
        ["level"] = place,
        ["requiredTokens"] = level.Tokens,
        ["rewardPercentage"] = (double)level.Bonus,
        ["tokenConsumptionRate"] = level.TokensPerDay,
    };
}
