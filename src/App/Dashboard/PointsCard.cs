using Pelmora.CashOut;
using Pelmora.Rewards;

namespace Pelmora.Dashboard;

/// <summary>The balance in large, in the light of turning rays, with the cash-out below it and the multiplier on its corner.</summary>
sealed class PointsCard
{
    const float Radius = 48;
    const string Glow = "art/scene/spot.png";

    public static IEnumerable<string> Pictures => [Rays.Picture, Glow];

    public PointsCard(Area area, CashOutArea cashOut)
    {
        var coin = Icons.Icon("coin", Area.Center(168, 168));
        Coins.LandOn(coin, order: 0);
        Counter = new() { pointsText = Total, TovraCoin = coin, listenToUserRewardConfigUpdates = true };
        var total = Word.Of(Total);
        total.Add(new LayoutElement { MinWidth = 0 }); // A fortune is written smaller.
        Balance = new("Balance")
        {
            Area = Area.Fill(30, 116, 30, 254),
            Components = [new Row { Spacing = 24 }, Counter, new CountsWithCoins { Counter = Counter }],
            Children = [coin, total],
        };
        Multiplier = new("Multiplier")
        {
            Active = false, LocalAngle = -7,
            Area = Area.At(Align.TopRight, Align.Center, 230, 130, -100, -14),
            Components = [new Image { Box = Looks.AccentButton.Box, TakesPointer = false }],
            Children =
            [
                new("Amount") { Area = Area.Fill(12, 6, 12, 46), Components = [MultiplierAmount] },
                new("Time") { Area = Area.Fill(12, 80, 12, 10), Components = [MultiplierTimer] },
            ],
        };
        Object = new("Points")
        {
            Area = area,
            Components = [new Image { Box = Looks.Card with { Radius = Radius } }],
            Children =
            [
                new("Light") { Area = Area.Fill(4), Components = [new Mask { Radius = Radius - 4 }], Children = Light() },
                (Looks.Caption with { Size = 36, Bold = true }).Label("Your points", Area.Top(-72, 600, 50)),
                Balance,
                cashOut.Build(Area.Fill(60, 400, 60, 50)),
                Multiplier,
            ],
        };
    }

    public SceneObject Object { get; }

    public SceneObject Balance { get; }

    public TovraPointsDashboardDisplay Counter { get; }

    public Label Total { get; } = new(Looks.Number with { Size = 172 }) { Text = "?", SmallestSize = 60 };

    public SceneObject Multiplier { get; }

    public Label MultiplierAmount { get; } = new(Looks.AccentButton.Caption with { Size = 64 });

    public Label MultiplierTimer { get; } = new(Looks.AccentButton.Caption with { Size = 30 });

    // The glow lies where the rays meet.
    static IReadOnlyList<SceneObject> Light() =>
    [
        Rays.Build(Area.Center(1300, 1300, 0, 70), Looks.Accent.WithAlpha(0.16f)),
        new("Glow") { Area = Area.Center(1100, 700, 0, 70), Components = [new Still { Sprite = Assets.Sprite(Glow), Color = Looks.Edge, TakesPointer = false }] },
    ];
}
