using System.Security.Cryptography;

public sealed class ProfileTests : Home
{
    [Fact]
    public async Task Every_avatar_is_a_picture_named_after_its_hash()
    {
        await SignInGuestAsync();
        var avatars = await AvatarsAsync();
        Assert.Equal(Enumerable.Range(0, 12).Select(place => (object?)(long)place), avatars.Select(avatar => avatar["sort"]));
        foreach (var avatar in avatars)
        {
            Assert.Equal(new Uri(Address, $"media/{avatar["hash"]}.png").AbsoluteUri, avatar["url"]);
            using var answer = await GetAsync((string)avatar["url"]!);
            Assert.Equal("image/png", answer.Content.Headers.ContentType?.MediaType);
            Assert.Equal(avatar["hash"], Convert.ToHexStringLower(SHA256.HashData(await answer.Content.ReadAsByteArrayAsync())));
        }
        using var none = await GetAsync("media/nobody.png");
        Assert.False(none.IsSuccessStatusCode);
    }

    [Fact]
    public async Task A_profile_is_kept_and_moves_with_its_guest()
    {
        Envelope["luid"] = await SignInGuestAsync();
        Assert.DoesNotContain("profile", await CallAsync("tovrasdk-userRewardConfig"));
        var created = Clock.Now;
        await RegisterAsync("ann", "Ann");
        Clock.Now += TimeSpan.FromMinutes(1);
        Assert.Null(await RegisterAsync(" ann ", "Ann 👩🏽‍🍳"));

        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        await CallAsync("tovrasdk-linkLimitedAccount", signer: "");
        var profile = Assert.IsType<Dictionary<string, object?>>((await CallAsync("tovrasdk-levelComplete"))["profile"]);
        Assert.Equal((Uid, "ann", "Ann 👩🏽‍🍳"), (profile["uid"], profile["user_name"], profile["display_name"]));
        Assert.Equal((await AvatarsAsync())[3]["url"], profile["avatar_uri"]);
        Assert.Equal((created, Clock.Now), (Date("user_name_updated_at"), Date("display_name_updated_at")));
        await SignInGuestAsync();
        Assert.DoesNotContain("profile", await CallAsync("tovrasdk-userRewardConfig"));

        DateTimeOffset Date(string key) => DateTimeOffset.Parse((string)profile[key]!);
    }

    [Fact]
    public async Task Who_signs_up_next_on_a_device_keeps_the_name_too_and_nobody_finds_the_own_one_taken()
    {
        Envelope["luid"] = await SignInGuestAsync();
        foreach (var name in new[] { "ann", "bob", "cid" })
        {
            Assert.Null(await RegisterAsync(name, name));
            await SignInAsync("create", new($"{name}@pelmora.test", "secret"));
            Assert.Equal(name, await LinkedNameAsync());
            await SignInGuestAsync();
        }
        Assert.Null(await RegisterAsync("anna", "Anna"));
        await SignInAsync("password", new("ann@pelmora.test", "secret"));
        Assert.Equal("ann", await LinkedNameAsync());
        Assert.Null(await RegisterAsync("anna", "Anna"));

        async Task<object?> LinkedNameAsync()
        {
            await CallAsync("tovrasdk-linkLimitedAccount", signer: "");
            return ((Dictionary<string, object?>)(await CallAsync("tovrasdk-userRewardConfig"))["profile"]!)["user_name"];
        }
    }

    [Theory]
    [InlineData("TAKEN", "Ann", "USERNAME_TAKEN")]
    [InlineData("an", "Ann", "INVALID_USERNAME")]
    [InlineData("ann smith", "Ann", "INVALID_USERNAME")]
    [InlineData("аnn", "Ann", "INVALID_USERNAME")] // Its first letter is Cyrillic.
    [InlineData("a_very_long_user_name", "Ann", "INVALID_USERNAME")]
    [InlineData("ann", " ", "INVALID_DISPLAY_NAME")]
    [InlineData("ann", "An\nn", "INVALID_DISPLAY_NAME")]
    [InlineData("ann", "\u202eAnn", "INVALID_DISPLAY_NAME")]
    [InlineData("ann", "\u200d", "INVALID_DISPLAY_NAME")]
    [InlineData("ann", "A display name of 31 characters", "INVALID_DISPLAY_NAME")]
    public async Task No_profile_for(string userName, string displayName, string error)
    {
        await SignInAsync("create", new("first@pelmora.test", "secret"));
        Assert.Null(await RegisterAsync("taken", "First"));
        await SignInAsync("create", new("ann@pelmora.test", "secret"));
        Assert.Equal(error, await RegisterAsync(userName, displayName));
        Assert.DoesNotContain("profile", await CallAsync("tovrasdk-userRewardConfig"));
    }

    async Task<object?> RegisterAsync(string userName, string displayName) => (await CallAsync("tovrasdk-registerProfile", new()
    {
        ["user_name"] = userName, ["display_name"] = displayName, ["avatar_hash"] = (await AvatarsAsync())[3]["hash"],
    })).GetValueOrDefault("error_code");

    async Task<List<Dictionary<string, object?>>> AvatarsAsync()
    {
        var categories = (List<object?>)(await CallAsync("tovrasdk-listAvatars"))["categories"]!;
        return [.. ((List<object?>)((Dictionary<string, object?>)categories.Single()!)["avatars"]!).Cast<Dictionary<string, object?>>()];
    }
}
