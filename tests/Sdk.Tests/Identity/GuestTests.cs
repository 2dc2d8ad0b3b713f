using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Sdk.Tests;

public class GuestTests
{
    const string SignIn = "tovrasdk-signInToLimitedAccount", Family = "family/com.tovra.pelmora/",
        KeptSignIn = Family + "sign-in.json", KeptLuid = Family + "appAccountLUID";

    static string Uid => HostedAuth.CurrentUser?.Uid ?? "nobody";

    [Fact]
    public void AFreshInstallHasAGuestWhoStays()
    {
        using var run = new CloudRun(agreed: false);
        run.App.Until(Auth.IsReady);
        var guest = run.App.End(Auth.User.GetUidAsync());
        Assert.Equal((guest, guest, true, true), (Uid, UserTrackingManager.Luid, Auth.User.IsLimitedAccount, Auth.HasLimitedAccountSuffix(guest)));

        run.Restart();
        run.App.Until(Auth.IsReady);
        Assert.Equal(guest, Uid);

        run.Restart("preferences.json", KeptSignIn);
        run.App.Until(Auth.IsReady);
        Assert.Equal(guest, Uid);
    }

    [Fact]
    public void WhatOpensTheGuestsAccountStaysOutOfTheLog()
    {
        using var run = new CloudRun().Ready();
        string[] secrets = [UserTrackingManager.TovraDeviceGuid, UserTrackingManager.Luid];
        run.App.End(Auth.User.CreateUserWithEmailAndPasswordAsync("ann@example.com", "secret"));
        run.App.End(Auth.User.SwitchToLimitedAccountAsync());
        run.App.End(Auth.User.GetUidAsync());
        Assert.DoesNotContain(run.App.Lines, line => secrets.Any(line.Text.Contains));
    }

    [Theory]
    [InlineData("INVALID_LUID_FORMAT")]
    [InlineData("FAILED")]
    public void AGuestWhomTheBackEndRefusesIsForgotten(string code)
    {
        Reply? answer = null;
        using var run = new CloudRun(instead: name => name == SignIn ? answer : null).Ready();
        var guest = Uid;
        answer = new() { ["responseCode"] = code };
        run.App.End(Auth.User.SignOutAsync());
        var uid = Auth.User.GetUidAsync();
        run.App.Until(() => UserTrackingManager.Luid == "");
        answer = null;
        Assert.Equal(guest, run.App.End(uid, frame: 0.1));
        Assert.Equal(guest, UserTrackingManager.Luid);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WithoutABackEndTheFirstStartTellsSoAndThePlayerTriesAgainOrLeaves(bool goesOn)
    {
        using var between = new FakeBackEnd();
        between.Answers[$"functions/{SignIn}"] = (503, "");
        using var run = new CloudRun(other: between);
        run.App.Until(() => run.App.Said(LogLevel.Error).Any(line => line.Contains("exhausted")), frame: 0.1);
        Assert.Equal(10, between.Requests.Count(request => request.Path == $"functions/{SignIn}"));
        Assert.InRange(Time.SinceStart, 22.5, 40);
        Assert.Equal(("Connection Error", false), (BareWindows.AlertTitle, Auth.IsReady()));
        between.Answers.Clear();
        BareWindows.PressAlert(positive: goesOn);
        if (goesOn) run.Ready();
        else Assert.Contains("Exiting game", run.App.Said(LogLevel.Info));
    }

    [Fact]
    public void WhenNoAnswerComesThePlayerIsAskedSoonAndAnAnswerClosesTheQuestion()
    {
        using var between = new FakeBackEnd();
        between.Answers[$"functions/{SignIn}"] = (200, FakeBackEnd.Silence);
        using var run = new CloudRun(other: between);
        run.App.Until(() => between.Requests.Any(request => request.Path == $"functions/{SignIn}"));
        var start = Time.SinceStart;
        run.App.Until(() => BareWindows.AlertTitle == "Connection Error", frame: 0.1);
        Assert.InRange(Time.SinceStart - start, 14.9, 17);
        BareWindows.PressAlert();
        Assert.Null(BareWindows.AlertTitle);
        run.App.Until(() => BareWindows.AlertTitle == "Connection Error", frame: 0.1);
        between.Answers.Clear();
        run.App.Until(Auth.IsReady, frame: 0.1);
        Assert.Null(BareWindows.AlertTitle);
    }

    [Fact]
    public void WhileTheGuestCanNotSignInCallsFailInTheirOwnTime()
    {
        using var between = new FakeBackEnd();
        using var run = new CloudRun(other: between).Ready();
        between.Answers[$"functions/{SignIn}"] = (500, "");
        run.App.End(Auth.User.SignOutAsync());
        foreach (var (options, longest) in new[] { (CloudFunctions.DefaultOptions, 10), (CloudFunctions.DefaultOptions with { IsPatient = true }, 60) })
        {
            var start = Time.SinceStart;
            var call = CloudFunctions.CallHttpsFunctionAsync("tovrasdk-userRewardConfig", options: options);
            Assert.Equal(FunctionError.Unauthenticated, run.App.Failure<FunctionException>(call, frame: 0.1).Code);
            Assert.InRange(Time.SinceStart - start, longest - 0.1, longest + 1);
        }
    }

    [Fact]
    public void WhoSignsInDoesNotWaitForAGuestWhoCanNot()
    {
        using var between = new FakeBackEnd();
        using var run = new CloudRun(other: between).Ready();
        between.Answers[$"functions/{SignIn}"] = (500, "");
        run.App.End(Auth.User.SignOutAsync());
        Task<string>[] waiting = [Auth.User.GetUidAsync(), Auth.User.GetUidAsync()];
        run.App.Until(() => BareWindows.AlertTitle == "Connection Error", frame: 0.1);
        run.App.End(Auth.User.CreateUserWithEmailAndPasswordAsync("ann@example.com", "secret"), frame: 0.1);
        Assert.Null(BareWindows.AlertTitle);
        foreach (var uid in waiting) Assert.Equal(Uid, run.App.End(uid, frame: 0.1));
    }

    [Fact]
    public void AGuestWhoseTokenCanNotBeReadPlaysAllTheSame()
    {
        using var between = new FakeBackEnd();
        between.Answers["accounts/custom"] = FakeBackEnd.Account("ann_L", idToken: "rubbish");
        using var run = new CloudRun(other: between);
        run.App.Until(Auth.IsReady, frame: 0.1);
        Assert.Equal(("ann_L", "ann_L"), (Uid, UserTrackingManager.Luid));
    }

    [Fact]
    public void WithoutABackEndWhoWasSignedInStays()
    {
        using var between = new FakeBackEnd();
        using var run = new CloudRun(other: between).Ready();
        var guest = Uid;
        between.Answers["accounts/refresh"] = (503, "");
        run.Restart();
        run.App.Until(Auth.IsReady, frame: 0.1);
        Assert.Equal(guest, Uid);
        Assert.Contains("Auth: failed to reload user on initialization", string.Join('\n', run.App.Said(LogLevel.Error)));
    }

    [Theory]
    [InlineData($"functions/{SignIn}", false)]
    [InlineData("accounts/refresh", true)]
    public void ClosingTheAppWhileItSignsInIsNoFailure(string call, bool wasSignedIn)
    {
        using var between = new FakeBackEnd();
        using var run = new CloudRun(other: between);
        if (wasSignedIn) run.Ready();
        between.Answers[call] = (200, FakeBackEnd.Silence);
        if (wasSignedIn) run.Restart();
        run.App.Until(() => between.Requests.Any(request => request.Path == call));
        var closed = run.App;
        run.Restart();
        Assert.Empty(closed.Said(LogLevel.Error));
    }

    [Fact]
    public void AnAccountThatIsGoneMakesRoomForTheGuest()
    {
        using var run = new CloudRun().Ready();
        var guest = Uid;
        run.App.End(Auth.User.CreateUserWithEmailAndPasswordAsync("ann@example.com", "secret"));
        run.Restart();
        run.App.Until(Auth.IsReady);
        Assert.Equal("ann@example.com", Auth.User.Email);

        run.DeleteAccount();
        run.Restart();
        run.App.Until(Auth.IsReady, frame: 0.1);
        Assert.Equal(guest, Uid);
    }

    [Fact]
    public void AfterADeletedGuestThereIsAnotherOne()
    {
        using var run = new CloudRun().Ready();
        run.App.End(Auth.User.CreateUserWithEmailAndPasswordAsync("ann@example.com", "secret"));
        run.App.End(Auth.User.SwitchToLimitedAccountAsync());
        var guest = run.App.End(Auth.User.GetUidAsync());
        run.DeleteAccount();
        run.Restart();
        run.App.Until(Auth.IsReady, frame: 0.1);
        Assert.Equal(0, run.Call("tovrasdk-userRewardConfig").Int("tovraPoints"));
        Assert.NotEqual(guest, Uid);
        Assert.Equal(Uid, run.App.End(Auth.User.GetUidAsync()));
    }

    [Fact]
    public void AGuestPlaysAlsoWhenNothingCanBeStored()
    {
        using var run = new CloudRun().Ready();
        var guest = Uid;
        run.Restart(() =>
        {
            File.Delete(run.Kept(KeptSignIn));
            File.Delete(run.Kept(KeptLuid));
            Directory.CreateDirectory(run.Kept(KeptLuid)); // No file can take its place.
        });
        run.App.Until(Auth.IsReady);
        Assert.Equal((guest, guest), (Uid, UserTrackingManager.Luid));
    }

    [Fact]
    public void WhenTheGuestWasDeletedNobodySignsInAnyMore()
    {
        using var run = new CloudRun().Ready();
        Auth.DisableAuthFireAndForget();
        var signIn = Auth.User.CreateUserWithEmailAndPasswordAsync("ann@example.com", "secret");
        var uid = Auth.User.GetUidAsync();
        run.App.Run(seconds: 5);
        Assert.False(signIn.IsCompleted || uid.IsCompleted);
    }
}
