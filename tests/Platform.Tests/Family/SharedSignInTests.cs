/*
 * Runs one headless app at a time against a real back end and checks how family apps on one
 * machine hand over and end each other's sign-in. Both apps keep their data under the same folder,
 * and the bundle id decides which app is running. SwitchTo ends the running app and starts the
 * other, so the first leaves only what it kept on disk. To then binds a connection through which
 * the running app reaches another one's sign-in.
 */
namespace Platform.Tests;

/// <summary>Two apps of the family on one machine, played in turn, and their back end.</summary>
public sealed class SharedSignInTests : IDisposable
{
    const string Own = "com.tovra.pelmora", Sister = "com.tovra.tavilo", Stranger = "com.example.stranger";

    readonly string folder = Directory.CreateTempSubdirectory("pelmora-").FullName;
    readonly Backend backend;
    Headless app;

    public SharedSignInTests()
    {
        backend = Backend.StartAsync(new(Path.Combine(folder, "server"))).Result;
        app = Start(Own);
    }

    public void Dispose()
    {
        app.Dispose();
        Task.Run(async () => await backend.DisposeAsync()).Wait();
        Directory.Delete(folder, recursive: true);
    }

    Headless Start(string bundleId)
    {
        // The bundle id has to be set before Connect, which brings back the sign-in kept under
        // that id.
        var started = new Headless(storage: folder);
        Device.BundleId = bundleId;
        HostedApp.Connect(backend.Address, backend.SignatureSecret);
        return started;
    }

    void SwitchTo(string bundleId)
    {
        app.Dispose();
        app = Start(bundleId);
    }

    static TovraShareServiceConnection To(string bundleId) => TovraShareServiceConnection.Bind(new([Own, Sister], Device.BundleId), bundleId);

    [Fact]
    public void An_app_takes_over_the_user_of_a_sister_that_does_not_run()
    {
        var ann = app.End(HostedAuth.CreateUserAsync("ann@example.com", "secret")).Uid;
        SwitchTo(Sister);
        Assert.Null(HostedAuth.CurrentUser);
        var token = app.End(To(Own).RequestCustomTokenAsync())!;
        Assert.Equal(ann, token.Uid);
        Assert.DoesNotContain(token.CustomAuthToken, $"{token}");
        Assert.Equal(ann, app.End(HostedAuth.SignInWithCustomTokenAsync(token.CustomAuthToken)).Uid);

        // The answer is the uid of whoever was signed out, so a second request finds nobody and
        // brings null.
        Assert.Equal(ann, app.End(To(Own).SignOutAsync()));
        Assert.Null(app.End(To(Own).SignOutAsync()));
        Assert.Null(app.End(To(Own).RequestCustomTokenAsync()));
        SwitchTo(Own);
        Assert.Null(HostedAuth.CurrentUser);
        Assert.Equal(ann, app.End(To(Sister).RequestCustomTokenAsync())?.Uid);
    }

    [Fact]
    public void An_app_that_runs_signs_out_when_the_player_comes_back()
    {
        var ann = app.End(HostedAuth.CreateUserAsync("ann@example.com", "secret"));
        // Without a request this changes nothing.
        HostedAuth.SignOutIfAsked();
        Assert.Same(ann, HostedAuth.CurrentUser);

        // The app asks itself here, as a sister would. The request has to outlast the reload and
        // takes effect in SignOutIfAsked.
        Assert.Equal(ann.Uid, app.End(To(Own).SignOutAsync()));
        app.End(ann.ReloadAsync());
        HostedAuth.SignOutIfAsked();
        Assert.Null(HostedAuth.CurrentUser);
        var bob = app.End(HostedAuth.CreateUserAsync("bob@example.com", "secret"));
        // The request was used up with Ann, so Bob, who came later, stays.
        HostedAuth.SignOutIfAsked();
        Assert.Same(bob, HostedAuth.CurrentUser);
    }

    [Fact]
    public void Only_the_apps_of_the_family_on_this_machine_are_asked()
    {
        app.End(HostedAuth.CreateUserAsync("ann@example.com", "secret"));
        // The stranger gets a folder with a real sign-in in it, so it can't be refused merely for
        // having none.
        Directory.Move(Path.Combine(Family.Folder, Own), Path.Combine(Family.Folder, Stranger));
        Assert.All([Own, Sister, Stranger, $"../family/{Stranger}", ""], id => Assert.Throws<InvalidOperationException>(() => To(id)));
        Device.BundleId = Stranger;
        Assert.Throws<ArgumentException>(() => To(Own));
    }
}
