using TovraSDK.Constants;

namespace Pelmora.Streaks;

/// <summary>The way to a page of ours that brings points to whoever visits it, while the back end offers one.</summary>
static class FollowOffer
{
    // In the colour of the page, with light and shadow as on the buttons beside it.
    static readonly BoxStyle ground = Looks.QuietButton.Box with { Fill = Color.White, FillBelow = new(0.79f, 0.77f, 0.85f), Shadow = new(0.43f, 0.4f, 0.52f) };

    /// <param name="points">The balance, to which the points fly.</param>
    /// <param name="gap">The room between it and the others in its row.</param>
    /// <param name="windows">What opens over the scene.</param>
    public static SceneObject Build(PointsView points, float gap, out IReadOnlyList<SceneObject> windows)
    {
        var (leave, thanks, waiting) = (FollowWindows.Leave(), FollowWindows.Thanks(), WaitingWindow.Build());
        var middle = new SceneObject("Middle") { Area = Area.Center(1, 1) };
        var coins = new CoinFlyAnimation
        {
            objectTemplate = new(() => Icons.Icon("coin", Area.Center(90, 90))), startPosition = middle, target = points.LoyaltyPointsTotal.TovraCoin,
            maxObjects = 7, minAnimDuration = 0.5f, maxAnimDuration = 1.2f, spread = 120, easeType = Ease.InQuad,
        };
        windows =
        [
            new("Our pages")
            {
                Layer = Layers.Overlay, Components = [new Canvas { Order = 1 }],
                Children = [leave, thanks, new("Coins") { Area = Area.Fill(), Components = [coins], Children = [middle] }],
            },
            waiting,
        ];
        return new("Follow")
        {
            Area = Area.Center(0, 0),
            Components =
            [
                new Unfold { Spacing = gap },
                new FollowButtonManager
                {
                    alertWindow = leave, rewardWindow = thanks, loadScreen = waiting, coinAnimation = coins,
                    followButtonTemplate = new(Tile),
                    medias = [new("Help", Color.Parse("#6B5AC6"), Icons.Sprite("help"), URLs.TOVRA_SUPPORT, allowFollow: false)],
                },
            ],
        };
    }

    static SceneObject Tile()
    {
        var (fill, icon) = (new Image { Box = ground }, new Image { KeepsAspect = true, TakesPointer = false });
        var (name, amount, press) = (new Label(Looks.Strong with { Size = 34 }) { Text = "Follow us", Align = Align.Left, SmallestSize = 22 }, new Label(Looks.Strong with { Size = 34, Color = Looks.Accent }), new Button());
        return new("Page")
        {
            Area = Area.Fill(),
            Components = [fill, press, new FollowButton { button = press, fillColor = fill, icon = icon, followText = name, rewardAmount = amount }],
            Children =
            [
                new("Icon") { Area = Area.At(Align.Left, Align.Center, 80, 80, 60), Components = [icon] },
                new("Name") { Area = Area.Fill(108, 12, 16, 56), Components = [name] },
                new("Reward")
                {
                    Area = Area.Fill(108, 56, 16, 14),
                    Components = [new Row { Spacing = 8, Align = Align.Left }],
                    Children = [Icons.Icon("coin", Area.Center(38, 38)), Word.Of(amount)],
                },
            ],
        };
    }
}
