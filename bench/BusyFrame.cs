namespace Pelmora.Bench;

/// <summary>Frames with a lot to see, run by the engine and drawn by hand in turns.</summary>
static class BusyFrame
{
    public const int Knives = 200, Texts = 40, Sparks = 200;
    const int WarmUp = 200, Frames = 600;

    /// <summary>How much longer the engine takes: stepping and painting against moving and drawing.</summary>
    public static double Time()
    {
        using var stage = new Stage(Scene());
        var bare = new BareFrame();
        for (var i = 0; i < WarmUp; i++) Compare();
        return Median.Of(Enumerable.Range(0, Frames).Select(_ => Compare()));

        double Compare()
        {
            var start = Stopwatch.GetTimestamp();
            stage.Frame();
            var middle = Stopwatch.GetTimestamp();
            stage.Present(bare.Draw);
            return (double)(middle - start) / (Stopwatch.GetTimestamp() - middle);
        }
    }

    public static Vector2 KnifePlace(int i) => new(i % 10 * 0.5f - 2.25f, i / 10 * 0.45f - 4.3f);

    public static string Text(int i) => $"Points: {i * 37}";

    static SceneObject[] Scene() =>
    [
        Art.Camera,
        .. Enumerable.Range(0, Knives).Select(i => new SceneObject("Knife")
        {
            LocalPosition = KnifePlace(i), LocalDepth = 2,
            Components = [new SpriteRenderer { Sprite = Art.Knife }, new Drift()],
        }),
        new("Sparks")
        {
            LocalDepth = 1,
            Components = [new ParticleSystem { Sprites = [Art.Spark], Bursts = [Sparks], Lifetime = 1000, Size = 0.16f, Speed = 0.01f, Spin = 90, Shape = Shape.Box(5, 9) }],
        },
        new("Canvas")
        {
            Components = [new Canvas()],
            Children = [.. Enumerable.Range(0, Texts).Select(i => new SceneObject("Points")
            {
                Area = Area.Center(400, 60, i % 2 * 500 - 250, 870 - i / 2 * 90),
                Components = [new Label { Text = Text(i) }],
            })],
        },
    ];

    sealed class Drift : Component
    {
        protected override void Step()
        {
            Object.LocalPosition += new Vector2(0.01f * Engine.Time.Delta);
            Object.LocalAngle += 90 * Engine.Time.Delta;
        }
    }
}
