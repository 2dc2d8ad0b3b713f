using System.Net;
using System.Text.RegularExpressions;

public sealed partial class MessageTests : Home
{
    const string Level = "tovrasdk-levelComplete", Config = "tovrasdk-userRewardConfig", Redeem = "redeemTovraPointsGift", Activate = "applyUniqueMultiplier";

    [Fact]
    public async Task A_gift_waits_in_the_inbox_and_is_opened_once()
    {
        await SignInGuestAsync();
        Assert.Equal((1L, ""), await NewAsync());
        Assert.Equal(["""{"action":"redeemTovraPointsGift","giftId":"welcome"}"""], Buttons(await PageAsync("notification-center/?appId=com.tovra.pelmora")));
        Assert.Equal((0L, ""), await NewAsync());

        Assert.Equal("Expired", (await CallAsync(Redeem, new() { ["giftId"] = "regular" }))["action"]); // Its message hasn't come yet.
        var replies = await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => CallAsync(Redeem, new() { ["giftId"] = "welcome" })));
        Assert.Equal(200L, Assert.Single(replies, reply => reply["action"] is "Redeemed")["tovraPoints"]);
        Assert.Equal(3, replies.Count(reply => reply["action"] is "AlreadyRedeemed"));
        Assert.Equal(200L, (await CallAsync(Config))["tovraPoints"]);
        Assert.Empty(Buttons(await PageAsync("notification-center/push/1/")));

        await SignInAsync("create", new("late@pelmora.test", "secret"));
        await CallAsync(Config);
        await WalkAsync(TimeSpan.FromDays(Content.MessageDays));
        Assert.Equal("Expired", (await CallAsync(Redeem, new() { ["giftId"] = "welcome" }))["action"]);
        Assert.Contains("All quiet", await PageAsync("notification-center/"));
    }

    [Fact]
    public async Task A_multiplier_pops_up_once_and_counts_from_the_next_bar_until_its_time_is_over()
    {
        await SignInGuestAsync();
        for (var bar = 0; bar < 5; bar++) await CallAsync(Level);
        Assert.Equal((4L, """{"4":{"mid":4,"type":"multiplier"}}"""), await NewAsync());
        Assert.Equal(["""{"action":"activateMultiplier","multiplierId":"double"}"""], Buttons(await PageAsync("notification-center/popup/4/?popupSeen=true&type=multiplier")));
        Assert.Equal((3L, ""), await NewAsync());

        Assert.Equal("Unknown", (await CallAsync(Activate, new() { ["multiplierId"] = "hundred" }))["action"]);
        Assert.Equal("Expired", (await CallAsync(Activate, new() { ["multiplierId"] = "triple" }))["action"]);
        var reply = await CallAsync(Activate, new() { ["multiplierId"] = "double" });
        Assert.Equal(("Activated", 2.0), (reply["action"], reply["multiplierValue"]));
        Assert.Equal("AlreadyActivated", (await CallAsync(Activate, new() { ["multiplierId"] = "double" }))["action"]);

        var end = (Clock.Now + TimeSpan.FromMinutes(30)).ToUnixTimeMilliseconds();
        Assert.Equal((2 * Bar, Bonus(2 * Bar), 2 * Bar, 2.0, end), await PlayAsync());
        await WalkAsync(TimeSpan.FromMinutes(30));
        Assert.Equal((Bar, Bonus(Bar), Bar, 1.0, 0L), await PlayAsync());

        async Task<(object?, object?, object?, object?, object?)> PlayAsync() => await CallAsync(Level) is var reply
            ? (reply["pointsAwarded"], reply["streakPointsAwarded"], reply["nextReward"], reply["multiplier"], reply["multiplierExpiresAt"]) : default;
    }

    [Theory]
    [InlineData("triple", "double")]
    [InlineData("double", "triple")]
    public async Task Of_two_multipliers_the_higher_one_counts_and_then_the_other_for_what_is_left_of_its_time(string first, string second)
    {
        await SignInGuestAsync();
        for (var bar = 0; bar < 60; bar++) await CallAsync(Level);
        var start = Clock.Now;
        await CallAsync(Activate, new() { ["multiplierId"] = first });
        await CallAsync(Activate, new() { ["multiplierId"] = second });
        Assert.Equal((3 * Bar, 3.0, 10), await PlayAsync());
        await WalkAsync(TimeSpan.FromMinutes(10));
        Assert.Equal((2 * Bar, 2.0, 30), await PlayAsync());
        await WalkAsync(TimeSpan.FromMinutes(20));
        Assert.Equal((Bar, 1.0, 0), await PlayAsync());

        // What a level brings, its multiplier, and the minutes from the start to that one's end.
        async Task<(object?, object?, int)> PlayAsync() => await CallAsync(Level) is var reply && (long)reply["multiplierExpiresAt"]! is var end
            ? (reply["pointsAwarded"], reply["multiplier"], end == 0 ? 0 : (int)(DateTimeOffset.FromUnixTimeMilliseconds(end) - start).TotalMinutes) : default;
    }

    [Fact]
    public async Task What_a_guest_has_had_comes_to_its_account_and_isnt_given_again()
    {
        Envelope["luid"] = await SignInGuestAsync();
        for (var bar = 0; bar < 5; bar++) await CallAsync(Level);
        await CallAsync(Activate, new() { ["multiplierId"] = "double" });
        await PageAsync("notification-center/");

        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        await CallAsync("tovrasdk-linkLimitedAccount", signer: "");
        Assert.Equal((0L, ""), await NewAsync());
        Assert.Equal(2 * Bar, (await CallAsync(Level))["pointsAwarded"]);
        Assert.Equal("AlreadyActivated", (await CallAsync(Activate, new() { ["multiplierId"] = "double" }))["action"]);
        Assert.Equal("Redeemed", (await CallAsync(Redeem, new() { ["giftId"] = "welcome" }))["action"]);
        await SignInGuestAsync();
        Assert.Equal("Expired", (await CallAsync(Redeem, new() { ["giftId"] = "welcome" }))["action"]);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 1)]
    [InlineData(20, 0)]
    [InlineData(20, 1)]
    public async Task Who_signs_up_next_on_a_device_gets_messages_and_gifts_of_their_own(int days, int bars)
    {
        Envelope["luid"] = await SignInGuestAsync();
        await SignUpAsync("ann", bars: 25);
        await SignInGuestAsync();
        Assert.Equal((0L, ""), await NewAsync()); // There is nothing for the guest.
        await WalkAsync(TimeSpan.FromDays(days));
        await SignUpAsync("bob", bars);
        Assert.Equal((1L + bars, ""), await NewAsync());
        Assert.Equal("Expired", (await CallAsync(Redeem, new() { ["giftId"] = "regular" }))["action"]);
        Assert.Equal("Redeemed", (await CallAsync(Redeem, new() { ["giftId"] = "welcome" }))["action"]);

        async Task SignUpAsync(string name, int bars)
        {
            for (var bar = 0; bar < bars; bar++) await CallAsync(Level);
            await SignInAsync("create", new($"{name}@pelmora.test", "secret"));
            await CallAsync("tovrasdk-linkLimitedAccount", signer: "");
        }
    }

    [Theory]
    [InlineData("notification-center/")]
    [InlineData("notification-center/popup/1/?popupSeen=true")]
    [InlineData("points-history/")]
    [InlineData("referral/?uid=UID")]
    public async Task A_page_knows_a_player_only_by_the_token(string path)
    {
        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        var uid = Uid;
        Assert.DoesNotContain("This page is in the game", await PageAsync(path));
        Session = null;
        Assert.Contains("This page is in the game", await PageAsync(path.Replace("UID", uid)));
    }

    [Fact]
    public async Task The_points_history_tells_each_reason_once_a_day()
    {
        await SignInGuestAsync();
        for (var bar = 0; bar < 3; bar++) await CallAsync(Level);
        await WalkAsync(TimeSpan.FromDays(2));
        await CallAsync(Redeem, new() { ["giftId"] = "welcome" });
        await CallAsync(Level);
        var text = Spaces().Replace(WebUtility.HtmlDecode(Tags().Replace((await PageAsync("points-history/")).Split("<main")[1].Split("</main>")[0], " ")), " ");
        Assert.Contains($"{4 * Bar + 200} Today Reward bars +{Bar} Gifts +200 January 1 Reward bars × 3 +{3 * Bar}", text);
    }

    [Fact]
    public void What_stands_in_braces_is_escaped_unless_it_is_html() =>
        Assert.Equal("<p title=\"&quot;&gt;\">&lt;b&gt;<i>1</i><i>2</i></p>",
            Html.Of($"<p title=\"{"\">"}\">{"<b>"}{new[] { 1, 2 }.Select(number => Html.Of($"<i>{number}</i>"))}</p>").Text);

    static IEnumerable<string> Buttons(string page) => Message().Matches(page).Select(match => WebUtility.HtmlDecode(match.Groups[1].Value));

    async Task<string> PageAsync(string path)
    {
        using var answer = await GetAsync(path);
        Assert.Equal("text/html", answer.Content.Headers.ContentType?.MediaType);
        return await answer.Content.ReadAsStringAsync();
    }

    /// <summary>How many messages are new, and which of them pop up.</summary>
    async Task<(long, string)> NewAsync()
    {
        var config = await CallAsync(Config);
        var center = (Dictionary<string, object?>)config["notificationCenter"]!;
        var popups = (Dictionary<string, object?>)center["popupMessages"]!;
        Assert.Equal(center["newMessages"] is > 0L, config["newMessages"]);
        return ((long)center["newMessages"]!, popups.Count == 0 ? "" : JsonSerializer.Serialize(popups, WireJson.Default.DictionaryStringObject));
    }

    [GeneratedRegex("<button [^>]*data-messages=\"\\[(?:{[^}]*playSound[^}]*},)?(.*?)]\"")]
    private static partial Regex Message();

    [GeneratedRegex("<.*?>")]
    private static partial Regex Tags();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Spaces();
}
