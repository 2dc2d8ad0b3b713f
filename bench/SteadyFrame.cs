/*
 * Measures how many bytes the main thread allocates per frame while sprites, particles, physics,
 * tweens, timers, coroutines and a panel of controls are all at work. Bytes puts the whole scene
 * on a Stage, lets 600 frames pass so that one-time allocations are over, and averages the next
 * 1200. With a goal of 0, a single allocation of 1200 bytes in those frames already shows as 1
 * byte. The small components at the end keep their objects busy without input.
 */
namespace Pelmora.Bench;

/// <summary>A scene in which everything moves, but nothing comes, goes or gets another text.</summary>
static class SteadyFrame
{
    /// <summary>What a frame leaves to the garbage collector.</summary>
    public static double Bytes()
    {
        using var stage = new Stage([Art.Camera, Swing(), Sparks(), .. Ball(), .. Knives(), Panel()]);
        return stage.BytesOfFrame(warmUp: 600, frames: 1200);
    }

    static SceneObject Swing()
    {
        var swing = new SceneObject("Swing") { LocalPosition = new(0, 4), LocalDepth = 1, Components = [new SpriteRenderer { Sprite = Art.Knife }] };
        // Added after the object is made, because the tweens in its states need that object as
        // their target. Each state leads to the other, so the swing doesn't come to rest.
        swing.Add(new Animator
        {
            States =
            [
                new State("Left", swing.TurnTo(40, 0.3f, Ease.InOutSine)).To("Right"),
                new State("Right", swing.TurnTo(-40, 0.3f, Ease.InOutSine)).To("Left"),
            ],
        });
        return swing;
    }

    static SceneObject Sparks() => new("Sparks")
    {
        LocalDepth = 1,
        Components = [new ParticleSystem { Sprites = [Art.Spark], Rate = 50, Loops = true, Size = 0.16f, Speed = (1, 3) }],
    };

    /// <summary>
    /// The ball falls on the floor, and Bouncing throws it up again at each touch, so that contacts
    /// keep occurring.
    /// </summary>
    static SceneObject[] Ball() =>
    [
        new("Floor") { LocalPosition = new(0, -4), Components = [new BoxCollider { Size = new(5, 0.2f) }] },
        new("Ball")
        {
            LocalDepth = 1,
            Components = [new SpriteRenderer { Sprite = Art.Spark }, new CircleCollider { Radius = 0.08f }, new Body(), new Bouncing()],
        },
    ];

    /// <summary>
    /// Lays out five columns and four rows: knife 7 gets x = 7 % 5 - 2 = 0 and y = 7 / 5 - 2 = -1.
    /// The query is lazy and makes new objects whenever it is enumerated; Bytes does that once.
    /// </summary>
    static IEnumerable<SceneObject> Knives() => Enumerable.Range(0, 20).Select(i => new SceneObject("Knife")
    {
        LocalPosition = new(i % 5 - 2, i / 5 - 2), LocalDepth = 2,
        Components = [new SpriteRenderer { Sprite = Art.Knife }, new Restless()],
    });

    static SceneObject Panel() => new("Canvas")
    {
        Components = [new Canvas()],
        Children =
        [
            new("Panel")
            {
                // The four children are 346 high together, and three gaps of 40 make it 466, which
                // fits into 700.
                Area = Area.Center(900, 700),
                Components = [new Image { Box = new(Color.Parse("#3A2C80")) { FillBelow = Color.Black, Radius = 40, Outline = Color.White, OutlineWidth = 4 } }, new Column { Spacing = 40 }],
                Children =
                [
                    new("Title") { Area = Area.Center(800, 90), Components = [new Label { Text = "Stage <color=#FFD040>12</color>", Size = 72 }] },
                    new("Bar") { Area = Area.Center(400, 100), Components = [new Image { Sprite = Art.Knife }, new Filling()] },
                    new("Sound") { Area = Area.Center(136, 72), Components = [new Switch { On = true }] },
                    new("Name") { Area = Area.Center(600, 84), Components = [new TextInput { Text = "Ada Lovelace" }, new Focused()] },
                ],
            },
        ],
    };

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

        /// <summary>
        /// Scaled by the frame's length: at 60 frames a second it is 1.5 degrees a frame.
        /// </summary>
        protected override void Step() => Object.LocalAngle += 90 * Time.Delta;

        /// <summary>
        /// Goes through three kinds of wait in an endless loop, so the iterator is made once, in
        /// Started, and not again while frames are counted.
        /// </summary>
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
        /// <summary>
        /// Sets a fixed speed instead of reflecting the old one, so the bounces don't die down.
        /// </summary>
        protected override void Touched(Contact contact) => Get<Body>()!.Velocity = new(0, 8);
    }

    sealed class Filling : Component
    {
        /// <summary>
        /// Keeps the fraction of the second, so 2.75 gives 0.75, and the bar starts again from
        /// empty each second.
        /// </summary>
        protected override void Step() => Get<Image>()!.Fill = (float)(Time.Now % 1);
    }

    sealed class Focused : Component
    {
        protected override void Started() => Focus.Set(Get<TextInput>());
    }
}
