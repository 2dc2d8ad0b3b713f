/*
 * Makes the apple as one object that carries its picture, its collider and three particle systems:
 * two halves and the juice. None of the three plays at once; they lie ready on the apple, and
 * their order of 20 puts them before the whole apple's 6. The Apple component gets the same
 * renderer and juice that the object carries.
 */
namespace Pelmora.Game;

/// <summary>The apple on the rim of targets, whole and cut.</summary>
static class AppleTree
{
    const string Left = "art/apple/apple-left.png", Right = "art/apple/apple-right.png";
    const int Order = 20;

    /// <summary>
    /// The juice's crumb isn't listed here but in Bits.Pictures.
    /// </summary>
    public static readonly string[] Pictures = [Icons.Apple, Left, Right];

    public static readonly Template<Apple> Apple = new(() =>
    {
        var (whole, juice) = (new SpriteRenderer { Sprite = Sprites.Apple(Icons.Apple), Order = 6 }, Juice());
        return new("Apple")
        {
            Tag = "Apple",
            Components =
            [
                whole, Half(Left, 150), Half(Right, 30), juice,
                new Body { Gravity = 0, Frozen = true },
                new CircleCollider { Radius = 0.26f, IsTrigger = true },
                new Apple { Sprite = whole, splatApple = juice, appleHitSfx = Sounds.Apple },
            ],
        };
    });

    /// <summary>
    /// The direction also picks the spin: 150 flies between 135 and 165 degrees and spins by 200 to
    /// 500, while 30 takes the negative range.
    /// </summary>
    static ParticleSystem Half(string art, float direction) => new()
    {
        Sprites = [Assets.Sprite(art)], Bursts = [1], PlaysAtOnce = false, Order = Order, Direction = (direction - 15, direction + 15), Speed = (2.5f, 3.5f), Gravity = 1.2f,
        Lifetime = 0.6f, Size = 0.56f, SizeOverLife = age => 1 - Ease.InCubic(age), Spin = direction > 90 ? (200, 500) : (-500, -200),
    };

    static ParticleSystem Juice() => new()
    {
        Sprites = [Bits.Crumb], Colors = [Color.Parse("#E63946"), Color.Parse("#FFF1E0")], Bursts = [12], PlaysAtOnce = false, Order = Order,
        Speed = (1.5f, 4), Gravity = 1, Lifetime = (0.35f, 0.6f), Size = (0.08f, 0.18f), SizeOverLife = age => 1 - Ease.InCubic(age),
    };
}
