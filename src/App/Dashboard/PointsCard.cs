using Pelmora.Rewards;

namespace Pelmora.Dashboard;

/// <summary>The balance in large, in a light with rays, with the cash-out below it and the multiplier on its corner.</summary>
static class PointsCard
{
    const float Radius = 48;
    const string Glow = "art/scene/spot.png";

    public static IEnumerable<string> Pictures => [Rays.Picture, Glow];

    public static SceneObject Build(SceneObject cashOut, out PointsView view)
    {
        var total = new Label(Looks.Number with { Size = 190 }) { Text = "?", SmallestSize = 60 };
        var (amount, time) = (new Label(Looks.AccentButton.Caption with { Size = 64 }), new Label(Looks.AccentButton.Caption with { Size = 30 }));
        var (coin, number) = (Icons.Icon("coin", Area.Center(184, 184)), Word.Of(total));
        Coins.LandOn(coin, order: 0);
        number.Add(new LayoutElement { MinWidth = 0 }); // A fortune is written smaller.
        var counter = new TovraPointsDashboardDisplay { pointsText = total, TovraCoin = coin, listenToUserRewardConfigUpdates = true };
        var balance = new SceneObject("Balance")
        {
            Components = [counter, new Row { Spacing = 26 }, new LayoutElement { FlexibleHeight = 1 }],
            Children = [coin, number],
        };
        var multiplier = new SceneObject("Multiplier")
        {
            Active = false, LocalAngle = -7,
            Area = Area.At(Align.TopRight, Align.Center, 230, 130, -100, -34),
            Components = [new Image { Box = Looks.AccentButton.Box, TakesPointer = false }, new LayoutElement { Ignored = true }],
            Children =
            [
                new("Amount") { Area = Area.Fill(12, 6, 12, 46), Components = [amount] },
                new("Time") { Area = Area.Fill(12, 80, 12, 10), Components = [time] },
            ],
        };
        view = new() { LoyaltyPoints = balance, LoyaltyPointsTotal = counter, Multiplier = multiplier, MultiplierAmount = amount, MultiplierTimer = time };
        return new("Points")
        {
            Components =
            [
                new Image { Box = Looks.Card with { Radius = Radius } },
                new Column { Padding = new(50, 44, 50, 50), Spacing = 30, StretchesWidth = true },
                new LayoutElement { FlexibleHeight = 2 },
            ],
            Children = [Light(), (Looks.Caption with { Size = 36, Bold = true }).Label("Your points", Area.Center(600, 50)), balance, cashOut, multiplier],
        };
    }

    // The glow lies where the rays meet.
    static SceneObject Light() => new("Light")
    {
        Area = Area.Fill(4),
        Components = [new Mask { Radius = Radius - 4 }, new LayoutElement { Ignored = true }],
        Children = [Light(Rays.Picture, Area.Center(1500, 1500, 0, 50), Looks.Accent.WithAlpha(0.16f)), Light(Glow, Area.Center(1100, 700, 0, 50), Looks.Edge)],
    };

    static SceneObject Light(string picture, Area area, Color color) =>
        new(picture) { Area = area, Components = [new Still { Sprite = Assets.Sprite(picture), Color = color, TakesPointer = false }] };
}
