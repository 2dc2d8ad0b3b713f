namespace Pelmora.Play;

/// <summary>
/// Two banks of evening clouds that meet in the middle of the screen and leave again. While they are there they drift, so slowly that
/// nobody sees when the next screen takes its time.
/// </summary>
static class Clouds
{
    const float Seconds = 0.55f, Apart = 620, Most = 300;
    const string Sound = "sound/clouds.wav";

    static readonly string[] Art = ["art/scene/cloud-1.png", "art/scene/cloud-2.png", "art/scene/cloud-3.png"];

    // The rows, each before the one above: picture, height, how far it reaches over the middle, size. A tall window shows the outer ones.
    static readonly (int Art, float Y, float Over, float Size)[] Rows =
    [
        (0, 1200, 270, 1000), (0, 880, 220, 820), (1, 600, 270, 860), (2, 330, 230, 820), (0, 50, 270, 880), (1, -230, 220, 820), (2, -510, 270, 860), (0, -800, 230, 860), (1, -1090, 270, 860),
    ];

    public static IEnumerable<string> Files => [.. Art, Sound];

    // From the middle to the edge of the window, which may be wider than the picture.
    static float Half => Screen.Window.Width / MathF.Min(Screen.Size.X / Canvas.Reference.X, Screen.Size.Y / Canvas.Reference.Y) / 2;

    public static SceneObject Bank(int side) => new(side < 0 ? "Left" : "Right")
    {
        Area = Area.Center(1, 1, side * (Half + Most)),
        Children =
        [
            new("Behind") { Area = Area.Center(Half, 2600, side * (Half / 2 + Most)), Components = [new Image { Box = new(Looks.Panel) }] },
            .. Rows.Select((row, i) => new SceneObject("Row") { Area = Area.Center(1, 1, 0, row.Y), Components = [new Drifting { Turn = i % 2 * MathF.PI }], Children = [.. Row(side, row)] }),
        ],
    };

    public static Timeline Come(SceneObject left, SceneObject right) => new Timeline()
        .At(0, Whoosh)
        .At(0, left.MoveToX(0, Seconds, Ease.OutCubic, from: -Half - Most))
        .At(0, right.MoveToX(0, Seconds, Ease.OutCubic, from: Half + Most));

    public static Timeline Leave(SceneObject left, SceneObject right) => new Timeline()
        .At(0, Whoosh)
        .At(0, left.MoveToX(-Half - Most, Seconds, Ease.InQuad, from: 0))
        .At(0, right.MoveToX(Half + Most, Seconds, Ease.InQuad, from: 0));

    static void Whoosh() => SoundEffects.Group.Play(Assets.Sound(Sound));

    static IEnumerable<SceneObject> Row(int side, (int Art, float Y, float Over, float Size) row)
    {
        for (var (x, art) = (row.Size / 2 - row.Over, row.Art); x < Half + row.Size / 2; x += Apart, art++)
        {
            yield return new("Cloud")
            {
                Area = Area.Center(row.Size, row.Size * 0.62f, side * x),
                Components = [new Image { Sprite = new(Assets.Texture(Art[art % Art.Length])), KeepsAspect = true, TakesPointer = false }],
            };
        }
    }

    /// <summary>Lets a row glide to and fro while anything of its bank is seen: a screen on which nothing moves costs nothing.</summary>
    sealed class Drifting : Component
    {
        const float Width = 26, Speed = 0.8f;

        public required float Turn { get; init; }

        protected override void Step()
        {
            if (MathF.Abs(Object.Parent!.Area!.Position.X) >= Half + Most) return;
            Object.Area!.Position = Object.Area.Position with { X = Width * MathF.Sin((float)Time.RealNow * Speed + Turn) };
        }
    }
}
