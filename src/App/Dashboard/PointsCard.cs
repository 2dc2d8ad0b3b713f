using Pelmora.Menus;

namespace Pelmora.Dashboard;

/// <summary>The balance in large, in the light of turning rays, with the cash-out below it and the multiplier on its corner.</summary>
sealed class PointsCard
{
    const float Width = 980, Height = 560, Radius = 48;

    public static IEnumerable<string> Pictures => [Rays.Picture];

    public PointsCard(CashOutArea cashOut)
    {
        var coin = Icons.Icon("coin", Area.Center(150, 150));
        Counter = new() { pointsText = Total, TovraCoin = coin, listenToUserRewardConfigUpdates = true };
        Balance = new("Balance")
        {
            Area = Area.Top(-200, Width - 60, 200),
            Components = [new Row { Spacing = 24 }, Counter],
            Children = [coin, new("Total") { Area = Area.Center(10, 180), Components = [Total, new FitToContent { Width = true, Height = false }] }],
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
            Area = Area.Center(Width, Height),
            Components = [new Image { Box = Looks.Card with { Radius = Radius } }],
            Children =
            [
                new("Light") { Area = Area.Fill(4), Components = [new Mask { Radius = Radius - 4 }], Children = [Light()] },
                (Looks.Caption with { Size = 36, Bold = true }).Label("Your points", Area.Top(-62, 600, 50)),
                Balance,
                .. cashOut.Parts(Area.Bottom(112, Width - 120, 132)),
                Multiplier,
            ],
        };
    }

    public SceneObject Object { get; }

    public SceneObject Balance { get; }

    public TovraPointsDashboardDisplay Counter { get; }

    public Label Total { get; } = new(Looks.Number with { Size = 150 }) { Text = "?" };

    public SceneObject Multiplier { get; }

    public Label MultiplierAmount { get; } = new(Looks.AccentButton.Caption with { Size = 64 });

    public Label MultiplierTimer { get; } = new(Looks.AccentButton.Caption with { Size = 30 });

    static SceneObject Light()
    {
        var rays = Rays.Build(1300, 0.16f);
        rays.Area!.Position = new(0, 80);
        return rays;
    }
}
