using static TovraSDK.IndividualQuestConfig;
using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Features.Tests;

public sealed class RewardRecordTests : IDisposable
{
    readonly Headless app = new();

    public void Dispose() => app.Dispose();

    static Reply Rewards(params (string Key, object? Value)[] others)
    {
        Reply reply = new() { ["adUnitIdList"] = new Reply { ["rewarded"] = "NA" }, ["tovraPoints"] = 12.5, ["multiplier"] = 1.5, ["termsAgreedAt"] = 5L };
        foreach (var (key, value) in others) reply[key] = value;
        return reply;
    }

    static UserRewardConfig Read(Reply reply) => UserRewardConfig.From(Auth.User.Snapshot(), new(reply));

    static Reply Quest(string? type = null, string reward = "PLAYER_POINTS", string bundleId = "", string landingUrl = "", string url = "")
    {
        Reply quest = new() { ["id"] = "q", ["progress"] = 3L, ["requiredProgress"] = 3L, ["rewardType"] = reward, ["bundleId"] = bundleId, ["landingUrl"] = landingUrl, ["url"] = url };
        if (type is not null) quest["questType"] = type;
        return quest;
    }

    static Reply Quests(long timer, params object?[] quests) => new() { ["resetTimerMs"] = timer, ["quests"] = quests.ToList() };

    static Reply Streak(long tokens, params (long Level, long Tokens)[] levels) => new()
    {
        ["streakLevels"] = levels.Select(level => (object?)new Reply { ["level"] = level.Level, ["requiredTokens"] = level.Tokens, ["rewardPercentage"] = 0.5 }).ToList(),
        ["streakTokens"] = tokens,
        ["streakPoints"] = 5L,
        ["streakPointsRedeemableAt"] = "2026-07-01T14:00:30+02:00",
    };

    [Fact]
    public void ARewardReportIsReadAsAWholeOrNotAtAll()
    {
        var read = Read(Rewards(("notificationCenter", new Reply { ["popupMessages"] = new Reply { ["a"] = 1L } })));
        Assert.Equal((12, "1.5", 0, null), (read.TovraPoints, read.FormattedMultiplier, read.PartyPower, read.Profile));
        Assert.True(read.HasPopupMessages());
        Assert.True(read.IsForCurrentUser());
        Assert.True(read.QuestConfig.IsEmpty && read.StreakConfig.IsEmpty);
        Assert.Contains("TovraPoints: 12, ", read.ToString());

        Assert.Contains("missing ad unit ids", Assert.Throws<ArgumentException>(() => Read([])).Message);
        Assert.Throws<NullReferenceException>(() => Read(Rewards(("profile", null))));
        Assert.Throws<InvalidCastException>(() => Read(Rewards(("termsVersion", 1L))));
        Assert.Throws<ArgumentException>(() => UserRewardConfig.From(Auth.User.Snapshot(), new(null)));
        Assert.Throws<InvalidCastException>(() => UserRewardConfig.From(Auth.User.Snapshot(), new("text")));
    }

    [Fact]
    public void ALevelTellsWhatItEarnedAndTheRewardsAfterIt()
    {
        var earned = LevelCompletedResult.From(Auth.User.Snapshot(), new(Rewards(("pointsAwarded", 50L), ("hasEarnedPeriodMax", true))));
        Assert.Equal((50, true, true, 12), (earned.PointsAwarded, earned.EarnedLoyaltyPoints, earned.HasEarnedPeriodMax, earned.RewardConfig.TovraPoints));
        Assert.False(LevelCompletedResult.From(Auth.User.Snapshot(), new(Rewards())).EarnedLoyaltyPoints);
    }

    [Theory]
    [InlineData(null, "", "", "", QuestType.PlayAnyGame, null)]
    [InlineData("PLAY_ANY_GAME", "", "", "", QuestType.PlayAnyGame, null)]
    [InlineData("LAUNCH_GAME", "com.tovra.tavilo", "https://x.example", "", QuestType.LaunchGame, null)]
    [InlineData("LAUNCH_GAME", "com.tovra.tavilo", "", "", QuestType.PlayAnyGame, "missing landing url in quest config for 'com.tovra.tavilo'")]
    [InlineData("LAUNCH_GAME", "com.tovra.pelmora", "", "", QuestType.PlayAnyGame, null)]
    [InlineData("LAUNCH_GAME", "com.unknown", "https://x.example", "", QuestType.PlayAnyGame, "invalid bundle id in quest config (unrecognized): 'com.unknown'")]
    [InlineData("LAUNCH_URL", "", "", "https://x.example", QuestType.LaunchUrl, null)]
    [InlineData("LAUNCH_URL", "", "", "", QuestType.PlayAnyGame, "missing url in quest config")]
    [InlineData("launch_url", "", "", "https://x.example", QuestType.PlayAnyGame, "unrecognized questType: launch_url")]
    public void AQuestWhoseTargetIsNoGoodIsAboutPlaying(string? type, string bundleId, string landingUrl, string url, QuestType expected, string? error)
    {
        Assert.Equal(expected, IndividualQuestConfig.From(Quest(type, bundleId: bundleId, landingUrl: landingUrl, url: url)).Type);
        if (error is null) Assert.Empty(app.Said(LogLevel.Error));
        else Assert.Contains(error, app.Said(LogLevel.Error).Single());
    }

    [Theory]
    [InlineData(60, 60, false)]
    [InlineData(5, 60, true)]
    [InlineData(60, 5, true)]
    [InlineData(-5, 0, false)] // Asking again would bring the same.
    public void RewardsAreOutdatedOnceADayOrAPeriodHasBegun(int minutesToDay, int minutesToPeriod, bool expected)
    {
        var reset = App.Clock.GetUtcNow().AddMinutes(minutesToPeriod).ToUnixTimeMilliseconds();
        var read = Read(Rewards(("questConfig", Quests(minutesToDay * 60_000)), ("nextRewardPeriodResetAt", reset)));
        Assert.False(read.IsOutdated);
        app.Frame(10 * 60);
        Assert.Equal(expected, read.IsOutdated);
    }

    [Fact]
    public void QuestsAreComparedByTheirState()
    {
        var config = Read(Rewards(("questConfig", Quests(60_000, Quest(), Quest(reward: "player_points"))))).QuestConfig;
        Assert.Equal([RewardType.PlayerPoints, RewardType.Unknown], config.Select(quest => quest.Reward));
        Assert.Equal(new DateTime(2026, 7, 1, 12, 1, 0), config.NextResetTimeUtc);
        var quest = config.Quests[0];
        Assert.True(quest is { CanBeClaimed: true, WillEnterGame: false });
        Assert.True(quest.Mutate(claimed: true, 3) is { CanBeClaimed: false, WillEnterGame: true });
        Assert.True(quest == quest.Mutate(false, 3) && quest != quest.Mutate(false, 2));

        var later = Read(Rewards(("questConfig", Quests(-5000, Quest(), Quest())))).QuestConfig;
        Assert.Equal(new DateTime(2026, 7, 1, 12, 0, 0), later.NextResetTimeUtc);
        Assert.False(QuestConfig.AreQuestsEqual(config, later));
        Assert.True(QuestConfig.AreQuestsEqual(QuestConfig.Empty, Read(Rewards(("questConfig", Quests(0)))).QuestConfig));
        Assert.False(QuestConfig.HaveQuestsReset(later, config));
        Assert.True(QuestConfig.HaveQuestsReset(config, later));
        app.Run(seconds: 61);
        Assert.True(QuestConfig.HaveQuestsReset(later, config));

        quest.MarkClaimed();
        Assert.False(quest.CanBeClaimed);
        Assert.Throws<InvalidCastException>(() => Read(Rewards(("questConfig", Quests(0, new Reply(Quest()) { ["progress"] = 3.0 })))));
        Assert.Throws<InvalidCastException>(() => Read(Rewards(("questConfig", Quests(0, "quest")))));
        Assert.True(Read(Rewards(("questConfig", null))).QuestConfig.IsEmpty);
    }

    [Fact]
    public void TheTokensDecideTheLevelOfTheStreak()
    {
        StreakConfig Config(long tokens, params (long, long)[] levels) => Read(Rewards(("streakConfig", Streak(tokens, levels)))).StreakConfig;
        var config = Config(15, (3, 20), (1, 0), (2, 10));
        Assert.Equal([1, 2, 3], config.Levels.Select(level => level.Level));
        Assert.Equal((2, 15), (config.CurrentLevel.Level, config.RedeemIntervalDays));
        Assert.Equal(1, Config(0, (1, 5)).CurrentLevel.Level);
        Assert.True(config == Config(15, (1, 0), (2, 10), (3, 20)) && config != Config(14, (1, 0), (2, 10), (3, 20)));

        Assert.False(config.CanRedeem);
        app.Run(seconds: 30);
        Assert.True(config.CanRedeem);
        Assert.False(StreakConfig.Empty.CanRedeem);
        Assert.ThrowsAny<Exception>(() => Read(Rewards(("streakConfig", new Reply()))));
    }
}
