namespace Pelmora.Bench;

/// <summary>A scene in which much moves, but nothing comes, goes or gets another text.</summary>
static class SteadyFrame
{
    const int WarmUp = 600, Frames = 1200;

    /// <summary>What a frame leaves to the garbage collector.</summary>
    public static double Bytes()
    {
        using var stage = new Stage(Scene());
        for (var i = 0; i < WarmUp; i++) stage.Frame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++) stage.Frame();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Frames;
    }

    static SceneObject[] Scene()
    {
        var swing = new SceneObject("Swing") { LocalDepth = 1, Components = [new SpriteRenderer { Sprite = Art.Knife }] };
        swing.Add(new Animator
        {
            States =
            [
                new State("Left", swing.TurnTo(40, 0.3f, Ease.InOutSine)).To("Right"),
                new State("Right", swing.TurnTo(-40, 0.3f, Ease.InOutSine)).To("Left"),
            ],
        });
        return
        [
            Art.Camera,
            swing,
            .. Enumerable.Range(0, 20).Select(i => new SceneObject("Knife")
            {
                LocalPosition = new(i % 5 - 2, i / 5 - 2), LocalDepth = 2,
                Components = [new SpriteRenderer { Sprite = Art.Knife }, new Restless()],
            }),
            new("Wall") { LocalPosition = new(0, -4), Components = [new BoxCollider { Size = new(5, 0.2f) }] },
            new("Ball") { Components = [new CircleCollider { Radius = 0.2f }, new Body { Gravity = 0, Velocity = new(0, -2) }, new Bouncing()] },
            new("Sparks") { LocalDepth = 1, Components = [new ParticleSystem { Sprites = [Art.Spark], Rate = 50, Loops = true, Size = 0.16f, Speed = (1, 3) }] },
            new("Canvas")
            {
                Components = [new Canvas()],
                Children =
                [
                    new("Panel")
                    {
                        Area = Area.Center(900, 900),
                        Components = [new Image { Box = new(Color.Parse("#3A2C80")) { FillBelow = Color.Black, Radius = 40, Outline = Color.White, OutlineWidth = 4 } }, new Column { Spacing = 20 }],
                        Children =
                        [
                            new("Title") { Components = [new Label { Text = "Stage <color=#FFD040>12</color>", Size = 72 }] },
                            new("Bar") { Components = [new Image { Sprite = Art.Knife, Fill = 0.4f }] },
                            new("Yes") { Components = [new Image { Sprite = Art.Knife }, new Button()] },
                        ],
                    },
                ],
            },
        ];
    }

    /// <summary>Steps, tweens and waits.</summary>
    sealed class Restless : Component
    {
        int waits;

        protected override void Started()
        {
            Object.MoveTo(Object.LocalPosition + Vector2.One, 1, Ease.InOutQuad).AndBack().Repeat().Play();
            Object.FadeTo(0.5f, 0.7f).AndBack().Repeat().Play();
            Every(0.1f, () => waits++);
            Run(Count());
        }

        protected override void Step() => Object.LocalAngle += 90 * Time.Delta;

        IEnumerator<Wait> Count()
        {
            for (; ; waits++)
            {
                yield return Wait.NextFrame;
                yield return Wait.Seconds(0.2f);
                yield return Wait.EndOfFrame;
            }
        }
    }

    sealed class Bouncing : Component
    {
        protected override void Step()
        {
            if (MathF.Abs(Object.Position.Y) > 3) Get<Body>()!.Velocity = new(0, -2 * MathF.Sign(Object.Position.Y));
        }

        protected override void Touched(Contact contact) => Get<Body>()!.Velocity = new(0, 2);
    }
}
