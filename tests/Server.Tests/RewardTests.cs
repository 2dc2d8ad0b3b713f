public sealed class RewardTests : Home
{
    const string Level = "tovrasdk-levelComplete", Config = "tovrasdk-userRewardConfig";

    [Fact]
    public async Task Levels_pay_until_the_party_power_is_gone_and_again_the_next_day()
    {
        await SignInGuestAsync();
        for (var power = 9L; power >= 0; power--) Assert.Equal((50L, power, (10 - power) * 50, power == 0), await PlayAsync());
        Assert.Equal((0L, 0L, 500L, true), await PlayAsync());

        var locked = await CallAsync(Config);
        Assert.Equal(true, locked["hasEarnedMaxLoyaltyPoints"]);
        var reset = DateTimeOffset.FromUnixTimeMilliseconds((long)locked["nextRewardPeriodResetAt"]!);
        Assert.Equal(Clock.Now.AddDays(1), reset);
        Assert.Equal([1L, 3L, 6L, 10L], Quests(locked).Select(quest => quest["progress"]));

        await WalkAsync(TimeSpan.FromDays(1) - TimeSpan.FromSeconds(1));
        Assert.Equal((0L, 0L, 500L, true), await PlayAsync());
        await WalkAsync(TimeSpan.FromSeconds(1));
        Assert.Equal((50L, 9L, 550L, false), await PlayAsync());
        Assert.Equal([1L, 1L, 1L, 1L], Quests(await CallAsync(Config)).Select(quest => quest["progress"]));

        async Task<(object?, object?, object?, object?)> PlayAsync() =>
            await CallAsync(Level) is var reply ? (reply["pointsAwarded"], reply["partyPower"], reply["tovraPoints"], reply["hasEarnedPeriodMax"]) : default;
    }

    [Fact]
    public async Task A_wrong_clock_locks_nobody_out()
    {
        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        await WalkAsync(TimeSpan.FromDays(900));
        for (var level = 0; level < 10; level++) await CallAsync(Level);
        await WalkAsync(-TimeSpan.FromDays(900));
        var reply = await CallAsync(Level);
        Assert.Equal(50L, reply["pointsAwarded"]);
        Assert.Equal(Clock.Now.AddDays(15).UtcDateTime.ToString("O"), ((Dictionary<string, object?>)reply["streakConfig"]!)["streakPointsRedeemableAt"]);
    }

    [Fact]
    public async Task A_call_that_arrives_again_pays_nothing()
    {
        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        Dictionary<string, object?> data = new() { ["currenttimeutc"] = $"{Clock.Now.ToUnixTimeMilliseconds()}.25" };
        data[Signature.Key] = Signature.Of(data, Uid, Secret);

        var replies = await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => SendAsync(Level, data)));
        Assert.All(replies, reply => Assert.Equal(50L, ((Dictionary<string, object?>)reply.Result!)["pointsAwarded"]));
        Assert.Equal(50L, (await CallAsync(Config))["tovraPoints"]);

        await WalkAsync(TimeSpan.FromDays(1));
        Assert.Null((await SendAsync(Level, data)).Error);
        await WalkAsync(TimeSpan.FromSeconds(1));
        Assert.Equal(FunctionError.FailedPrecondition, (await SendAsync(Level, data)).Error?.Status);
        await CallAsync(Level);
        Assert.Equal("1", Sql("SELECT count(*) FROM payment")); // What would be refused needs no answer any more.
    }

    [Fact]
    public async Task A_thousand_points_can_be_cashed_out()
    {
        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        for (var day = 0; day < 2; day++)
        {
            Assert.Equal((false, "BELOW_MINIMUM_POINTS"), await StateAsync());
            for (var level = 0; level < 10; level++) await CallAsync(Level);
            await WalkAsync(TimeSpan.FromDays(1));
        }
        Assert.Equal((true, "NONE"), await StateAsync());

        async Task<(object?, object?)> StateAsync() =>
            await CallAsync("tovrasdk-cashoutConfig") is var reply ? (reply["isCashoutAvailable"], reply["unavailableCashoutCode"]) : default;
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
    [InlineData("requiresUpgrade", "requiresUpgrade", typeof(bool))]
    public async Task Replies_have_the_kinds_that_the_app_reads(string function, string path, Type kind)
    {
        await SignInGuestAsync();
        object? value = await CallAsync(function);
        foreach (var step in path.Split('.')) value = value is List<object?> list ? list[int.Parse(step)] : ((Dictionary<string, object?>)value!)[step];
        Assert.IsType(kind, value);
    }

    static IEnumerable<Dictionary<string, object?>> Quests(Dictionary<string, object?> config) =>
        ((List<object?>)((Dictionary<string, object?>)config["questConfig"]!)["quests"]!).Cast<Dictionary<string, object?>>();
}
