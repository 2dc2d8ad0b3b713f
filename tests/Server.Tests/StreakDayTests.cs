/// <summary>Whose midnight ends a day, and what a missed one costs.</summary>
public sealed class StreakDayTests : Home
{
    static readonly double[] places = [-11, -3.5, 5.75, 14];

    static readonly int[] errors = [-4000, -30, -1, 1, 2, 40, 4000];

    /// <summary>
    /// Players with a calendar: a day on which they play brings 5 tokens, once; any other costs what the tier asks. Daily players also travel, and pay nothing
    /// for the days that they lose on the way. Clocks that are wrong for a look are set right; now and then that makes a missed day cheaper.
    /// </summary>
    [Theory]
    [InlineData(100, true, false)]
    [InlineData(100, true, true)]
    [InlineData(75, false, false)]
    [InlineData(75, false, true)]
    [InlineData(30, false, false)]
    public async Task Players_have_the_tokens_that_their_calendars_say(int diligence, bool travels, bool hasBadClock)
    {
        foreach (var home in places)
        {
            var random = new Random((int)(home * 4) + diligence);
            var (place, day, tokens) = (home, new DateOnly(2030, 1, 1), 0);
            HashSet<DateOnly> played = [];
            Envelope["tovradeviceguid"] = $"from {home}";
            for (var visit = 1; visit <= 30; visit++, day = day.AddDays(1))
            {
                Clock.Now = new(day.ToDateTime(new(random.Next(24), random.Next(60))), TimeSpan.FromHours(place));
                if (travels && visit % 4 == 0) Fly(places[random.Next(places.Length)]);
                else if (hasBadClock && visit % 4 == 1) await LookAsync(TimeSpan.FromDays(errors[random.Next(errors.Length)]));
                Envelope["timezoneoffset"] = $"{place}";

                var plays = random.Next(100) < diligence;
                if (plays)
                {
                    await SignInGuestAsync();
                    for (var bar = 0; bar < 3; bar++) await CallAsync("tovrasdk-levelComplete");
                    var isNew = played.Add(day);
                    Assert.Equal(isNew ? "CLAIM" : "ALREADY_CLAIMED", await ClaimAsync());
                    if (isNew) tokens = Math.Min(120, tokens + 5);
                }
                if (plays || visit % 3 == 0)
                {
                    var held = await TokensAsync();
                    Assert.True(held == tokens || held > tokens && hasBadClock && diligence < 100, $"{held} instead of {tokens} in {place} on {day}");
                    tokens = held;
                }
                if (!played.Contains(day)) tokens -= tokens switch { >= 120 => 4, >= 60 => 3, >= 25 => 2, >= 5 => 1, _ => 0 };
            }

            // Leaves in the morning, and plays some time after the arrival.
            void Fly(double goal)
            {
                var hours = 1 + Math.Abs(goal - place) * 0.7 + (goal > place ? random.Next(8) : 0);
                Clock.Now = new DateTimeOffset(day.ToDateTime(new(random.Next(12), 0)), TimeSpan.FromHours(place)).AddHours(hours);
                place = goal;
                day = DateOnly.FromDateTime(Clock.Now.ToOffset(TimeSpan.FromHours(place)).DateTime);
            }

            async Task LookAsync(TimeSpan error)
            {
                Clock.Now += error;
                await TokensAsync();
                Clock.Now -= error;
            }
        }
    }

    [Fact]
    public async Task What_a_later_version_counts_on_a_day_is_kept_before_the_first_full_bar()
    {
        const string Throws = "$.days.\"2030-01-01\".throws";
        await SignInGuestAsync();
        await TokensAsync();
        Sql($"UPDATE record SET content = json_set(content, '{Throws}', 5) WHERE name = 'player'");
        await TokensAsync();
        Assert.Equal("5", Sql($"SELECT content ->> '{Throws}' FROM record WHERE name = 'player'"));
    }

    [Fact]
    public async Task Whoever_comes_back_reads_on_that_day_what_the_days_away_have_cost()
    {
        foreach (var (days, lost) in new[] { (0, 0), (1, 0), (4, 3), (0, 3), (1, 0) })
        {
            Clock.Now = Clock.Now.AddDays(days);
            await SignInGuestAsync();
            Assert.Equal(lost, await StreakAsync("streakTokensLost"));
            for (var bar = 0; bar < 3; bar++) await CallAsync("tovrasdk-levelComplete");
            await ClaimAsync();
            Assert.Equal(lost, await StreakAsync("streakTokensLost"));
        }
    }

    /// <summary>It is noon in UTC, and the player was in a place two hours east before.</summary>
    [Theory]
    [InlineData("5.75", 6.25)]
    [InlineData("5,5", 6.5)]
    [InlineData("\u22123,5", 15.5)]
    [InlineData("\u200e\u22123\u066b5", 15.5)]
    [InlineData("14", 22)]
    [InlineData("14.25", 10)]
    [InlineData("-13", 10)]
    [InlineData("5.1", 10)]
    [InlineData("NaN", 10)]
    [InlineData("home", 10)]
    [InlineData(null, 10)]
    public async Task The_day_ends_at_midnight_where_the_player_can_be(string? offset, double hoursLeft)
    {
        await SignInGuestAsync();
        foreach (var said in new[] { "2", offset })
        {
            Envelope["timezoneoffset"] = said;
            await CallAsync("tovrasdk-levelComplete");
        }
        Assert.Equal((long)TimeSpan.FromHours(hoursLeft).TotalMilliseconds, ((Dictionary<string, object?>)(await CallAsync("tovrasdk-userRewardConfig"))["questConfig"]!)["resetTimerMs"]);
        // Pages are asked for without an offset.
        Assert.Contains("<h2>Today</h2>", await (await GetAsync("points-history/")).Content.ReadAsStringAsync());
    }

    [Fact]
    public void What_is_kept_of_days_has_an_end()
    {
        var player = new Player();
        for (var day = 0; day < 1000; day++)
        {
            player.Arrive(Clock.Now.AddDays(day % 50 == 0 ? 3 * day : day));
            player.CompleteLevel();
        }
        Assert.Equal(100, player.Days.Count);

        player.Arrive(Clock.Now); // The clock was wrong all the while.
        player.CompleteLevel();
        player.Arrive(Clock.Now);
        Assert.Equal((1, 100), (player.Levels, player.Days.Count));
    }

    async Task<object?> ClaimAsync() => (await CallAsync("tovrasdk-questComplete", new() { ["questId"] = "on-a-roll" }))["status"];

    async Task<int> TokensAsync()
    {
        await SignInGuestAsync();
        return await StreakAsync("streakTokens");
    }

    async Task<int> StreakAsync(string key) => (int)(long)((Dictionary<string, object?>)(await CallAsync("tovrasdk-userRewardConfig"))["streakConfig"]!)[key]!;
}
