namespace Pelmora.Engine;

/// <summary>The room between two outlines and the direction across it, from the first to the second. Below zero they overlap.</summary>
readonly record struct Gap(float Width, Vector2 Normal)
{
    /// <summary>The room as seen along one direction: never more than there is.</summary>
    public static Gap Along(Vector2 direction, in Outline a, in Outline b) =>
        new(-b.Reach(-direction) - a.Reach(direction), direction);

    /// <summary>The true gap: it lies across an edge of either outline or from corner to corner.</summary>
    public static Gap Between(in Outline a, in Outline b)
    {
        var best = Along(Vector2.UnitY, a, b);
        var corners = (Way: Vector2.Zero, Square: float.MaxValue);
        for (int i = 0; i < 4; i++)
        {
            int next = (i + 1) & 3;
            Widen(ref best, new(a.Y[next] - a.Y[i], a.X[i] - a.X[next]), a, b);
            Widen(ref best, new(b.Y[next] - b.Y[i], b.X[i] - b.X[next]), a, b);
            for (int j = 0; j < 4; j++)
            {
                var way = new Vector2(b.X[j] - a.X[i], b.Y[j] - a.Y[i]);
                if (way.LengthSquared() < corners.Square) corners = (way, way.LengthSquared());
            }
        }
        Widen(ref best, corners.Way, a, b);
        return best;
    }

    static void Widen(ref Gap best, Vector2 way, in Outline a, in Outline b)
    {
        float length = way.Length();
        if (length < 1e-6f) return;
        var gap = Along(way / length, a, b);
        if (gap.Width > best.Width) best = gap;
    }

    /// <summary>Where two touching outlines meet: the middle of what their facing sides share.</summary>
    public Vector2 Meeting(in Outline a, in Outline b)
    {
        var side = new Vector2(-Normal.Y, Normal.X);
        var (lowA, highA) = Facing(a, Normal, side);
        var (lowB, highB) = Facing(b, -Normal, side);
        float middle = (MathF.Max(lowA, lowB) + MathF.Min(highA, highB)) / 2;
        return Normal * a.Reach(Normal) + side * middle;
    }

    static (float Low, float High) Facing(in Outline outline, Vector2 direction, Vector2 side)
    {
        var (depth, place) = (outline.Along(direction), outline.Along(side));
        float front = Outline.Highest(depth) - Sweep.Near;
        var (low, high) = (float.MaxValue, float.MinValue);
        for (int i = 0; i < 4; i++)
            if (depth[i] >= front) (low, high) = (MathF.Min(low, place[i]), MathF.Max(high, place[i]));
        return (low, high);
    }
}
