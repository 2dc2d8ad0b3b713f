namespace Pelmora.Game;

/// <summary>The knives that the player can have; the first is everybody's.</summary>
static class KnifeTable
{
    const float Speed = 30;

    static readonly string[] names =
        ["chef", "paring", "steak", "butter", "sushi", "gold", "candy", "ice", "carrot", "pencil", "neon", "ember"];

    public static IEnumerable<string> Pictures => names.Select(Art);

    public static readonly Template<Knife>[] All = [.. names.Select((name, i) => new Template<Knife>(() => Build(name, Art(name, i))))];

    static string Art(string name, int place) => $"art/knife/{place:00}-{name}.png";

    static SceneObject Build(string name, string art) => new(name)
    {
        Tag = "Knife",
        Components =
        [
            new SpriteRenderer { Sprite = Sprites.Knife(art), Order = 5 },
            new Body { Gravity = 0, FixedAngle = true, Frozen = true },
            new BoxCollider { Size = new(0.1f, 0.277f), Center = new(0, -0.262f), Active = false }, // the blade behind what sticks
            new BoxCollider { Size = new(0.13f, 0.43f), Center = new(0, -0.615f), Active = false }, // the handle
            new Knife { speed = Speed, ThrowKnifeSfx = Sounds.Throw, knifeOnKnifeSfx = Sounds.KnifeClash, ClashParticle = Effects.Clash },
            new Beckon(), new Trail(),
        ],
        Children = [Trail.Build()],
    };
}
