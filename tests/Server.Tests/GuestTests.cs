public sealed class GuestTests : Home
{
    const string Link = "tovrasdk-linkLimitedAccount";

    [Fact]
    public async Task A_device_gets_the_same_guest_every_time()
    {
        Envelope["tovradeviceguid"] = "phone";
        var guest = await SignInGuestAsync();
        Assert.Matches("^[a-z][a-z0-9]+_L$", guest);
        Envelope["luid"] = "somebody_else_L";
        Assert.Equal(guest, await SignInGuestAsync());
        Envelope["tovradeviceguid"] = "tablet";
        Envelope["luid"] = guest;
        Assert.NotEqual(guest, await SignInGuestAsync());
    }

    [Theory]
    [InlineData("phone", "12345", "INVALID_LUID_FORMAT")]
    [InlineData("phone", "a' OR 1=1 --_L", "INVALID_LUID_FORMAT")]
    [InlineData("", "", "FAILED")]
    public async Task No_guest_for(string device, string luid, string code)
    {
        Session = null;
        Assert.Equal(code, (await CallAsync("tovrasdk-signInToLimitedAccount", new() { ["tovradeviceguid"] = device, ["luid"] = luid }))["responseCode"]);
    }

    [Fact]
    public async Task A_guest_gets_no_password()
    {
        await SignInGuestAsync();
        Assert.Equal(AuthError.Failure, await TryAsync("link", new("guest@pelmora.test", "secret")));
    }

    [Fact]
    public async Task What_a_guest_has_earned_moves_once()
    {
        Envelope["tovradeviceguid"] = "sofa";
        var guest = Envelope["luid"] = await SignInGuestAsync();
        for (var level = 0; level < 3; level++) await CallAsync("tovrasdk-levelComplete");

        await SignInAsync("create", new("sofa@pelmora.test", "secret"));
        await CallAsync("tovrasdk-levelComplete");
        Assert.Equal("FAILED", await LinkAsync(new() { ["tovradeviceguid"] = "elsewhere" }));
        Assert.Equal("SUCCESS", await LinkAsync(new() { ["uid"] = Uid }));
        Assert.Equal("SUCCESS", await LinkAsync());
        Assert.Equal(4 * Bar, await PointsAsync());

        var session = Session;
        await SignInAsync("create", new("other@pelmora.test", "secret"));
        Assert.Equal("ALREADY_USED", await LinkAsync());
        Assert.Equal(0L, await PointsAsync());
        Assert.Equal(guest, await SignInGuestAsync());
        Assert.Equal(0L, await PointsAsync());
        await CallAsync("tovrasdk-levelComplete");
        Session = session;
        Assert.Equal("SUCCESS", await LinkAsync());
        Assert.Equal(5 * Bar, await PointsAsync());
        Assert.Equal(Content.PartyPower - 4L, await PowerAsync()); // The guest has played 4: an account brings no second limit.

        async Task<object?> LinkAsync(Dictionary<string, object?>? data = null) => (await CallAsync(Link, data, signer: ""))["responseCode"];
        async Task<object?> PointsAsync() => (await CallAsync("tovrasdk-userRewardConfig"))["tovraPoints"];
        async Task<object?> PowerAsync() => (await CallAsync("tovrasdk-userRewardConfig"))["partyPower"];
    }

    [Theory]
    [InlineData(5, 2)]
    [InlineData(2, 5)]
    [InlineData(5, 5)]
    public async Task An_account_has_the_lower_party_power_and_the_wait_that_belongs_to_it(int guest, int own)
    {
        Envelope["luid"] = await SignInGuestAsync();
        var begin = Clock.Now;
        await PlayAsync(guest);
        await WalkAsync(Content.Period - TimeSpan.FromMinutes(4));
        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        if (guest < own) begin = Clock.Now;
        await PlayAsync(own);
        await CallAsync(Link, signer: "");
        var config = await CallAsync("tovrasdk-userRewardConfig");
        Assert.Equal((Content.PartyPower - 5L, (begin + Content.Period).ToUnixTimeMilliseconds()), (config["partyPower"], config["nextRewardPeriodResetAt"]));

        async Task PlayAsync(int levels)
        {
            for (var level = 0; level < levels; level++) await CallAsync("tovrasdk-levelComplete");
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Who_follows_a_deleted_guest_has_had_the_same_gifts(bool hasMoved)
    {
        await SignInAsync("create", new("friend@pelmora.test", "secret"));
        var friend = (string)(await CallAsync("tovrasdk-createReferral"))["token"]!;
        await SignInAsync("create", new("old@pelmora.test", "secret"));
        Envelope["luid"] = await SignInGuestAsync();
        Assert.Equal(650L, await TakeAllAsync());
        if (hasMoved)
        {
            await SignInAsync("password", new("old@pelmora.test", "secret"));
            Assert.Equal("SUCCESS", (await CallAsync(Link, signer: ""))["responseCode"]);
            await SignInGuestAsync();
        }
        var deleted = Uid;
        await CallAsync("deleteAccount");
        Assert.NotEqual(deleted, await SignInGuestAsync());
        Assert.Equal(0L, await TakeAllAsync());
        await SignInAsync("password", new("friend@pelmora.test", "secret"));
        Assert.Equal(200L, (await CallAsync("tovrasdk-userRewardConfig"))["tovraPoints"]);

        async Task<object?> TakeAllAsync()
        {
            await CallAsync("redeemTovraPointsGift", new() { ["giftId"] = "welcome" });
            await CallAsync("userFollowed", new() { ["followNetwork"] = "Help" });
            foreach (var code in new[] { "SLICE", friend }) await CallAsync("tovrasdk-resolveBuid", new() { ["buid"] = code });
            return (await CallAsync("tovrasdk-userRewardConfig"))["tovraPoints"];
        }
    }
}
