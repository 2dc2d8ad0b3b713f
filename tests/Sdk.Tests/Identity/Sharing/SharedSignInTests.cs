using static TovraSDK.Constants.GameUnique.APP_BUNDLE_ID;

namespace Sdk.Tests;

/// <summary>Two apps of the family on one device, played in turn.</summary>
public sealed class SharedSignInTests : IDisposable
{
    readonly CloudRun run = new CloudRun().Ready();

    public void Dispose() => run.Dispose();

    static string Uid => HostedAuth.CurrentUser!.Uid;

    string SignUp(string email)
    {
        run.App.End(Auth.User.CreateUserWithEmailAndPasswordAsync(email, "secret"));
        run.App.Step(5);
        return Uid;
    }

    static void Hide(string bundleId) => Directory.Move(Path.Combine(Family.Folder, bundleId), Path.Combine(Family.Folder, "hidden"));

    static void Show(string bundleId) => Directory.Move(Path.Combine(Family.Folder, "hidden"), Path.Combine(Family.Folder, bundleId));

    [Fact]
    public void AGuestBecomesTheUserOfASisterAppAtTheStart()
    {
        var (guest, device) = (Uid, UserTrackingManager.TovraDeviceGuid);
        run.SwitchTo(TAVILO).Ready();
        Assert.Equal((guest, device), (Uid, UserTrackingManager.TovraDeviceGuid));
        var ann = SignUp("ann@example.com");
        run.SwitchTo(PELMORA).Ready();
        Assert.Equal((ann, false), (Uid, Auth.User.IsLimitedAccount));
    }

    [Fact]
    public void ACrashReportTellsWhichStepWasUnderWay()
    {
        run.SwitchTo(TAVILO).Ready();
        SignUp("ann@example.com");
        run.SwitchTo(PELMORA).Ready();
        string[] steps = ["retrieve_accounts", "service_connection", "request_token", "sign_in", "sign_out_remote_accounts", "sign_out_other_accounts"];
        var told = from line in run.App.Lines
                   where line.Text.Contains("SharedSignInState")
                   from step in steps
                   where line.Text.Contains($"'{step}'") || line.Text.EndsWith($" {step}")
                   select step;
        Assert.Equal(steps, told.Distinct());
        Assert.Contains("SharedSignInState = \n", CrashReportCustomKeys.GetCurrentlySetKeys());
    }

    [Fact]
    public void AGuestBecomesTheUserOfASisterAppWhenThePlayerComesBack()
    {
        run.SwitchTo(TAVILO).Ready();
        var ann = SignUp("ann@example.com");
        Hide(TAVILO);
        run.SwitchTo(PELMORA).Ready();
        Assert.True(Auth.User.IsLimitedAccount);
        Show(TAVILO);
        run.App.FocusWindow(false);
        Assert.True(SharedSignIn.WillAttemptSharedSignInOnFocus);
        run.App.FocusWindow(true);
        run.App.Until(() => !Auth.User.IsLimitedAccount && !SharedSignIn.IsSharedSignInAttemptInProgress);
        Assert.Equal(ann, Uid);
    }

    [Fact]
    public void AnotherUserSignsTheSisterAppsOut()
    {
        SignUp("ann@example.com");
        Hide(PELMORA);
        run.SwitchTo(TAVILO).Ready();
        var bob = SignUp("bob@example.com");
        Show(PELMORA);
        Assert.True(run.App.End(SharedSignIn.SignOutOtherAccounts(bob)));
        run.SwitchTo(PELMORA).Ready();
        Assert.Equal(bob, Uid);
    }

    [Fact]
    public void AnAppThatRunsHasItsGuestAgainWhenASisterAppHasSignedItOut()
    {
        var guest = Uid;
        SignUp("ann@example.com");
        run.App.FocusWindow(true);
        Assert.False(Auth.User.IsLimitedAccount);
        File.Delete(Path.Combine(Family.Folder, PELMORA, "sign-in.json"));
        run.App.FocusWindow(true);
        Assert.True(Auth.User.IsLimitedAccount);
        run.App.Until(() => HostedAuth.CurrentUser is not null);
        Assert.Equal(guest, Uid);
    }

    [Theory]
    [InlineData("PROD", "2026-07-01T10:00:00.0000000Z", "bob", 1)]
    [InlineData("UNKNOWN", "2026-07-01T10:00:00", "bob", 1)]
    [InlineData("STAGE", "2026-07-01T10:00:00.0000000Z", "bob", 0)]
    [InlineData("PROD", "soon", "bob", 0)]
    [InlineData("PROD", "", "bob", 0)]
    [InlineData("PROD", "2026-07-01T10:00:00.0000000Z", "bob_L", 0)]
    [InlineData("PROD", "2026-07-01T10:00:00.0000000Z", "bob\nann", 0)]
    public void OnlyAccountsThatCanBeSharedCount(string environment, string time, string uid, int count)
    {
        var sister = new FamilyStore(new([PELMORA, TAVILO], TAVILO), environment);
        sister.Write("sharedSignInUid", uid);
        sister.Write("sharedSignInTs", time);
        Assert.Equal(count, SharedSignIn.RetrieveRemoteSignedInAccountsMostRecent().Count);
        Assert.False(run.App.End(SharedSignIn.AttemptSharedSignInTask(new()))); // Nobody is really signed in to the sister app.
        Assert.False(SharedSignIn.IsSharedSignInAttemptInProgress);
    }
}
