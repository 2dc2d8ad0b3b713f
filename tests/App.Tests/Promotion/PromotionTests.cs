namespace Pelmora.Tests;

public class PromotionTests
{
    const double Frame = 1 / 60.0;

    [Fact]
    public void While_play_is_locked_one_clip_after_another_plays()
    {
        using var run = new DashboardRun(new() { ["partyPower"] = 0, ["hasEarnedMaxLoyaltyPoints"] = true });
        foreach (var next in new[] { 0, 1, 2, 0 }) run.App.Until(() => IsPlaying(next), Frame);
        run.App.Frame(2 * 3600); // Now there is party power again.
        run.App.Step();
        Assert.Null(Scenes.FindByName("Other games"));

        static bool IsPlaying(int page) =>
            Scenes.FindByName("Pages") is { Children: { Count: 3 } pages } && pages[page].GetInChildren<MoviePlayer>(inactiveToo: true)!.IsPlaying;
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
