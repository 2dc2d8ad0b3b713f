namespace Pelmora.Engine;

/// <summary>A way from a start through points without corners.</summary>
static class SmoothPath
{
    /// <summary>The place after a part of the way, from 0 to 1.</summary>
    public static Vector2 At(Vector2 start, Vector2[] points, float progress)
    {
        if (points.Length == 0) return start;
        if (progress == 1) return points[^1];

        var whole = 0f;
        for (var i = 0; i < points.Length; i++) whole += Leg(i);
        var left = progress * whole;
        var leg = 0;
        while (leg < points.Length - 1 && left > Leg(leg)) left -= Leg(leg++);

        // A curve between two points that leaves each of them in the direction from its one neighbour to the other.
        var (from, to, length) = (Point(leg), Point(leg + 1), Leg(leg));
        if (length == 0) return to;
        var t = left / length;
        return Vector2.Lerp(from, to, Ease.Smooth(t)) + t * (1 - t) * length * ((1 - t) * Heading(leg) - t * Heading(leg + 1));

        Vector2 Point(int i) => i <= 0 ? start : points[Math.Min(i, points.Length) - 1];
        float Leg(int i) => Vector2.Distance(Point(i), Point(i + 1));
        Vector2 Heading(int i)
        {
            var way = Point(i + 1) - Point(i - 1);
            return way == default ? default : Vector2.Normalize(way);
        }
    }
}
