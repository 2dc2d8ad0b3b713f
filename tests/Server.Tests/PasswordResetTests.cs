public sealed class PasswordResetTests : Home
{
    const string Email = "forgetful@pelmora.test", Strong = "Bett3r than before";

    readonly HttpClient browser = new();

    [Fact]
    public async Task A_link_sets_one_new_password()
    {
        await SignInAsync("create", new(Email, "forgotten"));
        var link = await AskAsync();
        Assert.Contains(Email, await browser.GetStringAsync(link, TestContext.Current.CancellationToken));
        Assert.Contains("needs at least 8", await TypeAsync(link, "weak"));
        Assert.Contains("is set", await TypeAsync(link, Strong));
        Assert.Contains("has ended", await TypeAsync(link, Strong + "!"));
        Assert.Equal(AuthError.TokenExpired, await TryAsync("reload", new()));
        Assert.Equal(AuthError.WrongPassword, await TryAsync("password", new(Email, "forgotten")));
        Assert.Null(await TryAsync("password", new(Email, Strong)));

        link = await AskAsync();
        Clock.Now += TimeSpan.FromHours(1);
        Assert.Contains("has ended", await TypeAsync(link, Strong));
        Assert.Equal(AuthError.NoSuchUser, await TryAsync("reset", new("nobody@pelmora.test")));
    }

    async Task<Uri> AskAsync()
    {
        await TryAsync("reset", new(Email));
        return Mails[^1].Link!;
    }

    async Task<string> TypeAsync(Uri link, string password)
    {
        using var answer = await browser.PostAsync(link, new FormUrlEncodedContent([KeyValuePair.Create("password", password)]));
        return await answer.Content.ReadAsStringAsync();
    }
}
