namespace Pelmora.Engine;

/// <summary>The game's random source; give it a seed to see the same game again.</summary>
public static class Chance
{
    static Random random = new();

    static Chance() => App.OnReset(() => random = new());

    /// <summary>Starts a sequence that is always the same for a seed.</summary>
    public static void Seed(int seed) => random = new(seed);

    /// <summary>A random whole number, from the first limit up to, but without, the second.</summary>
    public static int Int(int from, int below) => random.Next(from, below);

    /// <summary>A random number between two others.</summary>
    public static float Float(float from, float to) => from + (to - from) * random.NextSingle();

    /// <summary>A random point of a rectangle.</summary>
    public static Vector2 Point(Rect area) => new(Float(area.Min.X, area.Max.X), Float(area.Min.Y, area.Max.Y));
}
