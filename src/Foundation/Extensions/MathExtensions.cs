namespace RizizeZUZ;

/// <summary>Rounding, what repeats, and comparing what was rounded.</summary>
public static class MathExtensions
{
    /// <summary>
    /// The smallest multiple that is not below the number; below zero the largest that is not above it. Zero is raised to the
    /// first multiple. Multiples of 0 count as those of 1.
    /// </summary>
    public static int GetNextMultipleOf(this int valueToBeIncreasedMaybe, int multipleOf)
    {
        if (multipleOf == 0) multipleOf = 1;
        return valueToBeIncreasedMaybe switch
        {
            0 => multipleOf,
            > 0 and var value => value + (multipleOf - value % multipleOf) % multipleOf,
            var value => value - (multipleOf + value % multipleOf) % multipleOf,
        };
    }

    /// <summary>The number as far as it goes beyond the last whole length, and 0 where there is no length.</summary>
    public static float Repeat(this float t, float length) => length > 0 ? Math.Clamp(t - MathF.Floor(t / length) * length, 0, length) : 0;

    /// <summary>Whether two numbers are the same but for rounding.</summary>
    public static bool Approximately(this float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8 * float.Epsilon);
}
