/*
 * Checks Sweep.First, which finds when two outlines moving from a start to an end pose first
 * touch. A table of hand-worked flights fixes distance and direction, one case fixes the point of
 * contact, and a random test compares the result with a plain search in small steps. No scene is
 * needed: Box and Circle build the outlines directly.
 */
namespace Engine.Tests.Contacts;

public class SweepTests
{
    /// <summary>
    /// Rotation comes before translation, so a box turns about its own middle and not about the
    /// origin.
    /// </summary>
    static Outline Box(float x, float y, float width, float height, float angle = 0) =>
        Outline.Box(default, new(width, height), Matrix3x2.CreateRotation(angle * MathF.PI / 180) * Matrix3x2.CreateTranslation(x, y));

    static Outline Circle(float x, float y, float radius) => Outline.Circle(radius, Matrix3x2.CreateTranslation(x, y));

    [Fact]
    public void Finds_the_first_touch()
    {
        // The root of one half serves twice: it is how far the unit circle stops before a corner
        // met at 45 degrees, and half of the diagonal reach of a turned box with side 2, √2 =
        // 1.414.
        float half = MathF.Sqrt(0.5f);
        Vector2 up = new(0, 1), right = new(1, 0);

        // What flies, which way, what is in its way, how far it comes (null: past it), and the direction to what it meets.
        (string Flight, Outline Thrown, Vector2 Way, Outline Still, float? Comes, Vector2 Normal)[] flights =
        [
            ("box up to a circle", Box(0, -5, 0.1f, 2), up * 30, Circle(0, 0, 1), 3, up),
            ("through a thin sheet", Box(0, 0, 0.1f, 0.2f), up * 500, Box(0, 5.005f, 3, 0.01f), 4.9f, up),
            ("circle to circle", Circle(0, 0, 1), right * 100, Circle(10, 0, 1), 8, right),
            ("past a corner", Circle(0, 0, 1), right * 20, Box(10, 2.01f, 2, 2), null, default),
            ("onto a corner", Circle(0, 0, 1), right * 20, Box(11, 1 + half, 2, 2), 10 - half, new(half, half)),
            ("onto a turned box", Box(0, 0, 1, 1), right * 40, Box(10, 0, 2, 2, 45), 9.5f - 2 * half, right),
            ("away from a neighbour", Circle(0, 0, 1), right * -5, Circle(2.01f, 0, 1), null, default),
            ("from the inside", Circle(0, 0, 0.1f), right * 5, Box(0.4f, 0, 1, 2), 0, right),
            ("not far enough", Box(0, 0, 1, 1), up * 8.9f, Box(0, 10, 1, 1), null, default),
        ];

        foreach (var (flight, thrown, way, still, comes, normal) in flights)
        {
            // Start and end are the same for the second outline, so it stands still.
            var hit = Sweep.First(thrown, thrown.Moved(way, 0, default), still, still);
            Assert.True(comes is null == hit is null, flight);
            if (hit is not { } impact) continue;
            // Time is a fraction of the way, so times the length it gives the distance flown.
            Assert.True(MathF.Abs(comes!.Value - impact.Time * way.Length()) < 0.0015f, $"{flight}: comes {impact.Time * way.Length()}");
            Assert.True(Vector2.Distance(normal, impact.Normal) < 0.01f, $"{flight}: {impact.Normal}");
        }
    }

    [Fact]
    public void Meets_in_the_middle_of_the_shared_side()
    {
        var box = Box(0, 0, 2, 1);
        var still = Box(1.5f, 5, 2, 1);
        var hit = Sweep.First(box, box.Moved(new(0, 10), 0, default), still, still)!.Value;
        // The sides overlap from x = 0.5 to 1, hence 0.75; the lower side of the upper box is at
        // 4.5.
        Assert.True(Vector2.Distance(new(0.75f, 4.5f), hit.Point) < 0.002f, $"{hit.Point}");
    }

    [Fact]
    public void Agrees_with_small_steps_on_random_ways()
    {
        const int steps = 100;
        // The fixed seed repeats the same rounds, so a failing round number can be looked up
        // again.
        var random = new Random(7);
        float Any(float reach) => (random.NextSingle() - 0.5f) * 2 * reach;
        Outline Thing() => random.Next(2) == 0 ? Circle(Any(4), Any(4), 0.1f + random.NextSingle())
            : Box(Any(4), Any(4), 0.05f + random.NextSingle(), 0.05f + 2 * random.NextSingle(), Any(180));

        for (int round = 0; round < 2000; round++)
        {
            var (a, b) = (Thing(), Thing());
            var (aEnd, bEnd) = (a.Moved(new(Any(6), Any(6)), Any(0.5f), default), b.Moved(new(Any(2), Any(2)), Any(0.5f), default));
            float Width(float time) => Gap.Between(Outline.Between(a, aEnd, time), Outline.Between(b, bEnd, time)).Width;
            // Ends as the first of 101 sampled moments without a gap, or as 101 if there is none.
            int first = 0;
            while (first <= steps && Width(first / (float)steps) > 0) first++;

            var hit = Sweep.First(a, aEnd, b, bEnd);
            // A missing hit makes the comparison false and so counts as missed. The reverse isn't
            // demanded, since a sweep may find a graze between two samples.
            if (first <= steps) Assert.True(hit?.Time <= first / (float)steps, $"round {round}: missed");
            // A hit at time 0 is left out: outlines that overlap from the start may lie deeper in
            // each other than Near.
            if (hit is { Time: > 0 } found) Assert.True(MathF.Abs(Width(found.Time)) <= Sweep.Near, $"round {round}: told too early or late");
        }
    }
}
