/*
 * Makes an apple for the rim as one object, whose Apple component gets the very renderer that the
 * object shows.
 */
namespace Pelmora.Game;

/// <summary>The apple on the rim of targets.</summary>
static class Apples
{
    public const string Art = "art/apple/apple.png";

    public static readonly Template<Apple> Apple = new(() =>
    {
        // The file is looked for when the template's function runs, not when the class is set up;
        // without it a tomato is shown.
        var (picture, juice) = (new SpriteRenderer { Sprite = Assets.Has(Art) ? Sprites.Apple(Art) : Sprites.Apple("art/food/tomato.png"), Order = 6 }, Effects.Juice);
        return new("Apple")
        {
            Tag = "Apple",
            Components =
            [
                picture, juice,
                new Body { Gravity = 0, Frozen = true },
                new CircleCollider { Radius = 0.26f, IsTrigger = true },
                new Apple { Sprite = picture, splatApple = juice, appleHitSfx = Sounds.Apple },
            ],
        };
    });
}
