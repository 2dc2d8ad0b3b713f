namespace Pelmora.Engine;

public sealed partial class ParticleSystem
{
    // Where the particles are: in the object's coordinates, or in those of the canvas or the world around it.
    Matrix3x2 Space => !InWorld ? Object.World : GetInParents<Canvas>(inactiveToo: true)?.Root.Object.World ?? Matrix3x2.Identity;

    // Gravity pulls the same way in the picture, however the object is turned, and as much more strongly as the object is larger.
    Vector2 Pull => Gravity != 0 && Matrix3x2.Invert(Space, out var back)
        ? Vector2.TransformNormal(Physics.Gravity * (Gravity * ScaleOf(Object.World)), back)
        : Vector2.Zero;

    static float ScaleOf(in Matrix3x2 matrix) => MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));

    void Add(int number)
    {
        number = Math.Min(number, Max - count);
        if (number <= 0) return;
        if (count + number > particles.Length) Array.Resize(ref particles, Math.Min(Max, Math.Max(count + number, particles.Length * 2 + 8)));
        var way = InWorld && Matrix3x2.Invert(Space, out var back) ? Object.World * back : Matrix3x2.Identity;
        var turn = float.RadiansToDegrees(MathF.Atan2(way.M12, way.M11));
        for (var i = 0; i < number; i++)
        {
            // Particles that come together share the room evenly: pure chance leaves holes.
            var part = (i + Chance.Float(0, 1)) / number;
            var place = Shape.Draw(part);
            var towards = place == Vector2.Zero ? Shape.Towards((Direction ?? (0, 360)).At(part))
                : Direction is { } direction ? Shape.Towards(direction.Draw()) : Vector2.Normalize(place);
            var lifetime = Lifetime.Draw();
            particles[count++] = new()
            {
                Position = Vector2.Transform(place, way),
                Velocity = Vector2.TransformNormal(towards * Speed.Draw(), way),
                Lifetime = lifetime,
                TimeLeft = lifetime,
                Size = Size.Draw() * ScaleOf(way),
                Color = Colors.Length > 0 ? Colors[Chance.Int(0, Colors.Length)] : Color.White,
                Angle = Angle.Draw() + turn,
                Spin = Spin.Draw(),
                Frame = FirstSprite ?? Chance.Int(0, Math.Max(Sprites.Length, 1)),
            };
        }
    }
}
