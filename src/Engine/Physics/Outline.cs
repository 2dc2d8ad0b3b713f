namespace Pelmora.Engine;

/// <summary>A collider as it lies in the world: four corners, rounded by a radius. A circle has all four in its centre.</summary>
readonly record struct Outline(Vector4 X, Vector4 Y, float Radius)
{
    public static Outline Box(Vector2 center, Vector2 size, in Matrix3x2 world)
    {
        var x = new Vector4(center.X) + new Vector4(-0.5f, 0.5f, 0.5f, -0.5f) * size.X;
        var y = new Vector4(center.Y) + new Vector4(-0.5f, -0.5f, 0.5f, 0.5f) * size.Y;
        return new(
            x * world.M11 + y * world.M21 + new Vector4(world.M31),
            x * world.M12 + y * world.M22 + new Vector4(world.M32), 0);
    }

    public static Outline Circle(float radius, in Matrix3x2 world)
    {
        float scale = MathF.Max(new Vector2(world.M11, world.M12).Length(), new Vector2(world.M21, world.M22).Length());
        return new(new Vector4(world.M31), new Vector4(world.M32), radius * scale);
    }

    /// <summary>This outline turned about a pivot (radians), then moved.</summary>
    public Outline Moved(Vector2 way, float turn, Vector2 pivot)
    {
        var (sin, cos) = MathF.SinCos(turn);
        var (x, y) = (X - new Vector4(pivot.X), Y - new Vector4(pivot.Y));
        return this with
        {
            X = x * cos - y * sin + new Vector4(pivot.X + way.X),
            Y = x * sin + y * cos + new Vector4(pivot.Y + way.Y),
        };
    }

    /// <summary>The outline on its way from one place to another: each corner goes straight.</summary>
    public static Outline Between(in Outline from, in Outline to, float part) => new(
        Vector4.Lerp(from.X, to.X, part), Vector4.Lerp(from.Y, to.Y, part), float.Lerp(from.Radius, to.Radius, part));

    /// <summary>The upright rectangle that holds the outline on its whole way from one place to another.</summary>
    public static Rect Zone(in Outline from, in Outline to)
    {
        var (lowX, lowY) = (-Vector4.Min(from.X, to.X), -Vector4.Min(from.Y, to.Y));
        var (highX, highY) = (Vector4.Max(from.X, to.X), Vector4.Max(from.Y, to.Y));
        var rim = new Vector2(MathF.Max(from.Radius, to.Radius) + Sweep.Near);
        return Rect.Between(-new Vector2(Highest(lowX), Highest(lowY)) - rim, new Vector2(Highest(highX), Highest(highY)) + rim);
    }

    /// <summary>How far a point lies outside the outline, below 0 inside, and the way out.</summary>
    public float DistanceTo(Vector2 point, out Vector2 outwards)
    {
        var middle = new Vector2(Vector4.Dot(X, new(0.25f)), Vector4.Dot(Y, new(0.25f)));
        outwards = point == middle ? Vector2.UnitY : Vector2.Normalize(point - middle);
        var farthest = Radius > 0 ? Vector2.Distance(point, middle) : float.NegativeInfinity;
        for (var i = 0; i < 4 && Radius <= 0; i++)
        {
            var (from, to) = (new Vector2(X[i], Y[i]), new Vector2(X[(i + 1) % 4], Y[(i + 1) % 4]));
            if (from == to) return float.PositiveInfinity; // Without a size there is no inside.
            var normal = Vector2.Normalize(new(to.Y - from.Y, from.X - to.X));
            if (Vector2.Dot(from - middle, normal) < 0) normal = -normal;
            if (Vector2.Dot(point - from, normal) is var distance && distance > farthest) (farthest, outwards) = (distance, normal);
        }
        return farthest - Radius;
    }

    /// <summary>How far the outline reaches in a direction.</summary>
    public float Reach(Vector2 direction) => Highest(Along(direction)) + Radius;

    /// <summary>Where the corners lie along a direction.</summary>
    public Vector4 Along(Vector2 direction) => X * direction.X + Y * direction.Y;

    public static float Highest(Vector4 v) => MathF.Max(MathF.Max(v.X, v.Y), MathF.Max(v.Z, v.W));
}
