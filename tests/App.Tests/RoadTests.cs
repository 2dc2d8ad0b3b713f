using Game.Tests;
using Pelmora.Tests.Ads;

namespace Pelmora.Tests;

public class RoadTests
{
    const double Frame = 1 / 60.0;

    static DashboardManager? Dashboard => DashboardManager.Instance;

    [Fact]
    public void A_new_player_agrees_plays_earns_finds_the_points_on_the_dashboard_and_plays_on()
    {
        var folder = Directory.CreateTempSubdirectory("pelmora-").FullName;
        Start(folder, hour: 12, app =>
        {
            app.Until(() => Scenes.FindByName("I agree") is { ActiveInScene: true }, Frame);
            app.Run(3);
            app.ClickOn(Scenes.FindByName("I agree")!);
            app.Until(() => IsIn("game"), Frame);

            app.PlayUntil(() => PlatformGameManager.Instance!.GameStatus == PlatformGameState.PrePlay, seconds: 120);
            app.Run(1);
            app.ClickOn(Scenes.FindByName("Continue")!);
            app.WatchAd();
            var isFull = false;
            PlatformGameManager.OnGameReward += () => isFull = true;
            app.PlayUntil(() => isFull, seconds: 120);
            app.Until(() => UserDataManager.Instance.UserRewardConfig?.TovraPoints > 0);

            GamePlayManager.instance!.BackToHome();
            FindPoints(app);
            long loaded = 0, uncovered = 0;
            Scenes.Loaded += (_, _) => loaded = Time.Frame;
            LoadingHandler.OnLoadingScreenTransitionOut += _ => uncovered = Time.Frame;
            Assert.Equal(Dashboard!.PlayView.PlayButtonAd, Dashboard.PlayView.PlayButton);
            app.Tap(Key.Enter);
            app.WatchAd();
            app.Until(() => IsIn("game") || Throws(app), Frame);
            Assert.True(IsIn("game"), "A press goes through the clouds.");
            Assert.True(uncovered > loaded + 2, "The clouds move while the first pictures of the game are painted.");
        });
        // The window was closed in the middle of the second game.
        Start(folder, hour: 13, FindPoints);
        Folders.Remove(folder);
    }

    static void FindPoints(Headless app)
    {
        // The coins may still be on their way.
        app.Until(() => IsIn("dashboard") && Dashboard!.PointsView.LoyaltyPointsTotal.pointsText.Text == $"{Content.LevelPoints}", Frame);
        Assert.Equal("119/120", Dashboard!.PartyPowerView.StaminaTotal.Text);
    }

    /// <summary>Presses the middle of the picture, and answers whether that has thrown a knife.</summary>
    static bool Throws(Headless app)
    {
        app.Press(new(270, 480));
        return GamePlayManager.instance?.currentKnife is { isFire: true };
    }

    static bool IsIn(string scene) => SceneChecker.SceneActive(scene) && !SceneChecker.IsLoading;

    static void Start(string folder, int hour, Action<Headless> play)
    {
        using var app = new Headless(storage: folder, now: new(2026, 7, 1, hour, 0, 0, TimeSpan.Zero));
        AppScenes.AddAll();
        app.Load("boot");
        play(app);
        Assert.DoesNotContain(app.Lines, line => line.Level == LogLevel.Error);
    }
}
