using static TovraSDK.Constants.GameUnique.APP_BUNDLE_ID;
using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Sdk.Tests;

/// <summary>Whatever happens while a guest signs up, nothing that was earned stays behind.</summary>
public sealed class GuestPointsTests : IDisposable
{
    const string Email = "ann@example.com", Level = "tovrasdk-levelComplete", Link = "tovrasdk-linkLimitedAccount", Refused = "TOO_MUCH_CROSSOVER";

    readonly FakeBackEnd between = new();
    readonly ManualResetEventSlim levelMayArrive = new(true);
    readonly CloudRun run;
    string? refusal;

    public GuestPointsTests() => run = new CloudRun(instead: Answer, other: between).Ready();

    static string Uid => HostedAuth.CurrentUser?.Uid ?? "nobody";

    int Points => run.Call("tovrasdk-userRewardConfig").Int("tovraPoints");

    public void Dispose()
    {
        levelMayArrive.Set();
        run.Dispose();
        between.Dispose();
    }

    Reply? Answer(string function)
    {
        if (function == Level) levelMayArrive.Wait();
        return function == Link && refusal is not null ? new() { ["responseCode"] = refusal } : null;
    }

    int Earn() => run.Call(Level).Int("tovraPoints");

    Task SignUp(string email = Email) => Auth.User.CreateUserWithEmailAndPasswordAsync(email, "secret");

    bool HasArrived(string function) => between.Requests.Any(request => request.Path == $"functions/{function}");

    [Theory]
    [InlineData(FakeBackEnd.Silence)]
    [InlineData(FakeBackEnd.Lost)]
    public void ASignUpThatTheEndOfTheAppBreaksOffGoesOnAtTheNextStart(string answer)
    {
        var points = Earn();
        between.Answers[$"functions/{Link}"] = (200, answer);
        SignUp();
        run.App.Until(() => HasArrived(Link));
        run.Restart(() => between.Answers.Clear()).Ready();
        Assert.Equal((Email, points, ""), (Auth.User.Email, Points, UserTrackingManager.Luid));

        run.Restart().Ready();
        Assert.Equal((Email, points), (Auth.User.Email, Points));
        Assert.Equal(2, between.Requests.Count(request => request.Path == $"functions/{Link}"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ClosingTheWindowIsNoAnswerToTheQuestionAboutPoints(bool goesOn)
    {
        var (guest, points) = (Uid, Earn());
        refusal = Refused;
        SignUp();
        run.App.Until(() => BareWindows.AlertTitle == "Error");
        run.Restart();
        run.App.Until(() => BareWindows.AlertTitle == "Error");
        Assert.Contains("parallel activity", BareWindows.AlertMessage);
        BareWindows.PressAlert(goesOn);
        run.Ready();
        if (goesOn) Assert.Equal((Email, 0, ""), (Auth.User.Email, Points, UserTrackingManager.Luid));
        else Assert.Equal((guest, points, guest), (Uid, Points, UserTrackingManager.Luid));

        run.Restart().Ready(); // Asked once.
        Assert.Equal(goesOn, Auth.User.IsStandardAccount);
    }

    [Fact]
    public void WithoutAnAnswerTheNextStartIsNotHeldUpAndTheOneAfterItBringsThePoints()
    {
        var points = Earn();
        between.Answers[$"functions/{Link}"] = (200, FakeBackEnd.Silence);
        SignUp();
        run.App.Until(() => HasArrived(Link));
        run.Restart();
        run.App.Until(Auth.IsReady, frame: 0.1);
        Assert.InRange(Time.SinceStart, 0, 15);
        Assert.Equal((Email, null), (Auth.User.Email, BareWindows.AlertTitle));
        run.Restart(() => between.Answers.Clear()).Ready();
        Assert.Equal(points, Points);
    }

    [Fact]
    public void TheGuestIsWhoPlayedBeforeWhateverASisterAppHasStored()
    {
        var points = Earn();
        run.SwitchTo(TAVILO).Ready();
        run.App.End(SignUp("bob@example.com"));
        run.SwitchTo(PELMORA).Ready();
        run.App.End(Auth.User.SwitchToLimitedAccountAsync());
        run.App.End(Auth.User.GetUidAsync());
        Earn();
        UserTrackingManager.SetLuid("", replicate: true); // As the sister app does, which has an account.
        run.App.End(Auth.User.SignInWithEmailAndPasswordAsync("bob@example.com", "secret"));
        Assert.Equal(2 * points, Points);
    }

    [Theory]
    [InlineData("")]
    [InlineData("rubbish")]
    public void ADamagedDeviceIdCostsNoPoints(string damaged)
    {
        var points = Earn();
        run.Restart(() => File.WriteAllText(run.Kept($"family/{PELMORA}/tovraDeviceGUID"), damaged)).Ready();
        run.App.End(SignUp());
        Assert.Equal((Email, points), (Auth.User.Email, Points));
    }

    [Fact]
    public void ALevelThatIsBeingReportedCountsForTheNewAccount()
    {
        var points = Earn();
        levelMayArrive.Reset();
        var level = CloudFunctions.CallHttpsFunctionAsync(Level);
        run.App.Until(() => between.Requests.Count(request => request.Path == $"functions/{Level}") == 2);
        var signUp = SignUp();
        run.App.Until(() => Auth.User.IsStandardAccount);
        for (var frame = 0; frame < 50; frame++, Thread.Sleep(2)) run.App.Frame(0);
        levelMayArrive.Set();
        run.App.End(Task.WhenAll(level, signUp));
        Assert.Equal(2 * points, Points);
    }
}
