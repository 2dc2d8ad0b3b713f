namespace Pelmora.Throwing;

/// <summary>Knives into a melon: what the runtime can do, in a few short files. The game will take its place.</summary>
static class ThrowScene
{
    const string MelonArt = "art/melon.svg", KnifeArt = "art/knife.svg";

    public static readonly SceneRecipe Recipe = new("throw", Build, MelonArt, KnifeArt);

    static IEnumerable<SceneObject> Build()
    {
        Physics.Order("Knife", "Melon");
        return
        [
            new("Camera") { LocalDepth = -10, Components = [new Camera { Background = Color.Parse("#2B2250") }] },
            Melon(),
            new("Hand") { LocalPosition = new(0, -3.2f), Components = [new Hand { Knife = Knife }] },
        ];
    }

    static SceneObject Melon() => new("Melon")
    {
        Tag = "Melon",
        LocalPosition = new(0, 0.8f),
        Components =
        [
            new SpriteRenderer { Sprite = new(Assets.Texture(MelonArt)) { PixelsPerUnit = 1024 / 2.8f }, Order = 10 },
            new CircleCollider { Radius = 1.4f },
            new Melon(),
        ],
    };

    static readonly Template<Knife> Knife = new(() => new("Knife")
    {
        Tag = "Knife",
        Components =
        [
            new SpriteRenderer { Sprite = new(Assets.Texture(KnifeArt)) { PixelsPerUnit = 640, Pivot = new(0.5f, 0.85f) }, Order = 5 },
            new Body { Gravity = 0, FixedAngle = true, Frozen = true },
            new BoxCollider { Size = new(0.1f, 0.7f), Center = new(0, -0.47f), Active = false },
            new Knife(),
        ],
    });
}
