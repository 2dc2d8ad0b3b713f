public sealed class RewardTests : Home
{
    const string Level = "tovrasdk-levelComplete", Config = "tovrasdk-userRewardConfig";

    [Fact]
    public async Task Levels_pay_until_the_party_power_is_gone_which_comes_back_within_hours_while_quests_keep_the_day()
    {
        Clock.Now += TimeSpan.FromHours(32) - Clock.Now.UtcDateTime.TimeOfDay; // eight in the morning
        await SignInGuestAsync();
        var all = Content.PartyPower;
        for (var played = 1; played <= all; played++) Assert.Equal((Bar, (long)all - played, played * Bar, played == all), await PlayAsync());
        Assert.Equal((0L, 0L, all * Bar, true), await PlayAsync());

        var locked = await CallAsync(Config);
        Assert.Equal(true, locked["hasEarnedMaxLoyaltyPoints"]);
        Assert.Equal(Clock.Now + Content.Period, DateTimeOffset.FromUnixTimeMilliseconds((long)locked["nextRewardPeriodResetAt"]!));
        Assert.Equal((long)TimeSpan.FromHours(16).TotalMilliseconds, ((Dictionary<string, object?>)locked["questConfig"]!)["resetTimerMs"]);

        await WalkAsync(Content.Period - TimeSpan.FromSeconds(1));
        Assert.Equal((0L, 0L, all * Bar, true), await PlayAsync());
        await WalkAsync(TimeSpan.FromSeconds(1));
        Assert.Equal((Bar, all - 1L, (all + 1) * Bar, false), await PlayAsync());
        Assert.Equal(Content.Quests.Select(quest => (long)quest.Levels), await ProgressAsync());

        await WalkAsync(TimeSpan.FromHours(16) - Content.Period);
        Assert.Equal(Content.Quests.Select(_ => 0L), await ProgressAsync());

        async Task<(object?, object?, object?, object?)> PlayAsync() =>
            await CallAsync(Level) is var reply ? (reply["pointsAwarded"], reply["partyPower"], reply["tovraPoints"], reply["hasEarnedPeriodMax"]) : default;

        async Task<IEnumerable<long>> ProgressAsync() =>
            ((List<object?>)((Dictionary<string, object?>)(await CallAsync(Config))["questConfig"]!)["quests"]!).Select(quest => (long)((Dictionary<string, object?>)quest!)["progress"]!);
    }

    [Fact]
    public async Task Players_get_what_they_were_shown_before()
    {
        await SignInGuestAsync();
        var reply = await CallAsync(Config);
        Assert.Equal(reply["maxPartyPower"], reply["partyPower"]);
        var (played, quests) = (0L, Parts(reply, "questConfig", "quests"));
        foreach (var quest in quests)
        {
            while (played < (long)quest["requiredProgress"]!)
            {
                Assert.Equal("NOT_ENOUGH_PLAYS", (await ClaimAsync(quest))["status"]);
                var tokens = (long)((Dictionary<string, object?>)(await CallAsync(Config))["streakConfig"]!)["streakTokens"]!;
                var tier = Parts(reply, "streakConfig", "streakLevels").Last(tier => (long)tier["requiredTokens"]! <= tokens);
                var next = (long)reply["nextReward"]!;
                reply = await CallAsync(Level);
                Assert.Equal((next, (long)Math.Ceiling(next * (decimal)(double)tier["rewardPercentage"]!), ++played % 5 == 0 ? 2L : 1L),
                    (reply["pointsAwarded"], reply["streakPointsAwarded"], reply["celebrationLevel"]));
            }
            var claim = await ClaimAsync(quest);
            Assert.Equal(("CLAIM", quest["rewardAmount"], quest["rewardType"]), (claim["status"], claim["rewardAmount"], claim["rewardType"]));
        }

        Task<Dictionary<string, object?>> ClaimAsync(Dictionary<string, object?> quest) => CallAsync("tovrasdk-questComplete", new() { ["questId"] = quest["id"] });

        static Dictionary<string, object?>[] Parts(Dictionary<string, object?> reply, string config, string list) =>
            [.. ((List<object?>)((Dictionary<string, object?>)reply[config]!)[list]!).Cast<Dictionary<string, object?>>()];
    }

    [Fact]
    public async Task A_wrong_clock_locks_nobody_out()
    {
        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        await WalkAsync(TimeSpan.FromDays(900));
        for (var level = 0; level < Content.PartyPower; level++) await CallAsync(Level);
        await WalkAsync(-TimeSpan.FromDays(900));
        var reply = await CallAsync(Level);
        Assert.Equal(Bar, reply["pointsAwarded"]);
        Assert.Equal(Clock.Now.AddDays(Content.StreakRedeemDays).UtcDateTime.ToString("O"), ((Dictionary<string, object?>)reply["streakConfig"]!)["streakPointsRedeemableAt"]);
    }

    [Fact]
    public async Task A_call_that_arrives_again_pays_nothing()
    {
        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        Dictionary<string, object?> data = new() { ["currenttimeutc"] = $"{Clock.Now.ToUnixTimeMilliseconds()},25" }; // From a country that writes numbers so.
        data[Signature.Key] = Signature.Of(data, Uid, Secret);

        var replies = await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => SendAsync(Level, data)));
        Assert.All(replies, reply => Assert.Equal(Bar, ((Dictionary<string, object?>)reply.Result!)["pointsAwarded"]));
        Assert.Equal(Bar, (await CallAsync(Config))["tovraPoints"]);

        await WalkAsync(TimeSpan.FromDays(1));
        Assert.Null((await SendAsync(Level, data)).Error);
        await WalkAsync(TimeSpan.FromSeconds(1));
        Assert.Equal(FunctionError.FailedPrecondition, (await SendAsync(Level, data)).Error?.Status);
        await CallAsync(Level);
        Assert.Equal("1", Sql("SELECT count(*) FROM payment")); // What would be refused needs no answer any more.
    }

    [Fact]
    public async Task A_call_whose_caller_has_left_is_not_begun()
    {
        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        for (var time = 50; ; time *= 2) // The back end notices in its own time who comes and goes.
        {
            var before = (await CallAsync(Config))["tovraPoints"];
            using (LockDatabase())
            {
                var call = CallAsync(Level);
                await Task.Delay(time);
                Leave();
                await Assert.ThrowsAnyAsync<OperationCanceledException>(() => call);
                await Task.Delay(time);
            }
            if (before!.Equals((await CallAsync(Config))["tovraPoints"])) return;
            Assert.True(time < 10_000, "It was carried out.");
        }
    }

    [Fact]
    public async Task A_hundred_full_bars_can_be_cashed_out()
    {
        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        for (var points = 0L; points < 5000; points += 50)
        {
            Assert.Equal((points, false, "BELOW_MINIMUM_POINTS", 5000L), await StateAsync());
            await CallAsync(Level);
        }
        Assert.Equal((5000L, true, "NONE", 5000L), await StateAsync());

        async Task<(object?, object?, object?, object?)> StateAsync()
        {
            var (balance, reply) = ((await CallAsync(Config))["tovraPoints"], await CallAsync("tovrasdk-cashoutConfig"));
            return (balance, reply["isCashoutAvailable"], reply["unavailableCashoutCode"], reply["minRequiredPoints"]);
        }
    }

    [Fact]
    public async Task The_agreement_to_the_terms_comes_back()
    {
        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        await CallAsync("termsAgreement", new() { ["termsAgreedAt"] = 1893499200123.0, ["termsAgreedVersion"] = "1.0.3" });
        var config = await CallAsync(Config);
        Assert.Equal((1893499200123L, "1.0.3"), (config["termsAgreedAt"], config["termsVersion"]));
    }

    /// <summary>The app reads these values strictly: another kind of value makes it drop the whole reply.</summary>
    [Theory]
    [InlineData(Config, "adUnitIdList.rewarded", typeof(string))]
    [InlineData(Config, "notificationCenter.newMessages", typeof(long))]
    [InlineData(Config, "tovraPointsBTCValue", typeof(string))]
    [InlineData(Config, "questConfig.quests.0.progress", typeof(long))]
    [InlineData(Config, "streakConfig.streakLevels.4.rewardPercentage", typeof(double))]
    [InlineData(Config, "streakConfig.streakPointsRedeemableAt", typeof(string))]
    [InlineData("tovrasdk-cashoutConfig", "exchangeRate", typeof(double))]
    [InlineData("tovrasdk-cashoutConfig", "bitcoinExchangeRate", typeof(double))]
    [InlineData("tovrasdk-cashoutConfig", "lastCashout", typeof(Dictionary<string, object?>))]
    [InlineData("tovrasdk-cashoutConfig", "platforms.play wallet.currencies.0", typeof(string))]
    [InlineData("tovrasdk-getCountries", "countryDictionary.DE", typeof(string))]
    [InlineData("requiresUpgrade", "requiresUpgrade", typeof(bool))]
    public async Task Replies_have_the_kinds_that_the_app_reads(string function, string path, Type kind)
    {
        await SignInGuestAsync();
        object? value = await CallAsync(function);
        foreach (var step in path.Split('.')) value = value is List<object?> list ? list[int.Parse(step)] : ((Dictionary<string, object?>)value!)[step];
        Assert.IsType(kind, value);
    }
}
