namespace Pelmora.Bench;

/// <summary>Somebody who plays in place of a person, the same way for the same seed.</summary>
abstract class SimulatedPlayer(int seed)
{
    readonly Random chance = new(Spread(seed));

    /// <summary>Seeds that follow each other begin with almost the same chance; spread out, they don't.</summary>
    public static int Spread(int seed) => unchecked(seed * (int)2654435761);

    /// <summary>Whether the player throws now; asked in each frame in which a knife waits.</summary>
    /// <param name="now">The seconds since the stage began.</param>
    /// <param name="angle">How far the target has turned, in degrees counter-clockwise.</param>
    /// <param name="knives">Where knives stick in it, in degrees counter-clockwise from the place that the next one hits.</param>
    public abstract bool Throws(float now, float angle, ReadOnlySpan<float> knives);

    /// <summary>By how much somebody misses who misses by less than this 19 times of 20.</summary>
    protected float Error(float most)
    {
        var (far, way) = (MathF.Sqrt(-2 * MathF.Log(1 - chance.NextSingle())), chance.NextSingle() * MathF.Tau);
        return most / 2 * far * MathF.Cos(way);
    }
}
