using Pelmora.Promotion;
using Pelmora.Rewards;

namespace Pelmora.Dashboard;

/// <summary>The balance in large, in a light with rays, with the cash-out below it and the multiplier on its corner.</summary>
static class PointsCard
{
    const string LightPicture = "art/scene/points-light.png";
    const float Radius = 48, Gap = 30, LightSize = 1150;

    /// <summary>Paints the light ahead of the scene; on any thread.</summary>
    public static void Prepare() => Still.Prepare(LightPicture, new(LightSize), Color.White);

    public static SceneObject Build(SceneObject cashOut, out PointsView view)
    {
        var total = new Label(Looks.Number with { Size = 190 }) { Text = "?", SmallestSize = 60 };
        var (amount, time) = (MultiplierBadge.Amount(), new Label(Looks.AccentButton.Caption with { Size = 30 }));
        var (coin, number) = (Icons.Icon("coin", Area.Center(184, 184)), Word.Of(total));
        Coins.LandOn(coin, order: 0);
        number.Add(new LayoutElement { MinWidth = 0 }); // A fortune is written smaller.
        var counter = new TovraPointsDashboardDisplay { pointsText = total, TovraCoin = coin, listenToUserRewardConfigUpdates = true };
        var balance = new SceneObject("Balance")
        {
            Components = [counter, new Row { Spacing = 26 }, new LayoutElement { FlexibleHeight = 1 }],
            Children = [coin, number],
        };
        var upper = new SceneObject("Photo and points")
        {
            Components = [new Row { StretchesHeight = true }, new LayoutElement { FlexibleHeight = 1 }],
            Children =
            [
                PolaroidCard.Build(),
                new("Your points")
                {
                    Components = [new Column { Spacing = Gap, StretchesWidth = true }, new LayoutElement { MinWidth = 0, FlexibleWidth = 1 }],
                    Children = [(Looks.Caption with { Size = 36, Bold = true }).Label("Your points", Area.Center(600, 50)), balance],
                },
            ],
        };
        var multiplier = MultiplierBadge.Build(Area.At(Align.TopRight, Align.Center, MultiplierBadge.Size.X, MultiplierBadge.Size.Y, -100, -34), amount, time);
        var light = Light();
        light.Active = multiplier.Active = false;
        view = new() { LoyaltyPoints = balance, LoyaltyPointsTotal = counter, Multiplier = multiplier, MultiplierAmount = amount, MultiplierTimer = time };
        return new("Points")
        {
            Components =
            [
                new Image { Box = Looks.Card with { Radius = Radius } },
                new Column { Padding = new(50, 44, 50, 50), Spacing = Gap, StretchesWidth = true },
                new LayoutElement { FlexibleHeight = 2 },
                new ComponentEvents { delayFrames = 5, cancelIfDisabled = true, onEnabled = new(() => light.Active = true) }, // The first frames have enough to do.
            ],
            Children = [light, upper, cashOut, multiplier],
        };
    }

    static SceneObject Light() => new("Light")
    {
        Area = Area.Fill(4),
        Components = [new Mask { Radius = Radius - 4 }, new LayoutElement { Ignored = true }],
        Children =
        [
            new("Rays")
            {
                Area = Area.Center(LightSize, LightSize, 0, 50),
                Components = [new Still { Sprite = Assets.Sprite(LightPicture), TakesPointer = false }],
            },
        ],
    };
}
