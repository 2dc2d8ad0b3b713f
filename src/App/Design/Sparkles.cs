namespace Pelmora.Design;

/// <summary>Stars that light up around something precious, and go out.</summary>
static class Sparkles
{
    public const string Picture = "art/bits/spark.png";

    /// <summary>Stars all over some room, so many a second, and at most so many at once.</summary>
    public static SceneObject Build(Vector2 room, float rate, int most, Spread size, float y = 0) => new("Sparkles")
    {
        Area = Area.Center(100, 100, 0, y),
        Components =
        [
            new ParticleSystem
            {
                Sprites = [Assets.Sprite(Picture)], Rate = rate, Loops = true, Max = most, RealTime = true, Shape = Shape.Box(room.X, room.Y),
                Lifetime = (0.8f, 1.6f), Size = size, SizeOverLife = age => MathF.Sin(age * MathF.PI), Spin = (-60, 60),
            },
        ],
    };
}
