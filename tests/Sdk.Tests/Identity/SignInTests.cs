using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Sdk.Tests;

public sealed class SignInTests : IDisposable
{
    const string Email = "ann@example.com", Link = "tovrasdk-linkLimitedAccount";

    readonly FakeBackEnd between = new();
    readonly Dictionary<string, Reply> answers = [];
    readonly List<string> announced = [];
    readonly CloudRun run;

    public SignInTests()
    {
        run = new CloudRun(instead: answers.GetValueOrDefault, other: between).Ready();
        Auth.IdentityChanged += user => announced.Add(HostedAuth.CurrentUser?.Uid ?? "nobody");
    }

    static string Uid => HostedAuth.CurrentUser?.Uid ?? "nobody";

    int Points => run.Call("tovrasdk-userRewardConfig").Int("tovraPoints");

    public void Dispose()
    {
        run.Dispose();
        between.Dispose();
    }

    void SignUp(string email = Email) => run.App.End(Auth.User.CreateUserWithEmailAndPasswordAsync(email, "secret"), frame: 0.02);

    [Fact]
    public void PointsOfTheGuestMoveOnceAlsoWhenTheReplyIsLost()
    {
        var points = run.Call("tovrasdk-levelComplete").Int("tovraPoints");
        between.Answers[$"functions/{Link}"] = (200, FakeBackEnd.Lost);
        var signUp = Auth.User.CreateUserWithEmailAndPasswordAsync(Email, "secret");
        run.App.Until(() => run.App.Said(LogLevel.Warning).Any(line => line.Contains("link attempt 0 failed")));
        between.Answers.Clear();
        Assert.Same(Auth.User, run.App.End(signUp, frame: 0.02));

        Assert.True(points > 0);
        Assert.Equal((points, Email, false, ""), (Points, Auth.User.Email, Auth.User.IsLimitedAccount, UserTrackingManager.Luid));
        Assert.Equal([Uid], announced);
        Assert.Null(BareWindows.AlertTitle);
    }

    [Theory]
    [InlineData("TOO_MANY_LINKS_RECENTLY", "Unable to transfer points due to too many recent transfers.", true)]
    [InlineData("TOO_MUCH_CROSSOVER", "Unable to transfer points due to parallel activity with another account.", false)]
    [InlineData("FAILED", "We were unable to transfer points to this account.", false)]
    [InlineData("7", "We were unable to transfer points to this account.", true)]
    public void WhenPointsCanNotMoveThePlayerDecides(string code, string reason, bool goesOn)
    {
        var (guest, points) = (Uid, run.Call("tovrasdk-levelComplete").Int("tovraPoints"));
        answers[Link] = new() { ["responseCode"] = code };
        var signUp = Auth.User.CreateUserWithEmailAndPasswordAsync(Email, "secret");
        run.App.Until(() => BareWindows.AlertTitle == "Error");
        Assert.Equal($"{reason} Do you want to proceed? You will not be able to recover any lost points.", BareWindows.AlertMessage);
        Assert.Empty(announced);
        BareWindows.PressAlert(goesOn);
        run.App.End(signUp);

        Assert.Equal((goesOn, goesOn ? "" : guest), (Auth.User.IsStandardAccount, UserTrackingManager.Luid));
        Assert.Equal(goesOn ? [Uid] : [], announced);
        if (!goesOn) Assert.Equal((guest, points), (Uid, Points));
    }

    [Fact]
    public void AfterAFailureTheUserBeforeIsBack()
    {
        var guest = Uid;
        var failure = run.App.Failure<CloudException>(Auth.User.SignInWithEmailAndPasswordAsync(Email, "secret"));
        Assert.Equal(((int)AuthError.NoSuchUser, guest), (failure.Code, Uid));

        answers["customAuthToken"] = [];
        run.App.Failure<AggregateException>(Auth.User.CreateUserWithEmailAndPasswordAsync(Email, "secret"), frame: 0.1);
        Assert.Equal(guest, Uid);
        Assert.Empty(announced);
        Assert.Equal(1, Auth.SignInSemaphore.CurrentCount);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASignInThatNeverEndsLeavesWhoWasThere(bool isCutShort)
    {
        SignUp();
        var (points, token) = (run.Call("tovrasdk-levelComplete").Int("tovraPoints"), run.Call("customAuthToken").Text("token")!);
        between.Answers["accounts/custom"] = (200, FakeBackEnd.Silence);
        var again = Auth.User.SignInWithCustomTokenAsync(token);
        run.App.Until(() => between.Requests.Any(request => request.Path == "accounts/custom" && request.Body.Contains(token)));
        if (isCutShort) run.Restart(() => between.Answers.Clear()).Ready();
        else run.App.Failure<CloudException>(again, frame: 0.1);
        Assert.Equal((Email, points, null), (Auth.User.Email, Points, BareWindows.AlertTitle));
    }

    [Fact]
    public void SignInsTakeTurnsAndEachIsAnnouncedOnce()
    {
        var guest = Uid;
        SignUp();
        var ann = Uid;
        run.App.End(Task.WhenAll(Auth.User.CreateUserWithEmailAndPasswordAsync("bob@example.com", "secret"), Auth.User.SignInWithEmailAndPasswordAsync(Email, "secret")));
        Assert.Equal((ann, 3, ann, ann), (Uid, announced.Count, announced[0], announced[2]));
        Assert.NotEqual(ann, announced[1]);
        Assert.Equal(1, between.Requests.Count(request => request.Path == $"functions/{Link}"));

        run.App.End(Auth.User.SwitchToLimitedAccountAsync());
        Assert.Equal(("nobody", true, "", 4), (Uid, Auth.User.IsLimitedAccount, Auth.User.Email, announced.Count));
        Assert.Equal(guest, run.App.End(Auth.User.GetUidAsync()));
        Assert.Equal(guest, UserTrackingManager.Luid);
        Assert.Equal(4, announced.Count);

        SignUp("eve@example.com");
        Assert.NotSame(Auth.User, run.App.End(Auth.User.SignOutAsync()));
        Assert.Equal(["nobody"], announced[5..]);
    }

    [Fact]
    public void TheStepsOfASignInAnnounceNothing()
    {
        SignUp();
        var ann = Uid;
        var token = run.App.End(Auth.MintAuthTokenForCurrentUserAsync(default));
        run.App.End(Auth.SignOutCurrentUserWithoutEventAsync(default));
        Assert.Equal("nobody", Uid);
        run.App.End(Auth.SignBackInWithFallbackTokenAsync(token));
        Assert.Equal(ann, Uid);
        var link = run.App.End(Auth.AttemptLinkAsync(default));
        Assert.False(link.Successful); // The guest's points moved with the sign-up.
        Assert.True(run.App.End(Auth.AskUserToConfirmSignInIfNeeded(link, default)));
        Assert.Equal([ann], announced);
    }

    [Fact]
    public void ASignInThatBecomesVoidEndsWithTheGuest()
    {
        var guest = Uid;
        SignUp();
        run.App.End(Auth.User.ReloadAsync());
        Assert.True(CloudUserExtensions.DecodeUserIdFromJwt(run.App.End(Auth.User.GetIdTokenAsync(forceRefresh: true)), out var uid));
        Assert.Equal(Uid, uid);

        between.Answers["accounts/refresh"] = FakeBackEnd.Refusal(AuthError.TokenExpired);
        run.App.Failure<CloudException>(Auth.User.ReloadAsync());
        Assert.Equal([uid!, "nobody"], announced);
        Assert.Equal(guest, run.App.End(Auth.User.GetUidAsync()));
    }

    [Fact]
    public void WaysToSignInComeAndGo()
    {
        var google = HostedCredential.Token("google.com", "forged");
        run.App.Failure<InvalidOperationException>(Auth.User.LinkWithCredentialAsync(google));
        run.App.Failure<InvalidOperationException>(Auth.User.ReauthenticateAsync(google));
        run.App.Failure<InvalidOperationException>(Auth.User.UnlinkProviderAsync("google.com"));
        SignUp();
        Assert.Equal("password", Assert.Single(Auth.User.ProviderData).ProviderId);
        Assert.Equal(["password"], run.App.End(Auth.FetchProvidersForEmailAsync(Email)));
        run.App.End(Auth.User.ReauthenticateAsync(HostedCredential.Password(Email, "secret")));
        run.App.Failure<CloudException>(Auth.User.LinkWithCredentialAsync(google));
        run.App.Failure<CloudException>(Auth.User.UnlinkProviderAsync("password"));

        // The first token was good only once; the refusal brings another.
        between.Answers["accounts/link"] = (400, """{"error": {"code": 10, "message": "No.", "credential": {"providerId": "google.com", "token": "second"}}}""");
        run.App.Failure<CloudException>(Auth.User.LinkWithCredentialAsync(google));
        Assert.Contains("second", between.Requests.Last(request => request.Path == "accounts/link").Body);
    }

    [Fact]
    public void ANewPasswordFromElsewhereEndsTheOldSignInAtOnceAndServesHere()
    {
        SignUp();
        var ann = Uid;
        run.SetPasswordElsewhere(Email, "Better-123");
        run.App.End(Auth.User.SignInWithEmailAndPasswordAsync(Email, "Better-123"));
        Assert.Equal(ann, Uid);
        Assert.Equal([ann], announced);

        run.SetPasswordElsewhere(Email, "Best-1234");
        run.App.Failure<FunctionException>(CloudFunctions.CallHttpsFunctionAsync("tovrasdk-levelComplete"));
        Assert.Equal([ann, "nobody"], announced);
        Assert.True(run.Call("tovrasdk-levelComplete").Int("pointsAwarded") > 0);
        Assert.True(Auth.User.IsLimitedAccount);
        ReadsOnceOfTheSignOut();
    }

    [Fact]
    public void WhoWasSignedOutWhileTheGameWasClosedReadsItAtTheStart()
    {
        SignUp();
        run.SetPasswordElsewhere(Email, "Better-123");
        run.Restart();
        ReadsOnceOfTheSignOut();
        Assert.True(Auth.User.IsLimitedAccount);
    }

    [Fact]
    public void WhatCanNotBeRightFails()
    {
        Task[] vain =
        [
            Auth.User.CreateUserWithEmailAndPasswordAsync("ann", "secret"), Auth.User.SignInWithEmailAndPasswordAsync(Email, ""),
            Auth.User.SignInWithCustomTokenAsync(""), Auth.User.SignInWithCredentialAsync(HostedCredential.Token("google.com", "")),
            Auth.SendPasswordResetEmailAsync("ann"),
        ];
        Assert.All(vain, task => Assert.True(task.IsFaulted));
        Assert.Equal("email", run.App.Failure<ArgumentException>(Auth.FetchProvidersForEmailAsync("")).ParamName);
        Assert.Empty(announced);
    }

    void ReadsOnceOfTheSignOut()
    {
        run.App.Until(() => BareWindows.AlertTitle is not null, frame: 0.1);
        Assert.Equal("You were signed out! Please sign in again.", BareWindows.AlertMessage);
        BareWindows.PressAlert();
        run.App.Frame(60);
        Assert.Null(BareWindows.AlertTitle);
    }
}
