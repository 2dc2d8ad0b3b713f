/*
 * Runs the client and the real back end together in one process, with the server's data in a
 * subfolder of the app's storage. Restart replaces both and keeps the folder, so whatever survives
 * was on disk. Failures and mails of the back end land in two lists: the tests take confirmation
 * codes from the mails, and Dispose fails a test during which the back end reported a failure.
 * Call signs its data as the functions expect, and Refused turns a failed task into its AuthError.
 */
namespace Platform.Tests;

/// <summary>The client against the back end that comes with the app.</summary>
public sealed class BackendTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("pelmora-").FullName;
    readonly List<Exception> failures = [];
    readonly List<Mail> mails = [];
    Headless app;
    Backend backend;

    public BackendTests()
    {
        backend = StartBackend();
        app = StartApp();
    }

    public void Dispose()
    {
        app.Dispose();
        StopBackend();
        Directory.Delete(folder, recursive: true);
        // This comes last so that the app, the server and the folder are gone even when it fails.
        Assert.Empty(failures);
    }

    Backend StartBackend() => Backend.StartAsync(new(Path.Combine(folder, "server")) { Clock = new AppClock(), Failed = failures.Add, Mailed = mails.Add }).Result;

    /// <summary>
    /// Task.Run starts the disposal on a pool thread, so its continuations don't need the thread
    /// that is blocked in Wait.
    /// </summary>
    void StopBackend() => Task.Run(async () => await backend.DisposeAsync()).Wait();

    Headless StartApp()
    {
        var started = new Headless(storage: folder);
        HostedApp.Connect(backend.Address, backend.SignatureSecret);
        return started;
    }

    void Restart()
    {
        // The app ends before its server does, and the new server has to be up before StartApp
        // reads its address and secret.
        app.Dispose();
        StopBackend();
        backend = StartBackend();
        app = StartApp();
    }

    Dictionary<string, object?> Call(string name, string code = "")
    {
        // The fresh Guid makes the data of each call differ, even when name and code are the same.
        Dictionary<string, object?> data = new() { ["tovradeviceguid"] = "device", ["currenttimeutc"] = $"{Guid.NewGuid()}", ["code"] = code };
        // The signature is computed before it is put into the data, so it doesn't cover itself. It
        // also depends on the uid, which is empty while nobody is signed in.
        data[Signature.Key] = Signature.Of(data, HostedAuth.CurrentUser?.Uid ?? "", HostedApp.SignatureSecret);
        return (Dictionary<string, object?>)app.End(HostedFunctions.CallAsync(name, data))!;
    }

    AuthError Refused(Task task) => (AuthError)app.Failure<CloudException>(task).Code;

    [Fact]
    public void A_guest_stays_signed_in_through_restarts_until_the_account_is_lost()
    {
        var guest = Call("tovrasdk-signInToLimitedAccount");
        app.End(HostedAuth.SignInWithCustomTokenAsync((string)guest["token"]!));
        Assert.Equal(guest["luid"], HostedAuth.CurrentUser!.Uid);
        Assert.IsType<long>(Call("tovrasdk-userRewardConfig")["tovraPoints"]);

        Restart();
        // Call signs with the uid of the current user, so this also needs the sign-in that was
        // brought back from disk.
        Assert.IsType<long>(Call("tovrasdk-userRewardConfig")["tovraPoints"]);

        app.Dispose();
        StopBackend();
        // Only the server's data goes. The app still has its kept sign-in and starts with a user
        // the new back end has never heard of.
        Directory.Delete(Path.Combine(folder, "server"), recursive: true);
        backend = StartBackend();
        app = StartApp();
        Assert.Equal(AuthError.TokenExpired, Refused(HostedAuth.CurrentUser!.ReloadAsync()));
        Assert.Null(HostedAuth.CurrentUser);
    }

    [Fact]
    public void An_account_lives_from_its_creation_to_its_end()
    {
        const string Email = "ann@example.com", Second = "Bett3r than before";
        var ann = app.End(HostedAuth.CreateUserAsync(Email, "first"));
        Assert.Equal(AuthError.EmailInUse, Refused(HostedAuth.CreateUserAsync(Email, "x")));
        Assert.Equal(AuthError.WrongPassword, Refused(HostedAuth.SignInWithPasswordAsync(Email, "x")));
        Assert.Equal(["password"], app.End(HostedAuth.ProvidersOfAsync(Email)));
        Assert.Equal(["password"], ann.Providers.Select(provider => provider.ProviderId));
        Assert.Equal(3, app.End(ann.TokenAsync()).Split('.').Length);

        var elsewhere = app.End(HostedAuth.SignInWithPasswordAsync(Email, "first"));
        // The new password ends sign-ins made with the old one, so the next reload is refused and
        // signs the app out.
        Elsewhere.SetPassword(backend.Address, mails, Email, Second);
        Assert.Equal(AuthError.TokenExpired, Refused(elsewhere.ReloadAsync()));
        Assert.Null(HostedAuth.CurrentUser);

        ann = app.End(HostedAuth.SignInWithCredentialAsync(HostedCredential.Password(Email, Second)));
        app.End(ann.ReauthenticateAsync(HostedCredential.Password(Email, Second)));
        Call("deleteAccount");
        // Deleting takes two calls: the first has a code mailed, the second sends it back. The
        // code is in the newest mail, which must be there by the time the first call returns.
        Call("handleDeleteVerification", mails[^1].Code!);
        Assert.Equal(AuthError.NoSuchUser, Refused(ann.ReloadAsync()));
        Assert.Null(HostedAuth.CurrentUser);
        Assert.Equal(AuthError.NoSuchUser, Refused(HostedAuth.SignInWithPasswordAsync(Email, Second)));
    }

    [Fact]
    public void Settings_and_reports_have_their_place()
    {
        app.End(HostedSettings.FetchAsync(TimeSpan.Zero));
        Assert.True(app.End(HostedSettings.ActivateAsync()));
        Assert.NotEmpty(HostedSettings.Keys);
        app.End(PushMessages.TokenAsync());
        Analytics.Enabled = true;
        Analytics.Log("opened");
        var file = Path.Combine(folder, "server", "events.jsonl");
        // The event reaches the file some time after Log returns, so frames of 0.05 seconds are
        // run until the text is there.
        app.Until(() =>
        {
            app.Frame(0.05);
            return File.Exists(file) && File.ReadAllText(file).Contains("opened");
        });
        Assert.Equal("ok", app.End(Web.Get(HostedApp.HealthAddress!.AbsoluteUri)).Text);
        Assert.Equal(FunctionError.NotFound, app.Failure<FunctionException>(HostedFunctions.CallAsync("nothing", new Dictionary<string, object?>())).Code);
    }
}
