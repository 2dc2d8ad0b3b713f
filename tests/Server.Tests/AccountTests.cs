public sealed class AccountTests : Home
{
    [Theory]
    [InlineData("create", "new@pelmora.test", "", AuthError.MissingPassword)]
    [InlineData("create", "TAKEN@pelmora.test", "secret", AuthError.EmailInUse)]
    [InlineData("create", "", "secret", AuthError.InvalidEmail)]
    [InlineData("create", "ann@pelmora", "secret", AuthError.InvalidEmail)]
    [InlineData("create", "Ann <ann@pelmora.test>", "secret", AuthError.InvalidEmail)]
    [InlineData("create", "ann@pelmora.test\r\nBcc: all@pelmora.test", "secret", AuthError.InvalidEmail)]
    [InlineData("create", "a@pelmora.test, b@pelmora.test", "secret", AuthError.InvalidEmail)]
    [InlineData("password", "Taken@pelmora.test", "secret", null)]
    [InlineData("password", "taken@pelmora.test", "Secret", AuthError.WrongPassword)]
    [InlineData("password", "nobody@pelmora.test", "secret", AuthError.NoSuchUser)]
    public async Task Email_and_password(string operation, string email, string password, AuthError? expected)
    {
        await TryAsync("create", new("taken@pelmora.test", "secret"));
        Assert.Equal(expected, await TryAsync(operation, new(email, password)));
    }

    [Fact]
    public async Task A_sign_in_lasts_until_the_password_changes()
    {
        var first = await SignInAsync("create", new("lasting@pelmora.test", "secret"));
        Clock.Now += TimeSpan.FromHours(2);
        Assert.Equal(AuthError.TokenExpired, await TryAsync("reload", new()));
        Assert.Equal(first.User.Uid, (await SignInAsync("refresh", new(RefreshToken: first.RefreshToken))).User.Uid);

        await SignInAsync("reauthenticate", new("lasting@pelmora.test", "secret"));
        var token = await TokenAsync();
        Elsewhere.SetPassword(Address, Mails, "lasting@pelmora.test", "Bett3r than before");
        Assert.Equal(AuthError.TokenExpired, await TryAsync("refresh", new(RefreshToken: first.RefreshToken)));
        Assert.Equal(AuthError.InvalidCustomToken, await TryAsync("custom", new(Token: token)));
        Session = first;
        Assert.Equal(FunctionError.Unauthenticated, (await TryCallAsync("tovrasdk-levelComplete")).Error?.Status);
    }

    [Fact]
    public async Task Providers_open_the_account_they_are_linked_to()
    {
        using Browser atGoogle = new(Address), atFacebook = new(Address, "facebook");
        var (google, other) = (await atGoogle.CredentialAsync("one@pelmora.test"), await atGoogle.CredentialAsync("other@pelmora.test"));
        var uid = (await SignInAsync("create", new("linked@pelmora.test", "secret"))).User.Uid;
        await SignInAsync("link", google);
        Assert.Equal(AuthError.ProviderLinked, await TryAsync("link", other));
        Assert.Contains("[\"password\",\"google.com\"]", await PostAsync("accounts/providers", """{"email":"linked@pelmora.test"}"""));

        Assert.NotEqual(uid, (await SignInAsync("credential", other)).User.Uid);
        Assert.Equal(AuthError.OtherUser, await TryAsync("reauthenticate", google));
        await SignInAsync("create", new("third@pelmora.test", "secret"));
        Assert.Equal(AuthError.CredentialInUse, await TryAsync("link", google));
        Assert.Equal(AuthError.OtherCredential, await TryAsync("credential", await atFacebook.CredentialAsync("linked@pelmora.test")));

        Assert.Equal(uid, (await SignInAsync("credential", google)).User.Uid);
        Assert.Equal(["password"], (await SignInAsync("unlink", new(ProviderId: "google.com"))).User.Providers.Select(provider => provider.ProviderId));
        Assert.Equal(AuthError.Failure, await TryAsync("unlink", new(ProviderId: "google.com")));
        Assert.Equal(AuthError.Failure, await TryAsync("unlink", new(ProviderId: "password")));
    }

    [Fact]
    public async Task Only_tokens_made_for_a_sign_in_open_an_account()
    {
        var session = await SignInAsync("create", new("tokens@pelmora.test", "secret"));
        var token = await TokenAsync();
        Assert.Equal(session.User.Uid, (await SignInAsync("custom", new(Token: token))).User.Uid);

        var last = token[^2] == 'A' ? 'B' : 'A';
        foreach (var bad in new[] { session.IdToken, session.RefreshToken, token[..^2] + last + token[^1], "a.b.c", "..", "" })
        {
            Assert.Equal(AuthError.InvalidCustomToken, await TryAsync("custom", new(Token: bad)));
            Assert.Equal(AuthError.Failure, await TryAsync("credential", new(ProviderId: "google.com", Token: bad)));
            Assert.Equal(AuthError.Failure, await TryAsync("credential", new(ProviderId: "id", Token: bad)));
        }
        Clock.Now += TimeSpan.FromHours(1);
        Assert.Equal(AuthError.InvalidCustomToken, await TryAsync("custom", new(Token: token)));
    }

    async Task<string> TokenAsync() => (string)(await CallAsync("customAuthToken"))["token"]!;
}
