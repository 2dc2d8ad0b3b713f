using System.Text.Json;
using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Features.Tests;

public sealed class UserDataTests : IDisposable
{
    const string Level = "tovrasdk-levelComplete", Rewards = "tovrasdk-userRewardConfig", Reload = "accounts/refresh";

    readonly FakeBackEnd between = new();
    readonly Reply reply = new() { ["adUnitIdList"] = new Reply { ["rewarded"] = "NA" }, ["tovraPoints"] = 10L, ["multiplier"] = 1.0, ["pointsAwarded"] = 10L, ["earnedLoyaltyPoints"] = true };
    readonly ManualResetEventSlim answers = new(true);
    readonly List<string> told = [];
    readonly CloudRun run;

    public UserDataTests()
    {
        run = new CloudRun(other: between, instead: name =>
        {
            if (name is not (Level or Rewards)) return null;
            Reply answer = new(reply);
            answers.Wait(TimeSpan.FromSeconds(20));
            return answer;
        }).Ready();
        UserDataManager.OnLevelFetchReward += result => told.Add($"level {result?.PointsAwarded}");
        UserDataManager.OnLevelComplete += result => told.Add($"earned {result?.PointsAwarded}");
        UserDataManager.UserRewardConfigUpdated += rewards => told.Add($"balance {rewards?.TovraPoints}");
    }

    static UserDataManager Data => UserDataManager.Instance;

    Headless App => run.App;

    public void Dispose()
    {
        answers.Set();
        run.Dispose();
        between.Dispose();
    }

    [Fact]
    public void ALevelIsAnnouncedThenItsResultThenTheBalance()
    {
        Preferences.SetText("hasShownEarnedPeriodMax", "True");
        between.Answers[$"functions/{Level}"] = (200, FakeBackEnd.Lost);
        App.End(Data.ReportLevelCompleted());
        Assert.Equal(["level ", "earned 10", "balance 10"], told);
        Assert.Equal((10, "False", ""), (Data.GetLastLevelCompletedResult()!.PointsAwarded, Preferences.GetText("hasEarnedPeriodMax"), Preferences.GetText("hasShownEarnedPeriodMax")));
    }

    [Fact]
    public void ALevelThatCanNotBeReportedEarnsNothingAndTheNextOneDoes()
    {
        between.Answers[$"functions/{Level}"] = (200, "rubbish");
        App.End(Data.ReportLevelCompleted(), frame: 0.1);
        Assert.Equal((false, "level "), (Data.IsFetchingLevelComplete(), told.Single()));
        between.Answers.Clear();
        App.End(Data.ReportLevelCompleted());
        Assert.Equal(["level ", "level ", "earned 10", "balance 10"], told);
    }

    [Fact]
    public void ALevelOfSomebodyWhoseSignInIsVoidCountsForTheGuest()
    {
        between.Answers["accounts/password"] = FakeBackEnd.Account("ann");
        App.End(HostedAuth.SignInWithPasswordAsync("ann@example.com", "secret"));
        between.Answers[$"functions/{Level}"] = (401, """{"error": {"status": "UNAUTHENTICATED", "message": "Who?"}}""");
        between.Answers[Reload] = FakeBackEnd.Refusal(AuthError.TokenExpired);
        var level = Data.ReportLevelCompleted();
        App.Until(() => HostedAuth.CurrentUser is null);
        between.Answers.Clear();
        App.End(level);
        Assert.True(Auth.User.IsLimitedAccount);
        Assert.Contains("earned 10", told);
    }

    [Theory]
    [InlineData(Level)]
    [InlineData(Rewards)]
    public void WhoAsksMeanwhileSharesTheAnswer(string function)
    {
        answers.Reset();
        var first = Begin(() => function == Level ? Data.ReportLevelCompleted() : Data.UpdateUserRewardConfig(), function);
        var (shared, forced) = (Data.GetUserRewardConfig(), Begin(() => Data.UpdateUserRewardConfig(forceUpdate: true), Rewards));
        answers.Set();
        Assert.Equal(10, App.End(shared)!.TovraPoints);
        App.End(first);
        App.End(forced);
        Assert.Equal(2, Asked(Level) + Asked(Rewards));
        Assert.Equal(2, told.Count(line => line == "balance 10"));
    }

    [Fact]
    public void AnOldAnswerDoesNotTakeBackWhatALevelHasEarned()
    {
        answers.Reset();
        var old = Begin(() => Data.UpdateUserRewardConfig(), Rewards);
        between.Answers[$"functions/{Level}"] = (200, JsonSerializer.Serialize(new(new Reply(reply) { ["tovraPoints"] = 60L }), WireJson.Default.FunctionReply));
        App.End(Data.ReportLevelCompleted());
        answers.Set();
        App.End(old);
        Assert.Equal(60, Data.UserRewardConfig!.TovraPoints);
        App.End(Data.UpdateUserRewardConfig());
        Assert.Equal(10, Data.UserRewardConfig.TovraPoints);
    }

    [Fact]
    public void LevelsAreReportedOneAfterTheOther()
    {
        answers.Reset();
        Task first = Begin(() => Data.ReportLevelCompleted(), Level), second = Data.ReportLevelCompleted();
        for (var i = 0; i < 5; i++) App.Frame(0);
        Assert.Equal(1, Asked(Level));
        answers.Set();
        App.End(first);
        App.End(second);
        Assert.Equal(2, Asked(Level));
    }

    [Fact]
    public void AReportThatTakesLongHoldsUpNobody()
    {
        between.Answers[$"functions/{Level}"] = (200, FakeBackEnd.Silence);
        var report = Begin(() => Data.ReportLevelCompleted(), Level);
        Assert.Equal(10, App.End(Data.GetUserRewardConfig(), frame: 0.1)!.TovraPoints);
        Assert.False(report.IsCompleted);
    }

    [Fact]
    public void ALevelIsPaidHoweverLongNobodyCanSignIn()
    {
        App.End(Auth.SignInSemaphore.WaitAsync());
        var levels = Task.WhenAll(Data.ReportLevelCompleted(), Data.ReportLevelCompleted());
        for (var i = 0; i < 200; i++) App.Frame(0.1);
        Auth.SignInSemaphore.Release();
        App.End(levels);
        Assert.Equal(2, told.Count(line => line == "earned 10"));
    }

    [Fact]
    public void NobodyWaitsLongForTheRewardsOfAPlayerWhoCanNotSignIn()
    {
        App.End(Auth.SignInSemaphore.WaitAsync());
        var start = Time.SinceStart;
        Assert.Null(App.End(Data.GetUserRewardConfig(), frame: 0.1));
        Assert.InRange(Time.SinceStart - start, 9.9, 11);
    }

    [Fact]
    public void WhatSomebodyElseEarnedIsNeitherKeptNorShown()
    {
        answers.Reset();
        Task[] running = [Begin(() => Data.UpdateUserRewardConfig(), Rewards), Begin(() => Data.ReportLevelCompleted(), Level)];
        var shared = Data.GetUserRewardConfig();
        between.Answers["accounts/password"] = between.Answers[Reload] = FakeBackEnd.Account("bob");
        App.End(HostedAuth.SignInWithPasswordAsync("bob@example.com", "secret"));
        App.End(Auth.User.UpdateCurrentUserAsync(Auth.IdentityChangedEmitCondition.IfChanged));
        reply["tovraPoints"] = 7L;
        var bobs = Begin(() => Data.GetUserRewardConfig(), Rewards);
        answers.Set();
        foreach (var task in running) App.End(task);
        foreach (var asked in new[] { shared, bobs }) Assert.Equal(7, App.End(asked)?.TovraPoints);
        Assert.Equal((7, null), (Data.UserRewardConfig!.TovraPoints, Data.GetLastLevelCompletedResult()));
        Assert.DoesNotContain(told, line => line is "earned 10" or "balance 10");
    }

    [Fact]
    public void WhoeverAsksCanRepairAFailure()
    {
        App.End(Data.UpdateUserRewardConfig());
        var found = Data.UserRewardConfig;
        between.Answers[$"functions/{Rewards}"] = (400, "");
        (Action<TaskCompletionSource<UserRewardConfig?>> Repair, UserRewardConfig? Held)[] cases =
            [(source => source.SetResult(null), null), (source => source.SetException(new IOException()), null), (source => source.SetResult(found), found)];
        foreach (var (repair, held) in cases)
        {
            told.Clear();
            Data.ClearUser();
            Assert.Same(held, App.End(Data.GetUserRewardConfig(exceptionHandler: (source, _) => repair(source))));
            Assert.Equal([$"balance {held?.TovraPoints}"], told);
        }
    }

    [Fact]
    public void TheAccountIsReloadedOnceForEachPlayerAndVisitOfTheDashboard()
    {
        App.End(Data.UpdateUserRewardConfig());
        var reloads = Asked(Reload);
        App.End(Data.UpdateUserRewardConfig());
        Assert.Equal(reloads, Asked(Reload));

        Scenes.Add(new("dashboard", () => []));
        App.Load("dashboard");
        between.Answers[Reload] = (500, "");
        App.End(Data.UpdateUserRewardConfig());
        Assert.Equal(reloads + 1, Asked(Reload));
        between.Answers.Clear();
        for (var i = 0; i < 2; i++) App.End(Data.UpdateUserRewardConfig());
        Assert.Equal(reloads + 2, Asked(Reload));
    }

    [Fact]
    public void FreshRewardsAreUsedForAWhile()
    {
        App.End(Data.UpdateUserRewardConfig());
        foreach (var (seconds, allowed, asked) in new[] { (3, 5, 1), (3, 5, 2), (1, 0, 3) })
        {
            App.Frame(seconds);
            App.End(Data.GetUserRewardConfigCached(allowed));
            Assert.Equal(asked, Asked(Rewards));
        }
    }

    [Fact]
    public void WhoComesBackToTheAppSeesFreshRewards()
    {
        UserDataManager.EnsureCreated();
        Scenes.Add(new("game", () => []));
        App.Load("game");
        answers.Reset();
        TurnAway(); // The first return belongs to the start of the app.
        App.Run(0.2);
        Assert.Equal(0, Asked(Rewards));
        Headless.AwaitsThreads = false;
        TurnAway();
        App.Until(() => Asked(Rewards) == 1, frame: 0.02);
        TurnAway();
        answers.Set();
        App.Until(() => told.Count == 1);
        Assert.Equal(1, Asked(Rewards));

        void TurnAway()
        {
            App.FocusWindow(false);
            App.FocusWindow(true);
        }
    }

    int Asked(string function) => between.Requests.Count(request => request.Path.EndsWith(function));

    // Asks, and waits until the back end has the question, so that the answer is that of this moment.
    T Begin<T>(Func<T> ask, string function) where T : Task
    {
        var before = Asked(function);
        var task = ask();
        App.Until(() => Asked(function) > before);
        return task;
    }
}
