using Pelmora.Tests.Ads;

namespace Pelmora.Tests;

public class FlowTests
{
    const double Frame = 1 / 60.0;

    static bool IsIn(string scene) => SceneChecker.SceneActive(scene) && !SceneChecker.IsLoading;

    [Fact]
    public void A_new_player_is_led_from_the_first_game_to_signing_in_and_can_change_their_mind()
    {
        var folder = Directory.CreateTempSubdirectory("pelmora-").FullName;
        using (var app = new Headless(storage: folder))
        {
            AppScenes.AddAll();
            app.Load("boot");
            app.Until(() => Scenes.FindByName("I agree") is { ActiveInScene: true }, Frame);
            app.Run(3);
            app.ClickOn(Scenes.FindByName("I agree")!);
            app.Until(() => IsIn("game") && Scenes.FindByName("Sign in") is { ActiveInScene: true }, Frame);
            app.Run(0.5);
            app.ClickOn(Scenes.FindByName("Sign in")!);
            app.Until(() => UIController.Instance?.Auth?.State == VisibilityState.Visible && IsIn("dashboard"), Frame);

            UIController.Instance!.ToDashboard();
            app.Until(() => UIController.Instance.IsViewingDashboard(), Frame);
            app.Run(6); // The first ad takes almost as long.
            Assert.Contains(app.Lines, line => line.Text.Contains("sign-in flow cancelled"));
            DashboardManager.Instance!.OnPlayButtonPressed();
            app.WatchAd();
            app.Until(() => IsIn("game"), Frame);
            app.Run(1);
            Assert.Null(Scenes.FindByName("Sign in"));
            Assert.DoesNotContain(app.Lines, line => line.Level == LogLevel.Error);
        }
        Folders.Remove(folder);
    }

    [Fact]
    public void Cashing_out_from_the_game_takes_the_place_of_signing_in()
    {
        using var run = new DashboardRun();
        run.Play();
        var queued = 0;
        CashOutFlow.Queued += () => queued++;
        Scenes.Find<SignInFlow>()!.QueueForExecution();
        PointsAnimation.Instance.GoToCashout();
        PointsAnimation.Instance.GoToCashout();
        Scenes.Find<SignInFlow>()!.QueueForExecution();
        Assert.Equal((1, true, false), (queued, CashOutFlow.IsQueued, SignInFlow.IsQueued));
        run.App.Until(() => run.Messages.Contains("cashout"), Frame);
        run.App.Run(2);
        Assert.Single(run.Messages, message => message == "cashout");
        Assert.False(CashOutFlow.IsQueued);
        Assert.DoesNotContain("auth", run.Messages);
    }
}
