/*
 * Lays out the knife-throwing scene and joins its components. Each Build makes a new Score and
 * Popup, so a round that Popup starts by loading Recipe's name begins at nought. Score is shared
 * by the melon, which counts, and the label that shows it; Popup by the hand, which opens it, and
 * the buttons on it.
 */
namespace Pelmora.Throwing;

/// <summary>Knives into a melon: what the runtime can do, in a few short files. The game will take its place.</summary>
static class ThrowScene
{
    const string MelonArt = "art/melon.png", KnifeArt = "art/knife.png";

    public static readonly SceneRecipe Recipe = new("throw", Build, MelonArt, KnifeArt);

    static IEnumerable<SceneObject> Build()
    {
        // These names are also the tags set below, and Knife tests "Knife" by name; rename them
        // together.
        Physics.Order("Knife", "Melon");
        var score = new Score();
        var popup = new Popup();
        return
        [
            new("Camera") { LocalDepth = -10, Components = [new Camera { Background = Looks.Above }] },
            Melon(score),
            new("Hand") { LocalPosition = new(0, -3.2f), Components = [new Hand { Knife = Knife, Popup = popup }] },
            new("Interface")
            {
                Components = [new Canvas()],
                Children = [new("Score") { Area = Area.Top(-150, 900, 140), Components = [new Label(Looks.Number) { Text = "0" }, score] }, Screen(popup)],
            },
        ];
    }

    /// <summary>
    /// A picture 1024 pixels wide becomes 2.8 units wide, just the collider's radius of 1.4 on both
    /// sides.
    /// </summary>
    static SceneObject Melon(Score score) => new("Melon")
    {
        Tag = "Melon",
        LocalPosition = new(0, 0.8f),
        Components =
        [
            new SpriteRenderer { Sprite = new(Assets.Texture(MelonArt)) { PixelsPerUnit = 1024 / 2.8f }, Order = 10 },
            new CircleCollider { Radius = 1.4f },
            new Melon { Score = score },
        ],
    };

    /// <summary>
    /// At rest a knife is frozen, without gravity or collider, until Throw changes that. The
    /// collider reaches from 0.12 to 0.82 below the pivot, so the point is already in the melon
    /// when they touch.
    /// </summary>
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

    /// <summary>
    /// Inactive at first: Hand.GiveUp activates it, and that runs Popup.Enabled, which slides the
    /// panel in. The panel must stay the first child, since Popup finds it as Children[0].
    /// </summary>
    static SceneObject Screen(Popup popup) => new("Popup")
    {
        Active = false,
        Area = Area.Fill(),
        Components = [new Image { Color = Looks.Ink.WithAlpha(0.6f), Box = new(Color.White) }, popup],
        Children =
        [
            new("Panel")
            {
                // Popup brings the panel to y 0, so another height set here would be lost.
                Area = Area.Center(820, 680),
                Components = [new Image { Box = Looks.Card }],
                Children =
                [
                    Looks.Title.Label("Clang!", Area.Top(-110, 700, 90)),
                    Looks.Body.Label("That knife was taken.", Area.Top(-215, 700, 60)),
                    Looks.GoButton.Button("Throw again", Area.Bottom(270, 620, 120), popup.Again),
                    Looks.QuietButton.Button("Enough", Area.Bottom(120, 620, 120), App.Quit),
                ],
            },
        ],
    };
}
