/*
 * Plays the user's browser in a provider sign-in, with the back end standing in for the services.
 * SignInAsync opens an address; Begin posts the filled-in form there, and HttpClient follows the
 * redirects back to the address where the app waits. Only then do the tests run frames until the
 * task ends. Reports of whether the game is visible gather in one list, which shows that each
 * sign-in hides the game once and brings it back once.
 */
using System.Net;
using System.Text.RegularExpressions;

namespace Platform.Tests;

/// <summary>The whole way of a sign-in: out of the app into a browser, through the page, and back.</summary>
public sealed class ProviderClientTests : IDisposable
{
    const string Email = "ann@pelmora.test";

    readonly string folder = Directory.CreateTempSubdirectory("pelmora-").FullName;
    readonly HttpClient browser = new();
    readonly List<bool> visible = [];
    readonly Headless app = new();
    readonly Backend backend;

    public ProviderClientTests()
    {
        backend = Backend.StartAsync(new(folder)).Result;
        HostedApp.Connect(backend.Address, backend.SignatureSecret);
        // A sign-in shows a window made from this template. It needs a cancel button of its own,
        // because one test clicks it.
        Assets.Register(BrowserWindow.TemplatePath, new Template<BrowserWindow>(() =>
            new("Window") { Components = [new BrowserWindow { cancelButton = new Button() }] }));
    }

    public void Dispose()
    {
        app.Dispose();
        browser.Dispose();
        Task.Run(async () => await backend.DisposeAsync()).Wait();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_player_signs_in_and_gets_an_account()
    {
        var google = Client(new("/google"));
        var user = app.End(Begin(google, "create"));
        Assert.Equal((Email, user), (user.Email, google.CurrentUser));
        // The game was hidden when the sign-in began and shown again when it ended.
        Assert.Equal([false, true], visible);

        var account = app.End(HostedAuth.SignInWithCredentialAsync(HostedCredential.Token("google.com", user.IdToken)));
        Assert.Equal(Email, account.Email);
        var again = app.End(Begin(google, "sign-in"));
        // A second sign-in with the same provider account leads to the same user instead of a new
        // one.
        Assert.Equal(account.Uid, app.End(HostedAuth.SignInWithCredentialAsync(HostedCredential.Token("google.com", again.IdToken))).Uid);
        google.SignOut();
        Assert.Null(google.CurrentUser);
        // The window isn't required to be gone at once; it has half a second.
        app.Run(0.5);
        Assert.Null(Scenes.Find<BrowserWindow>());
    }

    [Fact]
    public void A_service_need_not_publish_where_its_pages_are()
    {
        // Nothing describes the service at this address, so both endpoints are given by hand. They
        // are joined without a slash, which relies on the back end's address ending in one.
        var facebook = Client(new("/nowhere", AuthorizeEndpoint: $"{backend.Address}facebook/authorize", TokenEndpoint: $"{backend.Address}facebook/token"));
        // The player doesn't share the email address, so it is null, but the user id is still
        // there.
        var user = app.End(Begin(facebook, "create", ("share", "no")));
        Assert.Null(user.Email);
        Assert.NotEmpty(user.UserId);
    }

    [Fact]
    public void What_a_player_has_allowed_is_taken_back_at_the_service()
    {
        using var site = new Site(("/revoke", ""));
        // The page can only be added now, since it contains the site's own address. It sends
        // everything to the back end except the revocation, which stays here so that it can be
        // counted.
        site.Pages["/.well-known/openid-configuration"] = $$"""
            { "issuer": "{{site.Address}}", "authorization_endpoint": "{{backend.Address}}google/authorize", "token_endpoint": "{{backend.Address}}google/token",
              "jwks_uri": "{{backend.Address}}google/keys", "revocation_endpoint": "{{site.Address}}/revoke" }
            """;
        var google = Client(new(site.Address));
        app.End(Begin(google, "create"));
        app.End(google.DisconnectAsync());
        // Nobody is signed in any more, so the second call completes without another request to
        // the service.
        app.End(google.DisconnectAsync());
        Assert.Null(google.CurrentUser);
        Assert.Single(site.Tokens("/revoke", "POST"));
    }

    [Fact]
    public void Players_can_give_up_here_and_there()
    {
        var google = Client(new("/google"));
        var waiting = Begin(google, "cancel");
        app.Until(() => waiting.IsCanceled);
        // This gives the first window time to go, so that Find below gets the window of the second
        // attempt.
        app.Run(0.5);

        waiting = google.SignInAsync();
        // The first attempt has already opened one address, so the second page is open when there
        // are two.
        app.Until(() => app.OpenedAddresses.Count == 2);
        Scenes.Find<BrowserWindow>()!.cancelButton.Clicked.Raise();
        app.Until(() => waiting.IsCanceled);
        Assert.Equal([false, true, false, true], visible);
        Assert.Null(google.CurrentUser);
    }

    [Fact]
    public void An_answer_to_another_question_counts_for_nothing()
    {
        var google = Client(new("/google"));
        var waiting = google.SignInAsync();
        app.Until(() => app.OpenedAddresses.Count == 1);
        // The redirect address in the opened link is where the app waits for the answer. It is
        // escaped there and has to be decoded before use.
        var home = WebUtility.UrlDecode(Regex.Match(app.OpenedAddresses[0], "redirect_uri=([^&]+)").Groups[1].Value);
        // Browsers ask for an icon on their own. That must not count as the answer, or the sign-in
        // would end here.
        Assert.Equal("", Visit(home + "favicon.ico"));
        // The state isn't the one the app sent, so the code is worth nothing. The page in the
        // browser doesn't show this; only the task does, by failing with Error.
        Assert.Contains("You're signed in", WebUtility.HtmlDecode(Visit(home + "?code=stolen&state=guessed")));
        Assert.Equal(ProviderStatus.Error, app.Failure<ProviderException>(waiting).Status);
    }

    /// <summary>
    /// Nothing can be fetched from this address, and that gives NetworkError, whereas an answer
    /// that isn't accepted gives Error.
    /// </summary>
    [Fact]
    public void A_service_that_is_gone_is_told_from_one_that_refuses() =>
        Assert.Equal(ProviderStatus.NetworkError, app.Failure<ProviderException>(Client(new("http://127.0.0.1:9/")).SignInAsync()).Status);

    ProviderClient Client(ProviderSettings settings)
    {
        var client = new ProviderClient(settings, "email");
        client.GameVisibilityChanged += visible.Add;
        return client;
    }

    /// <summary>Begins a sign-in and fills in the page that opens.</summary>
    Task<ProviderUser> Begin(ProviderClient client, string press, params (string, string)[] more)
    {
        // The count is read before SignInAsync is called, because tuple elements are evaluated
        // from left to right. The other way round, a page opened at once would be counted already
        // and the wait below would never end.
        var (opened, user) = (app.OpenedAddresses.Count, client.SignInAsync());
        app.Until(() => app.OpenedAddresses.Count > opened);
        (string Name, string Value)[] fields = [("email", Email), ("password", "long enough"), ("do", press), .. more];
        var form = new FormUrlEncodedContent(fields.Select(field => KeyValuePair.Create(field.Name, field.Value)));
        // The thread that runs the frames is blocked here, so the app has to answer the browser
        // without them.
        var page = Task.Run(async () => await (await browser.PostAsync(app.OpenedAddresses[^1], form)).Content.ReadAsStringAsync()).Result;
        Assert.Contains(press is "cancel" ? "You aren't signed in" : "You're signed in", WebUtility.HtmlDecode(page));
        // The task is usually still open: the caller has to run frames until it completes or is
        // canceled.
        return user;
    }

    string Visit(string address) => Task.Run(async () => await (await browser.GetAsync(address)).Content.ReadAsStringAsync()).Result;
}
