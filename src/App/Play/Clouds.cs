namespace Pelmora.Play;

/// <summary>
/// Two banks of evening clouds that meet in the middle of the screen and leave again. While they are there they drift, so slowly that
/// nobody sees when the next screen takes its time.
/// </summary>
static class Clouds
{
    const float Seconds = 0.55f, Apart = 620, Most = 300, Wide = 10_000;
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
        Components = [new Place { Side = side }],
        Children =
        [
            new("Behind") { Area = Area.Center(Wide, 2600, side * (Wide / 2 + Most)), Components = [new Image { Box = new(Looks.Panel) }] },
            .. Rows.Select((row, i) => new SceneObject("Row") { Area = Area.Center(1, 1, 0, row.Y), Components = [new Drifting { Turn = i % 2 * MathF.PI }], Children = [.. Row(side, row)] }),
        ],
    };

    public static Timeline Come(SceneObject left, SceneObject right) => Move(left, right, 0, Ease.OutCubic);

    public static Timeline Leave(SceneObject left, SceneObject right) => Move(left, right, 1, Ease.InQuad);

    static Timeline Move(SceneObject left, SceneObject right, float away, Func<float, float> ease) => new Timeline()
        .At(0, Whoosh)
        .At(0, left.Get<Place>()!.Move(away, ease))
        .At(0, right.Get<Place>()!.Move(away, ease));

    static void Whoosh() => SoundEffects.Group.Play(Assets.Sound(Sound));

    /// <summary>The clouds of a row, up to the edge of the window, without those that are there.</summary>
    static IEnumerable<SceneObject> Row(int side, (int Art, float Y, float Over, float Size) row, int there = 0)
    {
        for (var i = there; row.Size / 2 - row.Over + i * Apart is var x && x < Half + row.Size / 2; i++)
        {
            yield return new("Cloud")
            {
                Area = Area.Center(row.Size, row.Size * 0.62f, side * x),
                Components = [new Image { Sprite = new(Assets.Texture(Art[(row.Art + i) % Art.Length])), KeepsAspect = true, TakesPointer = false }],
            };
        }
    }

    /// <summary>Keeps a bank as wide as its half of the window, and out of that while it is away, also when the player makes the window wider.</summary>
    sealed class Place : Component
    {
        float reach = Half;

        public required int Side { get; init; }

        /// <summary>0 where the banks meet, 1 where nothing is seen of them.</summary>
        public float Away { get; private set; } = 1;

        public Timeline Move(float away, Func<float, float> ease) => Timeline.Change(() => Away, value => Away = value, away, Seconds, ease, from: 1 - away);

        protected override void LateStep()
        {
            Object.Area!.Position = new(Side * Away * (Half + Most), 0);
            if (Half <= reach) return;
            reach = Half;
            for (var i = 0; i < Rows.Length; i++)
            {
                var row = Object.Children[i + 1]; // Behind them lies their ground.
                foreach (var cloud in Row(Side, Rows[i], row.Children.Count)) row.Add(cloud);
            }
        }
    }

    /// <summary>Lets a row glide to and fro while anything of its bank is seen: a screen on which nothing moves costs nothing.</summary>
    sealed class Drifting : Component
    {
        const float Width = 26, Speed = 0.8f;

        public required float Turn { get; init; }

        protected override void Step()
        {
            if (Object.Parent!.Get<Place>()!.Away == 1) return;
            Object.Area!.Position = Object.Area.Position with { X = Width * MathF.Sin((float)Time.RealNow * Speed + Turn) };
        }
    }
}
