namespace Pelmora.Game;

/// <summary>The bar that knives fill: full, it earns a reward.</summary>
static class RewardBar
{
    public const string Picture = "art/scene/badge.png";

    const float Badge = 132;

    // About a minute of good play.
    const int Knives = 65;

    /// <summary>The bar with its badge, which covers what is filled of an empty bar.</summary>
    public static SceneObject Build(Area area)
    {
        var stripe = new SceneObject("Stripe") { Area = Area.Center(180, 150), Components = [new Image { Sprite = Bits.Glow }] };
        var shine = new Shine { shine = stripe, localXRange = new(-330, 330), speed = 0.45f, shineTransformOnlyActiveDuringAnimation = true };
        var fill = new Image { Box = new(Color.Parse("#5FF0B0")) { FillBelow = Color.Parse("#2CC583"), Radius = 22 } };
        return new("Reward")
        {
            Area = area,
            Components = [new Image { Box = Looks.Inset }],
            Children =
            [
                new("Bar") { Area = Area.Fill(6), Components = [fill, new Mask { Radius = 22 }, shine, new ProgressBar { fillNumber = Knives, shine = shine }], Children = [stripe] },
                new("Badge") { Area = Area.At(Align.Left, Align.Left, Badge, Badge, -6), Components = [new Image { Sprite = Assets.Sprite(Picture) }] },
            ],
        };
    }
}
