/*
 * Checks how a sign-in is kept, renewed and ended, against a fake server that gives the answer
 * stored for a path and records each request. A sign-in lives in memory and in a file, and Restart
 * drops the first and keeps the second. Nobody is signed in until Connect is called, which reads
 * the file. Tests that need another answer replace it in server.Answers before they make the
 * request.
 */
namespace Platform.Tests;

public sealed class HostedAuthTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("pelmora-").FullName;
    readonly FakeBackEnd server = new();
    Headless app;

    public HostedAuthTests()
    {
        app = new(storage: folder);
        HostedApp.Connect(server.Address, "SECRET");
        server.Answers["accounts/custom"] = FakeBackEnd.Account("ann", email: "ann@example.com");
    }

    /// <summary>
    /// The path is worked out anew on each use, because it depends on the bundle id of the moment.
    /// </summary>
    static string KeptFile => Path.Combine(Family.Folder, Device.BundleId, "sign-in.json");

    public void Dispose()
    {
        app.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    void Restart(Uri? address = null, bool isOwn = true)
    {
        app.Dispose();
        app = new(storage: folder);
        // The new app must start with nobody, or the checks after a restart would only see the old
        // user still in memory.
        Assert.Null(HostedAuth.CurrentUser);
        HostedApp.Connect(address ?? server.Address, "SECRET", isOwn);
    }

    [Fact]
    public void A_sign_in_survives_restarts_until_it_ends()
    {
        var user = app.End(HostedAuth.SignInWithCustomTokenAsync("token"));
        Assert.Same(user, HostedAuth.CurrentUser);
        Restart();
        Assert.Equal(("ann", "ann@example.com", "password"),
            (HostedAuth.CurrentUser!.Uid, HostedAuth.CurrentUser.Email, HostedAuth.CurrentUser.Providers.Single().ProviderId));

        // A kept sign-in counts only for the address it was made at.
        Restart(new("http://elsewhere.example/"));
        Assert.Null(HostedAuth.CurrentUser);
        Restart(isOwn: false); // Another back end on the same machine.
        Assert.Null(HostedAuth.CurrentUser);
        server.Answers["accounts/custom"] = FakeBackEnd.Account("bob");
        app.End(HostedAuth.SignInWithCustomTokenAsync("token"));
        // Bob signs in and out at the back end that isn't the app's own. Ann's kept sign-in has to
        // come through this untouched, as the next restart shows.
        HostedAuth.SignOut();
        Restart();
        Assert.Equal("ann", HostedAuth.CurrentUser?.Uid);
        HostedAuth.SignOut();
        Restart();
        Assert.Null(HostedAuth.CurrentUser);
    }

    [Fact]
    public void Nobody_else_gets_to_see_a_kept_sign_in()
    {
        server.Answers["accounts/custom"] = FakeBackEnd.Account("ann", "id-secret", "refresh-secret");
        app.End(HostedAuth.SignInWithCustomTokenAsync("custom-secret"));
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(KeptFile));
        // Without its last five characters the file is no longer whole, so it can't be read at the
        // next start.
        File.WriteAllText(KeptFile, File.ReadAllText(KeptFile)[..^5]);
        Restart();
        Assert.Null(HostedAuth.CurrentUser);
        // One line in the log tells of the loss. Both kept tokens contain "secret", so the next
        // check would notice either of them in it.
        Assert.Contains("sign-in could not be read", app.Lines.Single().Text);
        Assert.DoesNotContain("secret", app.Lines.Single().Text);
    }

    [Fact]
    public void News_of_a_user_do_not_end_the_sign_in_of_another_window()
    {
        app.End(HostedAuth.SignInWithCustomTokenAsync("token"));
        // This is what the file looks like after another window has signed in as Bob.
        var others = File.ReadAllText(KeptFile).Replace("ann", "bob");
        File.WriteAllText(KeptFile, others);
        server.Answers["accounts/refresh"] = FakeBackEnd.Account("ann", refreshToken: "newer");
        // The reload brings Ann a newer refresh token, which would normally be kept. Here that
        // would overwrite Bob's sign-in, so the file has to stay as it is.
        app.End(HostedAuth.CurrentUser!.ReloadAsync());
        app.Dispose();
        Assert.Equal(others, File.ReadAllText(KeptFile));
    }

    [Fact]
    public void A_change_of_user_is_told_before_the_sign_in_ends()
    {
        List<string> told = [];
        // The handler reads this variable, which is assigned before app.End runs the frames in
        // which the event is raised.
        Task? signIn = null;
        HostedAuth.StateChanged += () =>
        {
            Assert.True(MainThread.IsCurrent);
            told.Add($"{HostedAuth.CurrentUser?.Uid ?? "none"} {signIn!.IsCompleted}");
        };
        app.End(signIn = HostedAuth.SignInWithCustomTokenAsync("token"));
        server.Answers["accounts/password"] = FakeBackEnd.Account("bob");
        app.End(signIn = HostedAuth.SignInWithPasswordAsync("bob@example.com", "secret"));
        HostedAuth.SignOut();
        // Nobody is left to sign out, so the second call raises no event and the list ends at
        // three entries.
        HostedAuth.SignOut();
        Assert.Equal(["ann False", "bob False", "none True"], told);
    }

    [Fact]
    public void Whoever_signs_out_when_told_of_the_sign_in_stays_signed_out()
    {
        // SignOut runs inside the event of the sign-in and raises the event again; that inner call
        // finds nobody and stops. Were the sign-in written to disk after the event, the restart
        // would bring Ann back.
        HostedAuth.StateChanged += HostedAuth.SignOut;
        app.End(HostedAuth.SignInWithCustomTokenAsync("token"));
        Restart();
        Assert.Null(HostedAuth.CurrentUser);
    }

    /// <summary>
    /// Errors that say the sign-in itself is void remove the user and the file. The others may
    /// pass, so both stay and a later attempt can succeed.
    /// </summary>
    [Theory]
    [InlineData(AuthError.NoSuchUser, true)]
    [InlineData(AuthError.TokenExpired, true)]
    [InlineData(AuthError.UserDisabled, true)]
    [InlineData(AuthError.TooManyRequests, false)]
    [InlineData(AuthError.Failure, false)] // The answer is rubbish.
    [InlineData(AuthError.Network, false)] // There is no answer.
    public void Only_a_void_sign_in_signs_out(AuthError error, bool signsOut)
    {
        app.End(HostedAuth.SignInWithCustomTokenAsync("token"));
        Restart();
        server.Answers["accounts/refresh"] = error == AuthError.Failure ? (200, "{}") : FakeBackEnd.Refusal(error);
        // Dispose of the test calls this a second time, so the fake server has to bear that.
        if (error == AuthError.Network) server.Dispose();
        Assert.Equal((int)error, app.Failure<CloudException>(HostedAuth.CurrentUser!.ReloadAsync()).Code);
        Assert.Equal(signsOut, HostedAuth.CurrentUser is null);
        Assert.Equal(signsOut, !File.Exists(KeptFile));
    }

    [Fact]
    public void The_token_is_asked_for_anew_before_it_expires()
    {
        var user = app.End(HostedAuth.SignInWithCustomTokenAsync("token"));
        server.Answers["accounts/refresh"] = FakeBackEnd.Account("ann", "second", "refresh2", "new@example.com");
        // 3500 seconds after the sign-in the first token is still handed out; at 3550 it is
        // replaced. The limit lies between the two.
        app.Frame(3500);
        Assert.Equal("id", app.End(user.TokenAsync()));
        app.Frame(50);
        // Two callers at once share one refresh: both get "second", and the server sees a single
        // request.
        var both = Task.WhenAll(user.TokenAsync(), user.TokenAsync());
        Assert.Equal(["second", "second"], app.End(both));
        Assert.Equal("new@example.com", user.Email);
        Assert.Contains("\"refresh\"", Assert.Single(server.Requests, request => request.Path == "accounts/refresh").Body);

        // The server would now give "third", but the cached token is still fresh, so only
        // forceRefresh fetches it. That request must carry "refresh2", the refresh token that came
        // with "second".
        server.Answers["accounts/refresh"] = FakeBackEnd.Account("ann", "third");
        Assert.Equal("second", app.End(user.TokenAsync()));
        Assert.Equal("third", app.End(user.TokenAsync(forceRefresh: true)));
        Assert.Contains("refresh2", server.Requests[^1].Body);
    }

    [Fact]
    public void A_link_that_spends_the_credential_can_bring_another()
    {
        var user = app.End(HostedAuth.SignInWithCustomTokenAsync("token"));
        // The refusal carries a new credential, which the client hands on in the exception. The
        // second attempt is refused as well; what counts is that its body holds "new" instead of
        // "old".
        server.Answers["accounts/link"] = (400, """{"error": {"code": 10, "message": "No.", "credential": {"providerId": "google.com", "token": "new"}}}""");
        var failure = app.Failure<CloudException>(user.LinkAsync(HostedCredential.Token("google.com", "old")));
        app.Failure<CloudException>(user.LinkAsync(failure.UpdatedCredential!));
        Assert.Equal("""{"providerId":"google.com","token":"new"}""", server.Requests[^1].Body);
    }

    [Fact]
    public void A_user_changes_the_ways_into_the_account()
    {
        var user = app.End(HostedAuth.SignInWithCustomTokenAsync("token"));
        // Each answer carries the name of its operation as the new token. The next request shows
        // whether it was taken over: linking goes out with "id", unlinking with "link",
        // reauthenticating with "unlink".
        foreach (var operation in new[] { "link", "unlink", "reauthenticate" })
            server.Answers["accounts/" + operation] = FakeBackEnd.Account("ann", operation);
        app.End(user.LinkAsync(HostedCredential.Token("google.com", "g")));
        app.End(user.UnlinkAsync("google.com"));
        app.End(user.ReauthenticateAsync(HostedCredential.Password("ann@example.com", "p")));
        server.Answers["accounts/reset"] = (200, "{}");
        app.End(HostedAuth.SendPasswordResetAsync("ann@example.com"));
        // The first request is the sign-in and is left out. The reset has no bearer token even
        // though a user is signed in.
        Assert.Equal(
        [
            new("accounts/link", "Bearer id", """{"providerId":"google.com","token":"g"}"""),
            new("accounts/unlink", "Bearer link", """{"providerId":"google.com"}"""),
            new("accounts/reauthenticate", "Bearer unlink", """{"email":"ann@example.com","password":"p"}"""),
            new("accounts/reset", "", """{"email":"ann@example.com"}"""),
        ], server.Requests[1..]);
    }
}
