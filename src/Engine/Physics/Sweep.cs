namespace Pelmora.Engine;

/// <summary>The first touch of two moving outlines: when (0 to 1 of their way), where, and the direction from first to second.</summary>
readonly record struct Impact(float Time, Vector2 Point, Vector2 Normal);

/// <summary>Finds when two moving outlines first touch, however fast and thin they are.</summary>
static class Sweep
{
    /// <summary>Things this near touch.</summary>
    public const float Near = 0.001f;

    // Far more than ever needed: what is still closing in by then is as good as there.
    const int MostRounds = 50;

    /// <summary>The first touch on the ways of both, or null. What touches at the start has its impact at 0.</summary>
    public static Impact? First(in Outline a, in Outline aEnd, in Outline b, in Outline bEnd)
    {
        float time = 0;
        for (int round = 1; ; round++)
        {
            var (nowA, nowB) = (Outline.Between(a, aEnd, time), Outline.Between(b, bEnd, time));
            var gap = Gap.Between(nowA, nowB);
            if (gap.Width <= Near || round == MostRounds) return new(time, gap.Meeting(nowA, nowB), gap.Normal);

            // Corners go straight, so along this direction the gap can't close faster than its fastest pair of them.
            float closing = Speed(a, aEnd, gap.Normal) + Speed(b, bEnd, -gap.Normal);
            if (closing * (1 - time) < gap.Width - Near) return null;
            time = MathF.Min(1, time + (gap.Width - Near / 2) / closing);
        }
    }

    static float Speed(in Outline from, in Outline to, Vector2 direction) =>
        new Outline(to.X - from.X, to.Y - from.Y, to.Radius - from.Radius).Reach(direction);
}
