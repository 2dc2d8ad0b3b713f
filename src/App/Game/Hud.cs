namespace Pelmora.Game;

/// <summary>What is seen around the game while it is played. None of it takes the pointer but the buttons.</summary>
sealed class Hud
{
    const float Top = -84;

    static readonly Color ahead = Color.White.WithAlpha(0.25f);

    public Label Score { get; } = new(Looks.Title) { Text = "Score: 0" };

    public Label Stage { get; } = new(Looks.Body) { Text = "Level: 1", Bold = true };

    public Image[] Icons { get; } = [.. Enumerable.Range(0, 5).Select(_ => new Image { Box = new(Color.White) { Radius = 100 }, Color = Looks.Accent, TakesPointer = false })];

    public Color Reached => Looks.Accent;

    public Color Ahead => ahead;

    public IEnumerable<SceneObject> Build() =>
    [
        .. Bar(),
        new("Score") { Area = Area.Top(-195, 700, 80), Components = [Score] },
        new("Stage") { Area = Area.Top(-255, 500, 50), Components = [Stage] },
        .. Icons.Select((icon, i) => new SceneObject("Stage icon") { Area = Area.Top(-310, i == 4 ? 48 : 30, i == 4 ? 48 : 30, (i - 2) * 62), Components = [icon] }),
        Counter(),
    ];

    static SceneObject Counter() => new("Knives")
    {
        Area = Area.At(Align.BottomLeft, Align.BottomLeft, 40, 840, 50, 230),
        Components =
        [
            new Column { Spacing = 8, Align = Align.Bottom },
            new KnifeCounter { knifeIcon = Icon, activeColor = Color.White, deactiveColor = Color.Black.WithAlpha(0.35f) },
        ],
    };

    static readonly Template<Image> Icon = new(() => new("Knife")
    {
        Area = Area.Center(26, 76),
        Components = [new Image { Sprite = Assets.Sprite("art/knife/00-chef.png"), KeepsAspect = true, TakesPointer = false }],
    });

    static IEnumerable<SceneObject> Bar()
    {
        var stripe = new SceneObject("Stripe")
        {
            Area = Area.Center(70, 90), LocalAngle = -20,
            Components = [new Image { Box = new(Color.White.WithAlpha(0.45f)), TakesPointer = false }],
        };
        var shine = new Shine { shine = stripe, localXRange = new(-330, 330), speed = 0.45f, shineTransformOnlyActiveDuringAnimation = true };
        var fill = new Image { Box = new(Color.Parse("#3DDC97")) { FillBelow = Color.Parse("#2CC583"), Radius = 28 }, TakesPointer = false };
        yield return new("Track")
        {
            Area = Area.Top(Top, 552, 68),
            Components = [new Image { Box = new(Looks.Ink) { Radius = 34, Outline = Looks.Edge, OutlineWidth = 4 }, TakesPointer = false }],
            Children =
            [
                new("Bar")
                {
                    Area = Area.Fill(6),
                    Components = [fill, new Mask { Radius = 28 }, shine, new ProgressBar { shine = shine }],
                    Children = [stripe],
                },
            ],
        };
    }
}
