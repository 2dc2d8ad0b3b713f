using Game.Tests;

namespace Pelmora.Tests.Ads;

public class PlayWithAdTests
{
    const double Frame = 1 / 60.0;

    public static TheoryData<string, Action, bool> Days => new()
    {
        { "good", () => { }, true },
        { "no ad to be had", () => AdMediation.Rewarded.LoadAnswer = AdMediation.Interstitial.LoadAnswer = new(0, IsYes: false), false },
        { "ads never load", () => AdMediation.Rewarded.LoadAnswer = AdMediation.Interstitial.LoadAnswer = Answer.Never, false },
        { "ads never open", () => AdMediation.Rewarded.ShowAnswer = AdMediation.Interstitial.ShowAnswer = Answer.Never, false },
        { "ads can't open", () => AdMediation.Rewarded.ShowAnswer = AdMediation.Interstitial.ShowAnswer = new(0, IsYes: false), false },
    };

    [Theory]
    [MemberData(nameof(Days))]
    public void Whatever_becomes_of_the_ad_the_game_starts_once(string day, Action begin, bool comes)
    {
        Assert.NotEmpty(day);
        using var run = new DashboardRun(hasAds: true);
        begin();
        WaitForAds(run);
        Assert.Equal(DashboardManager.Instance!.PlayView.PlayButtonAd, DashboardManager.Instance.PlayView.PlayButton);
        var starts = Play(run);
        if (comes) run.App.WatchAd();
        ThrowOnce(run, starts);
    }

    [Fact]
    public void Who_looks_at_another_window_or_loses_the_network_during_the_ad_still_plays()
    {
        using var run = new DashboardRun(hasAds: true);
        WaitForAds(run);
        var starts = Play(run);
        run.App.Until(() => Scenes.Find<AdScreen>() is not null, Frame);
        run.App.FocusWindow(false);
        run.Disconnect();
        run.App.Run(3);
        run.App.FocusWindow(true);
        run.App.WatchAd();
        run.Connect();
        ThrowOnce(run, starts);
    }

    [Fact]
    public void A_game_that_begins_under_an_alert_waits_behind_the_clouds()
    {
        using var run = new DashboardRun(hasAds: true);
        WaitForAds(run);
        var starts = Play(run);
        Alert.SomethingWentWrong().Show();
        run.App.WatchAd();
        run.App.Run(5);
        Assert.Equal((true, PlatformGameState.Pause), (SceneChecker.IsLoading, PlatformGameManager.Instance!.GameStatus));
        run.App.ClickOn(Scenes.Find<AlertPanel>()!.positiveButton.Object);
        ThrowOnce(run, starts);
    }

    static void WaitForAds(DashboardRun run)
    {
        AdMediator.EnsureCreated();
        run.App.Until(() => AdMediator.IsReady, Frame);
        run.App.Run(6);
    }

    static List<long> Play(DashboardRun run)
    {
        List<long> starts = [];
        PlayHandler.PostAdWatch += () => starts.Add(Time.Frame);
        LoadingHandler.IsFirstLoad = false;
        run.App.ClickOn(DashboardManager.Instance!.PlayView.PlayButton!);
        return starts;
    }

    static void ThrowOnce(DashboardRun run, List<long> starts)
    {
        run.App.Until(() => SceneChecker.IsGameSceneActive && !SceneChecker.IsLoading, Frame);
        run.App.PlayUntil(() => GameManager.score > 0);
        run.App.Run(8); // Until no late answer can come any more.
        Assert.Single(starts);
        Assert.Null(Scenes.Find<AdScreen>());
    }
}
