using Pelmora.Game;

namespace Pelmora.Menus;

/// <summary>The moment in which the player gets the gift.</summary>
static class GiftScreen
{
    /// <summary>Darkness around the open gift, not seen yet.</summary>
    public static SceneObject Build()
    {
        var gift = Icons.Icon("gift-open", Area.Center(380, 380));
        return new("Gift")
        {
            Active = false,
            Area = Area.Fill(),
            Components = [new Image { Box = new(Color.Black.WithAlpha(0.7f)) }, new PopIn { Panel = gift }],
            Children = [gift],
        };
    }

    /// <summary>Apples and confetti out of the gift.</summary>
    public static readonly Template Shower = new(() =>
    {
        var paper = Confetti.Burst(28, (700, 1700));
        paper.PlaysAtOnce = true;
        return new("Shower")
        {
            Area = Area.Center(100, 100, 0, 60),
            Components =
            [
                paper,
                new ParticleSystem
                {
                    Sprites = [Assets.Sprite(Icons.Apple)], Bursts = [new(6, Times: 2, Every: 0.15f)], RealTime = true,
                    Direction = (55, 125), Speed = (900, 1500), Gravity = 190, Drag = 0.8f, Lifetime = (1.3f, 1.6f),
                    Size = (90, 140), Angle = (-40, 40), Spin = (-200, 200), SizeOverLife = Confetti.Shrink, RemovesObject = true,
                },
            ],
        };
    });
}
