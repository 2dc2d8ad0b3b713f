namespace Pelmora.Engine;

public sealed partial class ParticleSystem
{
    /// <inheritdoc/>
    public override Rect Bounds
    {
        get
        {
            if (count == 0) return default;
            var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
            foreach (ref readonly var particle in Live)
            {
                var reach = new Vector2(SizeOf(particle) * 1.5f);   // also when it is turned about a corner
                (min, max) = (Vector2.Min(min, particle.Position - reach), Vector2.Max(max, particle.Position + reach));
            }
            return Rect.Between(min, max).Transform(Space);
        }
    }

    /// <inheritdoc/>
    protected override void Paint(Painter painter)
    {
        if (Sprites.Length == 0) return;
        var before = painter.World;
        var space = InWorld ? Space : before;
        foreach (ref readonly var particle in Live)
        {
            var sprite = Sprites[Wrap((int)MathF.Floor(particle.Frame), Sprites.Length)];
            var size = sprite.Part.Size * (SizeOf(particle) / MathF.Max(sprite.Part.Width, sprite.Part.Height));
            var across = Shape.Towards(particle.Angle);
            painter.World = new Matrix3x2(across.X, across.Y, -across.Y, across.X, particle.Position.X, particle.Position.Y) * space;
            var tint = ColorOverLife is null ? particle.Color : particle.Color * ColorOverLife(particle.Age);
            painter.Image(sprite, new(-sprite.Pivot.X * size.X, -sprite.Pivot.Y * size.Y, size.X, size.Y), tint, Material);
        }
        painter.World = before;
    }

    static int Wrap(int number, int count) => (number % count + count) % count;

    float SizeOf(in Particle particle) => SizeOverLife is null ? particle.Size : particle.Size * SizeOverLife(particle.Age);
}
