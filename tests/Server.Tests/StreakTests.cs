public sealed class StreakTests : Home
{
    const string Level = "tovrasdk-levelComplete", Claim = "tovrasdk-questComplete", Redeem = "tovrasdk-redeemStreakPoints";

    /// <summary>
    /// A month at noon. K fills one bar and keeps the streak, G fills three and takes their tokens, too, S fills six and takes all; P takes tokens, but
    /// doesn't say that the streak is kept, which it is all the same; on the other days nobody comes.
    /// </summary>
    [Fact]
    public async Task A_month_ends_with_the_tokens_points_and_tier_that_its_days_have_earned()
    {
        await SignInGuestAsync();
        List<int> redeemed = [];
        long[] bonus = [.. Content.StreakLevels.Select((_, tier) => Bonus(Bar, tier))];
        long[] weeks = [3 * bonus[0] + 12 * bonus[1], 6 * bonus[1] + 18 * bonus[2], 3 * bonus[2] + 11 * bonus[3], 24 * bonus[3], 6 * bonus[3]];
        foreach (var (days, state) in new[]
        {
            ("GGGGG..", (22L, 1, 15 * Bar, weeks[0])),
            ("SGGPGGG", (57L, 2, 39 * Bar + 100 + weeks[..1].Sum(), weeks[1])),
            ("GG.KKGG", (74L, 3, 53 * Bar + 100 + weeks[..2].Sum(), weeks[2])),
            ("GSSSG..", (93L, 3, 77 * Bar + 400 + weeks[..3].Sum(), weeks[3])),
            ("GG", (103L, 3, 83 * Bar + 400 + weeks[..4].Sum(), weeks[4])),
        })
        {
            foreach (var day in days)
            {
                if (day is not '.') await PlayAsync(day);
                await WalkAsync(TimeSpan.FromDays(1));
            }
            Assert.Equal(state, await StateAsync());
        }
        Assert.Equal([7, 14, 21, 28], redeemed);

        async Task PlayAsync(char day)
        {
            if ((await CallAsync(Redeem))["status"] is "REDEEMED") redeemed.Add((Clock.Now - new Clock().Now).Days);
            for (var bar = 0; bar < day switch { 'K' => 1, 'S' => 6, _ => 3 }; bar++) await CallAsync(Level);
            foreach (var quest in day switch { 'K' => ["warm-up"], 'P' => ["on-a-roll"], 'S' => ["warm-up", "on-a-roll", "sharp"], _ => new[] { "warm-up", "on-a-roll" } })
            {
                Assert.Equal("CLAIM", await ClaimAsync(quest));
            }
        }
    }

    [Fact]
    public async Task Whoever_stays_away_loses_tokens_down_to_the_tier_that_costs_nothing()
    {
        await SignInGuestAsync();
        await HoldTokensAsync(120);
        List<long> held = [];
        foreach (var days in new[] { 1, 1, 10, 100 })
        {
            await WalkAsync(TimeSpan.FromDays(days));
            held.Add((await StateAsync()).Tokens);
        }
        Assert.Equal([120, 116, 86, 4], held);
    }

    [Theory]
    [InlineData(3650)]
    [InlineData(-3650)]
    public async Task A_clock_that_was_wrong_for_a_while_costs_no_tokens(int days)
    {
        await SignInGuestAsync();
        await HoldTokensAsync(100);
        foreach (var left in new[] { 100, 97, 94 })
        {
            await StartOnAsync(days);
            await StartOnAsync(20);
            await StartOnAsync(1 - days - 20);
            Assert.Equal(left, (await StateAsync()).Tokens);
        }

        async Task StartOnAsync(int later)
        {
            Clock.Now += TimeSpan.FromDays(later);
            await SignInGuestAsync();
            await StateAsync();
        }
    }

    [Fact]
    public async Task Claims_that_are_pressed_together_again_or_after_midnight_pay_once()
    {
        Clock.Now += TimeSpan.FromHours(11.99);
        await SignInGuestAsync();
        for (var bar = 0; bar < 6; bar++) await CallAsync(Level);
        Assert.Equal("INVALID_QUEST_ID", await ClaimAsync("' OR 1=1 --"));
        Assert.Equal("NOT_ENOUGH_PLAYS", await ClaimAsync("master"));

        string[] pressed = [.. Enumerable.Repeat(new[] { "warm-up", "on-a-roll", "sharp" }, 3).SelectMany(quests => quests)];
        var answers = await Task.WhenAll(pressed.Select(ClaimAsync));
        Assert.Equal((3, 6), (answers.Count(answer => answer is "CLAIM"), answers.Count(answer => answer is "ALREADY_CLAIMED")));
        Assert.Equal((5L, 1, 6 * Bar + 100, 6 * Bonus(Bar)), await StateAsync());

        await WalkAsync(TimeSpan.FromMinutes(1));
        Assert.Equal("NOT_ENOUGH_PLAYS", await ClaimAsync("sharp"));
        Assert.Equal((5L, 1, 6 * Bar + 100, 6 * Bonus(Bar)), await StateAsync());

        Clock.Now += TimeSpan.FromDays(Content.StreakRedeemDays - 1) - TimeSpan.FromMinutes(1);
        await WalkAsync(TimeSpan.Zero);
        Assert.Equal("TOO_SOON", (await CallAsync(Redeem))["status"]);
        await WalkAsync(TimeSpan.FromDays(1));
        var replies = await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => CallAsync(Redeem)));
        Assert.Equal((6 * Bonus(Bar), 6 * Bar + 100 + 6 * Bonus(Bar)), (replies.Sum(reply => (long)reply["redeemedStreakPoints"]!), replies.Max(reply => (long)reply["updatedTovraPoints"]!)));
        Assert.Equal(3, replies.Count(reply => reply["status"] is "TOO_SOON"));
        await WalkAsync(TimeSpan.FromDays(Content.StreakRedeemDays));
        Assert.Equal("BELOW_MINIMUM_POINTS", (await CallAsync(Redeem))["status"]);
    }

    [Fact]
    public async Task Tokens_end_at_the_last_tier_and_a_claim_tells_what_there_was_room_for()
    {
        await SignInGuestAsync();
        for (var bar = 0; bar < 3; bar++) await CallAsync(Level);
        await HoldTokensAsync(118);
        var reply = await CallAsync(Claim, new() { ["questId"] = "on-a-roll" });
        Assert.Equal(("STREAK_TOKENS", 2L, 120L, true), (reply["rewardType"], reply["rewardAmount"], reply["totalTokens"], reply["maxed"]));
        reply = await CallAsync(Claim, new() { ["questId"] = "warm-up" });
        Assert.Equal(("KEEP_STREAK", 0L), (reply["rewardType"], reply["rewardAmount"]));
    }

    [Fact]
    public async Task A_guest_who_signs_up_keeps_the_streak_and_takes_no_reward_twice()
    {
        Envelope["timezoneoffset"] = "14"; // It is tomorrow there.
        var guest = Envelope["luid"] = await SignInGuestAsync();
        await HoldTokensAsync(30);
        for (var bar = 1; bar < 6; bar++) await CallAsync(Level);
        await ClaimAsync("warm-up");
        await FollowAsync();
        await WalkAsync(TimeSpan.FromHours(1));
        var redeemable = (await StreakAsync())["streakPointsRedeemableAt"];

        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        Assert.Equal("SUCCESS", (await CallAsync("tovrasdk-linkLimitedAccount", signer: ""))["responseCode"]);
        Assert.Equal((30L, 2, 6 * Bar + 100, Bonus(Bar) + 5 * Bonus(Bar, tier: 2)), await StateAsync());
        Assert.Equal(redeemable, (await StreakAsync())["streakPointsRedeemableAt"]);
        Assert.Equal("ALREADY_CLAIMED", await ClaimAsync("warm-up"));
        Assert.Equal("CLAIM", await ClaimAsync("sharp"));
        await FollowAsync();
        Assert.Equal((30L, 2, 6 * Bar + 200, Bonus(Bar) + 5 * Bonus(Bar, tier: 2)), await StateAsync());

        // The guest goes on with an empty balance, and signs in to the same account again.
        var session = Session;
        Assert.Equal(guest, await SignInGuestAsync());
        Assert.Equal("ALREADY_CLAIMED", await ClaimAsync("sharp"));
        await CallAsync(Level);
        Session = session;
        await CallAsync("tovrasdk-linkLimitedAccount", signer: "");
        Assert.Equal("CLAIM", await ClaimAsync("on-a-roll"));
        await WalkAsync(TimeSpan.FromDays(1));
        Assert.Equal((35L, 2, 7 * Bar + 200, 2 * Bonus(Bar) + 5 * Bonus(Bar, tier: 2)), await StateAsync()); // The guest has kept the streak for both.
    }

    [Fact]
    public async Task A_visit_pays_what_the_back_end_says_and_is_announced_once()
    {
        await SignInGuestAsync();
        Assert.Equal(("Help", 100L, "", 0L), await OfferAsync());
        Assert.Equal(FunctionError.InvalidArgument, (await TryCallAsync("userFollowed", new() { ["followNetwork"] = "help" })).Error?.Status);
        await Task.WhenAll(FollowAsync(), FollowAsync());
        Assert.Equal(100L, (await StateAsync()).Points);
        Assert.Equal(("", 0L, "Help", 100L), await OfferAsync());
        await CallAsync("userNotifiedOfFollowReward", new() { ["followNetwork"] = "Help" });
        Assert.Equal(("", 0L, "", 0L), await OfferAsync());

        async Task<(object?, object?, object?, object?)> OfferAsync() => await CallAsync("tovrasdk-userRewardConfig") is var config
            ? (config["followNetwork"], config["followTovraReward"], config["notifyRewardFollowNetwork"], config["notifyRewardFollowTovraReward"]) : default;
    }

    Task FollowAsync() => CallAsync("userFollowed", new() { ["followNetwork"] = "Help", ["followTovraReward"] = 1_000_000 });

    async Task<object?> ClaimAsync(string quest) => (await CallAsync(Claim, new() { ["questId"] = quest }))["status"];

    async Task HoldTokensAsync(int tokens)
    {
        await CallAsync(Level);
        Sql($"UPDATE record SET content = json_set(content, '$.streak_tokens', {tokens}) WHERE name = 'player'");
    }

    async Task<Dictionary<string, object?>> StreakAsync() => (Dictionary<string, object?>)(await CallAsync("tovrasdk-userRewardConfig"))["streakConfig"]!;

    async Task<(long Tokens, int Tier, long Points, long StreakPoints)> StateAsync()
    {
        var config = await CallAsync("tovrasdk-userRewardConfig");
        var streak = (Dictionary<string, object?>)config["streakConfig"]!;
        var tokens = (long)streak["streakTokens"]!;
        var levels = ((List<object?>)streak["streakLevels"]!).Cast<Dictionary<string, object?>>();
        return (tokens, levels.Count(level => (long)level["requiredTokens"]! <= tokens) - 1, (long)config["tovraPoints"]!, (long)streak["streakPoints"]!);
    }
}
