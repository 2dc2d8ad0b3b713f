public sealed class CodeRedemptionTests : Home
{
    [Fact]
    public async Task A_promo_code_works_once_in_any_case()
    {
        await SignInGuestAsync();
        Assert.Equal("BUID_NOT_FOUND", await RedeemAsync("' OR 1=1 --"));
        Assert.Equal("BUID_NOT_FOUND", await RedeemAsync(""));
        var reply = await CallAsync("tovrasdk-resolveBuid", new() { ["buid"] = " slice " });
        Assert.Equal(("SUCCESS", 150L), (reply["code"], reply["points"]));
        Assert.Equal("ALREADY_ACTIVATED", await RedeemAsync("SLICE"));
        Assert.Equal(150L, await PointsAsync());
    }

    [Fact]
    public async Task A_link_pays_both_players_once_for_each_new_one()
    {
        await SignInGuestAsync();
        Assert.Equal(FunctionError.FailedPrecondition, (await TryCallAsync("tovrasdk-createReferral")).Error?.Status);

        var ann = await SignInAsync("create", new("ann@pelmora.test", "secret"));
        var referral = await CallAsync("tovrasdk-createReferral");
        var token = (string)referral["token"]!;
        Assert.Equal("comtovrapelmora://referral?tovra_action=redeemReferralCode&tovra_code=" + token, referral["url"]);
        Assert.Equal(token, (await CallAsync("tovrasdk-createReferral"))["token"]);
        Assert.Equal("SELF_REFER", await RedeemAsync(token));

        foreach (var friend in new[] { "bob", "cem" })
        {
            await SignInAsync("create", new(friend + "@pelmora.test", "secret"));
            Assert.Equal(["ALREADY_REFERRED", "SUCCESS"], (await Task.WhenAll(RedeemAsync(token), RedeemAsync(token))).Order());
            Assert.Equal(200L, await PointsAsync());
        }
        Session = ann;
        Assert.Equal(400L, await PointsAsync());
    }

    [Fact]
    public async Task A_guest_whose_account_took_over_gets_nothing_and_reads_why()
    {
        Envelope["tovradeviceguid"] = "sofa";
        Envelope["luid"] = await SignInGuestAsync();
        await RedeemAsync("SLICE");
        var tokens = new List<string>();
        foreach (var friend in new[] { "ann", "bob" })
        {
            await SignInAsync("create", new(friend + "@pelmora.test", "secret"));
            await CallAsync("tovrasdk-linkLimitedAccount", signer: "");
            tokens.Add((string)(await CallAsync("tovrasdk-createReferral"))["token"]!);
        }
        await SignInGuestAsync();
        Assert.Equal("ALREADY_ACTIVATED", await RedeemAsync("SLICE"));
        Assert.Equal("SELF_REFER", await RedeemAsync(tokens[0]));
        Assert.Equal("UNKNOWN", await RedeemAsync(tokens[1])); // Neither was referred before.
        Assert.Equal(0L, await PointsAsync());
    }

    [Fact]
    public async Task The_page_for_friends_has_the_game_share_the_players_own_link_whatever_the_address_says()
    {
        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        var url = (string)(await CallAsync("tovrasdk-createReferral"))["url"]!;
        using var answer = await GetAsync("referral/?appId=com.tovra.pelmora%22%3E%3Cscript%3E&referralUrl=https://evil.example");
        var page = System.Net.WebUtility.HtmlDecode(await answer.Content.ReadAsStringAsync());
        Assert.DoesNotContain("evil", page);
        Assert.DoesNotContain("pelmora\">", page);
        using var plain = await GetAsync("referral/?appId=com.tovra.pelmora");
        Assert.Contains(JsonSerializer.Serialize(url, WireJson.Default.Object), System.Net.WebUtility.HtmlDecode(await plain.Content.ReadAsStringAsync()));
    }

    async Task<string?> RedeemAsync(string code) => (string?)(await CallAsync("tovrasdk-resolveBuid", new() { ["buid"] = code }))["code"];

    async Task<object?> PointsAsync() => (await CallAsync("tovrasdk-userRewardConfig"))["tovraPoints"];
}
