using Pelmora.Scenarios;

namespace Pelmora.Tests.Scenarios;

public sealed class ScenarioTests : IDisposable
{
    const double Frame = 1.0 / 60;
    const string OtherBackEnd = "PELMORA_SERVER";

    readonly string folder = Directory.CreateTempSubdirectory("pelmora-").FullName;

    [Fact]
    public void A_scenario_plays_the_app_and_tells_its_success()
    {
        Assert.StartsWith("Success -- Reached Dashboard", Play(1));
        Assert.StartsWith("Success -- level rollover test completed", Play(4, app =>
        {
            GameConfig.InitData();
            GameConfig.HasLevels = true;
        }));
    }

    [Fact]
    public void Signing_in_needs_an_account_that_the_environment_names()
    {
        Assert.Contains("FAILED (delay) -- Auth error: PELMORA_TEST_EMAIL isn't set.", Play(2));
        Environment.SetEnvironmentVariable("PELMORA_TEST_EMAIL", "somebody@example.com");
        Environment.SetEnvironmentVariable("PELMORA_TEST_PASSWORD", "Secret-123");
        Assert.Contains("FAILED (delay) -- exception: ", Play(2));
        Play(1, app =>
        {
            app.Until(() => CloudManager.IsReady(), Frame);
            app.End(Auth.User.CreateUserWithEmailAndPasswordAsync("somebody@example.com", "Secret-123"), Frame);
            app.End(Auth.User.SwitchToLimitedAccountAsync(), Frame);
        });
        Assert.Contains("Success! -- Able to log in", Play(2));
    }

    [Fact]
    public void Signing_out_needs_the_account_of_an_earlier_run()
    {
        Assert.StartsWith("FAILED (delay) -- reached dashboard, but not signed in", Play(3));
        Play(1, app =>
        {
            app.Until(() => CloudManager.IsReady(), Frame);
            app.End(Auth.User.CreateUserWithEmailAndPasswordAsync("somebody@example.com", "Secret-123"), Frame);
        });
        Assert.StartsWith("SUCCESS -- signed out", Play(3));
    }

    [Theory]
    [InlineData(ThrowsInGame.Number, "exception: System.InvalidOperationException: on purpose")] // Its alert stops the game's time.
    [InlineData(PlayLeadsNowhere.Number, "couldn't reach game")]
    public void A_failure_ends_the_run_and_says_why(int scenario, string reason) => Assert.Contains($"FAILED (delay) -- {reason}", Play(scenario));

    [Fact]
    public void A_lost_connection_ends_the_run() => Assert.Equal("FAILED (delay) -- Network connection was lost", Play(LosesConnection.Number));

    [Fact]
    public void Without_a_back_end_a_run_ends_in_time()
    {
        Environment.SetEnvironmentVariable(OtherBackEnd, "http://127.0.0.1:9");
        Assert.Equal("FAILED (delay) -- Network connection was lost", Play(1, frame: 0.05));
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void A_run_whose_results_are_lost_has_not_gone_well(bool areLost, int exitCode)
    {
        var place = Directory.CreateDirectory(Path.Combine(folder, "results")).FullName;
        using var lab = new DesktopTestLab(1, Path.Combine(place, "file"), folder);
        if (areLost) Directory.Delete(place, recursive: true);
        using var app = new Headless(storage: folder);
        AppScenes.AddAll();
        Scenes.Load(AppScenes.First);
        app.Until(() => app.Lines.Any(line => line.Text.EndsWith("finishing scenario 1")), Frame);
        app.Step();
        Assert.Equal((exitCode, areLost), (lab.ExitCode, app.Lines.Any(line => line.Text.StartsWith("The scenario's results can't be written"))));
    }

    [Fact]
    public void Two_scenarios_with_one_number_end_the_run()
    {
        TestLabManager.Current = new Lab(Twice.Number);
        using var app = new Headless();
        Scenes.Kept.Add(new("Test Loops") { Components = [new TestLoops()] });
        Assert.Null(Scenes.Find<BaseScenario>());
        Assert.Contains(app.Lines, line => line.Text.Contains("several scenarios have the number"));
    }

    [Fact]
    public void Without_a_test_lab_nothing_of_it_is_there()
    {
        using var app = new Headless();
        var loops = Scenes.Kept.Add(new("Test Loops") { Components = [new TestLoops()] });
        var scenario = Scenes.Kept.Add(new("Scenario") { Components = [new LoadToDashboardScenario()] }).Get<BaseScenario>()!;
        app.Step(2);
        Assert.True(loops.IsDestroyed && scenario.IsDestroyed);
        Assert.False(TestLoops.IsTestScenario);
        Assert.Throws<InvalidOperationException>(() => TestLoops.ScenarioNum);
        Assert.DoesNotContain(app.Lines, line => line.Level != LogLevel.Info);
    }

    public void Dispose()
    {
        foreach (var name in new[] { OtherBackEnd, "PELMORA_TEST_EMAIL", "PELMORA_TEST_PASSWORD" }) Environment.SetEnvironmentVariable(name, null);
        Folders.Remove(folder);
    }

    /// <summary>Runs a scenario to its end, on the same device as the ones before, and answers its results.</summary>
    string Play(int scenario, Action<Headless>? first = null, double frame = Frame)
    {
        var lab = new Lab(scenario);
        TestLabManager.Current = lab;
        using var app = new Headless(storage: folder);
        AppScenes.AddAll();
        Scenes.Load(AppScenes.First);
        first?.Invoke(app);
        app.Until(() => lab.HasEnded, frame);
        return string.Join('\n', lab.Results);
    }

    sealed class Lab : TestLabManager
    {
        public Lab(int scenario) => ScenarioNumber = scenario;
        public List<string> Results { get; } = [];
        public bool HasEnded { get; private set; }
        public override void LogToResults(string s) => Results.Add(s);
        public override void NotifyHarnessTestIsComplete() => HasEnded = true;
    }

    [TestScenario("throws.in.game", Number, false)]
    sealed class ThrowsInGame : EnterGameSceneScenario
    {
        public const int Number = 100;

        protected override void BeforePressingPlay() { }

        protected override void AfterEnteredGame()
        {
            ErrorMessagesFailScenario = true;
            Scenes.Active.Add(new("Thrower") { Components = [new Thrower()] });
        }

        sealed class Thrower : Component
        {
            protected override void Step() => throw new InvalidOperationException("on purpose");
        }
    }

    [TestScenario("loses.connection", Number, false)]
    sealed class LosesConnection : EnterGameSceneScenario
    {
        public const int Number = 103;

        protected override void BeforePressingPlay() { }

        protected override void AfterEnteredGame() => CheckNetworkHandler.Instance.ConnectionLost("gone");
    }

    [TestScenario("play.leads.nowhere", Number, false)]
    sealed class PlayLeadsNowhere : EnterGameSceneScenario
    {
        public const int Number = 101;

        protected override void BeforePressingPlay() => Scenes.Find<DashboardManager>()!.Loader.SceneName = "gallery";
    }

    [TestScenario("one", Number, false)]
    class Twice : LoadToDashboardScenario
    {
        public const int Number = 102;
    }

    [TestScenario("other", Number, false)]
    sealed class Again : Twice;
}
