public sealed class ProviderTests : Home
{
    const string Email = "ann@pelmora.test", Good = "long enough";

    [Fact]
    public async Task The_page_says_what_is_wrong()
    {
        using var google = new Browser(Address);
        Assert.Contains("no account here yet", await google.SignInAsync(Email, Good));
        Assert.Contains("at least 8", await google.SignInAsync(Email, "short", "create"));
        Assert.Contains("isn't an email address", await google.SignInAsync("<b>", Good));
        Assert.StartsWith("http://127.0.0.1:9/?code=", await google.SignInAsync(Email, Good, "create"));
        Assert.Contains("has an account already", await google.SignInAsync(Email, Good, "create"));
        Assert.Contains("password is wrong", await google.SignInAsync(Email, "wrong enough"));
        Assert.StartsWith("http://127.0.0.1:9/?code=", await google.SignInAsync(Email.ToUpper(), Good));
        Assert.Equal("http://127.0.0.1:9/?error=access_denied&state=s", await google.SignInAsync("", "", "cancel"));
        using var facebook = new Browser(Address, "facebook");
        Assert.Contains("no account here yet", await facebook.SignInAsync(Email, Good));
    }

    [Theory]
    [InlineData("https://127.0.0.1:9/")]
    [InlineData("http://127.0.0.1@pelmora.test/")]
    [InlineData("http://pelmora.test/")]
    [InlineData("javascript:alert(1)")]
    public async Task Nobody_is_sent_elsewhere(string redirect)
    {
        using var google = new Browser(Address);
        Assert.Contains("INVALID_ARGUMENT", await google.SignInAsync(Email, Good, "create", redirect: redirect), StringComparison.OrdinalIgnoreCase);
    }

    [Fact]
    public async Task A_code_is_good_once_and_soon_and_for_the_app_that_has_asked()
    {
        using var google = new Browser(Address);
        var address = await google.SignInAsync(Email, Good, "create");
        Assert.NotNull(await google.ExchangeAsync(address));
        Assert.Null(await google.ExchangeAsync(address));
        Assert.Null(await google.ExchangeAsync(await google.SignInAsync(Email, Good), verifier: "a guess"));
        Assert.Null(await google.ExchangeAsync(await google.SignInAsync(Email, Good), client: "another"));
        address = await google.SignInAsync(Email, Good);
        Clock.Now += TimeSpan.FromMinutes(1);
        Assert.Null(await google.ExchangeAsync(address));
    }

    [Fact]
    public async Task Only_a_token_for_this_app_from_this_provider_opens_an_account_and_not_for_long()
    {
        using var google = new Browser(Address);
        var credential = await google.CredentialAsync(Email);
        Assert.Equal(Email, (await SignInAsync("credential", credential)).User.Email);
        Assert.Equal(AuthError.Failure, await TryAsync("credential", credential with { ProviderId = "facebook.com" }));
        Assert.Equal(AuthError.Failure, await TryAsync("credential", credential with { Token = credential.Token![..^4] + "AAAA" }));
        var foreign = await google.ExchangeAsync(await google.SignInAsync(Email, Good, client: "another"), client: "another");
        Assert.Equal(AuthError.Failure, await TryAsync("credential", credential with { Token = foreign }));
        Clock.Now += TimeSpan.FromHours(2);
        Assert.Equal(AuthError.Failure, await TryAsync("credential", credential));
    }

    [Fact]
    public async Task A_real_service_is_a_matter_of_settings()
    {
        var elsewhere = new ProviderSettings($"{Address}google", "our-id");
        await using var backend = await Backend.StartAsync(new(Folder) { Clock = Clock, Providers = id => id is "google.com" ? elsewhere : new("http://127.0.0.1:9/") });
        using Browser service = new(Address), standIn = new(backend.Address);
        var ours = await service.ExchangeAsync(await service.SignInAsync(Email, Good, "create", client: "our-id"), client: "our-id");
        var own = await standIn.ExchangeAsync(await standIn.SignInAsync(Email, Good, client: "our-id"), client: "our-id");

        Address = backend.Address;
        Assert.Null(await TryAsync("credential", new(ProviderId: "google.com", Token: ours)));
        Assert.Equal(AuthError.Failure, await TryAsync("credential", new(ProviderId: "google.com", Token: own)));
        Assert.Equal(AuthError.Network, await TryAsync("credential", new(ProviderId: "facebook.com", Token: ours)));
    }
}
