namespace Pelmora.Game;

/// <summary>The ribbon that tells of a new best: its letters hop, stars twinkle around it, and paper flies.</summary>
static class BestRibbon
{
    const string Ribbon = "art/scene/ribbon.png", Star = Sparkles.Picture;

    public static readonly string[] Pictures = [Ribbon, Star];

    // One letter after another leaves the line; then all of them rest.
    static readonly Curve hop = new((0, 0), (0.2f, 1), (0.4f, 0), (1, 0));

    public static SceneObject Build()
    {
        var text = new Label(Looks.Strong) { Text = "New best!", Size = 48, Color = Looks.Ink };
        return new("Best")
        {
            Area = Area.Center(560, 131),
            Components = [new Image { Sprite = Assets.Sprite(Ribbon) }],
            Children =
            [
                new("New best!")
                {
                    Area = Area.Fill(0, 0, 0, 6),
                    Components =
                    [
                        text,
                        new TextAnimateCurve { label = text, curve = hop.At, amplitudeMultiplier = 11, speed = 0.6f, rotationDampeningFactor = 0.5f, useUnscaledTime = true },
                    ],
                },
                Paper(-280, (95, 150)), Paper(280, (30, 85)),
                Twinkle(90, -256, 50), Twinkle(64, 214, 66), Twinkle(80, 282, -34),
            ],
        };
    }

    /// <summary>Paper that shoots out at one end of the ribbon, as soon as that is there; in a wide window it flies on beside the picture.</summary>
    static SceneObject Paper(float x, Spread direction)
    {
        var paper = Confetti.Burst(0, (900, 2400), atOnce: true);
        (paper.Direction, paper.Bursts) = (direction, [new(32, At: ResultPopup.Paper)]);
        return new("Paper") { Area = Area.Center(1, 1, x), Components = [new Canvas { HasOwnOrder = true, FillsWindow = true }, paper] };
    }

    static SceneObject Twinkle(float size, float x, float y) => new("Star")
    {
        Area = Area.Center(size, size, x, y),
        Components =
        [
            new Image { Sprite = Assets.Sprite(Star), TakesPointer = false },
            new TwinkleStarEffect { scaleCurve = Ease.OutQuad, alphaCurve = Ease.Smooth, rotationCurve = static way => way / 8, effectLengthSeconds = 0.9f, randomizeStart = true },
        ],
    };
}
