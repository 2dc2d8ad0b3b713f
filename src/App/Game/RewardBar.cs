/*
 * Nests the bar in layers: an inset ground, the level with its filled strip, and the badge, which
 * comes last to lie on top. The stripe is made once and used twice: Shine moves it, while Filled
 * holds it under a Mask that cuts it to the strip. FollowsLevel ties the strip to the level's
 * Image, which is itself clear.
 */
namespace Pelmora.Game;

/// <summary>The bar that knives fill: full, it earns a reward.</summary>
static class RewardBar
{
    public const string Picture = "art/scene/badge.png";

    /// <summary>
    /// The HUD's bar is 56 high; less 6 above and below, 44 are left, so a radius of 22 rounds the
    /// ends fully.
    /// </summary>
    const float Badge = 132, Inside = 6, Radius = 22;

    // About a minute of good play.
    const int Knives = 58;

    /// <summary>The bar with its badge, which covers what is filled of an empty bar.</summary>
    public static SceneObject Build(Area area)
    {
        var badge = new SceneObject("Badge") { Area = Area.At(Align.Left, Align.Left, Badge, Badge, 3), Components = [new Image { Sprite = Assets.Sprite(Picture) }] };
        var stripe = new SceneObject("Stripe") { Area = Area.At(Align.Left, Align.Center, 180, 150), Components = [new Image { Sprite = Bits.Glow }] };
        // Extra.X serves as the bar's width, so the area needs a size of its own, not one
        // stretched between anchors.
        var shine = new Shine { shine = stripe, localXRange = new(0, area.Extra.X), speed = 0.45f, shineTransformOnlyActiveDuringAnimation = true };
        var level = new Image { Color = Color.Clear };
        return new("Reward")
        {
            Area = area,
            Components = [new Image { Box = Looks.Inset }, shine],
            Children =
            [
                new("Level") { Area = Area.Fill(Inside), Components = [level, new ProgressBar { fillNumber = Knives, shine = shine }], Children = [Filled(level, badge, stripe)] },
                badge,
            ],
        };
    }

    static SceneObject Filled(Image level, SceneObject badge, SceneObject gleam) => new("Filled")
    {
        Area = new() { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One, Extra = default, Pivot = Align.Left },
        Components = [new Image { Box = new(Color.Parse("#5FF0B0")) { FillBelow = Color.Parse("#2CC583"), Radius = Radius } }, new Mask { Radius = Radius }, new FollowsLevel { Level = level, Badge = badge }],
        Children = [gleam],
    };
}
