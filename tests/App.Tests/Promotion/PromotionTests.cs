namespace Pelmora.Tests;

public class PromotionTests
{
    const double Frame = 1 / 60.0;

    [Fact]
    public void While_play_is_locked_one_clip_after_another_plays_and_between_them_all_rests()
    {
        using var run = new DashboardRun(new() { ["partyPower"] = 0, ["hasEarnedMaxLoyaltyPoints"] = true });
        foreach (var next in new[] { 0, 1, 2, 0 }) WatchAndRest(next);
        Scenes.FindByName("Pages")!.Parent!.Get<ScrollSnapRect>()!.NextScreen(); // The player doesn't wait, and nothing turns earlier for that.
        WatchAndRest(1);
        run.App.Frame(2 * 3600); // Now there is party power again.
        run.App.Step();
        Assert.Null(Scenes.FindByName("Other games"));

        void WatchAndRest(int page)
        {
            run.App.Until(() => IsPlaying(page), Frame);
            run.App.Until(() => !IsPlaying(page), Frame);
            var soon = Time.Now + 26;
            run.App.Until(() => Time.Now > soon, frame: 0.1);
            Assert.Equal((true, false), (Player(page)!.IsRunning, IsPlaying(page)));
        }

        static bool IsPlaying(int page) => Player(page) is { IsPlaying: true };

        static MoviePlayer? Player(int page) => Scenes.FindByName("Pages") is { Children: { Count: 3 } pages } ? pages[page].GetInChildren<MoviePlayer>(inactiveToo: true) : null;
    }

    [Fact]
    public void The_photo_that_rests_moves_again_after_a_visit_to_another_view()
    {
        using var run = new DashboardRun(isReal: true);
        run.App.Until(() => Scenes.Find<TovraSDK.Polaroid>() is { videoPlayer.IsPlaying: true }, Frame);
        var photo = Scenes.Find<TovraSDK.Polaroid>()!.videoPlayer;
        run.App.Until(() => !photo.IsPlaying, Frame);
        UIController.Instance!.ToSettings();
        run.App.Run(1);
        UIController.Instance.ToDashboard();
        run.App.Run(1);
        Assert.True(photo.IsPlaying);
    }

    [Fact]
    public void The_window_with_more_games_opens_once_it_is_filled()
    {
        using var run = new DashboardRun();
        run.App.Until(() => Tile is not null, Frame);
        run.App.Run(1);
        run.App.ClickOn(Tile!);
        run.App.Run(1);
        var banners = Scenes.FindAll<TovraSDK.Banner>();
        Assert.Equal(["Take a look", "Take a look", "Take a look"], banners.Select(banner => banner.bannerBtnLabel.Text));
        run.App.ClickOn(banners[0].Object.GetInChildren<Button>()!.Object);
        Assert.EndsWith("/games/tavilo", Assert.Single(run.App.OpenedAddresses));
        run.App.Tap(Key.Escape);
        run.App.Run(1);
        Assert.Null(Scenes.FindByName("More Tovra Games"));
        Assert.Null(Scenes.Find<BlurredBlockingOverlay>());
    }

    static SceneObject? Tile => Scenes.FindAll<Button>().Find(button => button.Object.Name == "More games")?.Object;
}
