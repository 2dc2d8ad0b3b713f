namespace Pelmora.Engine;

/// <summary>Many particles at one moment; a plain number is a burst at the start.</summary>
/// <param name="Count">How many particles come each time.</param>
/// <param name="At">Seconds after the start.</param>
/// <param name="Times">How often it happens.</param>
/// <param name="Every">Seconds from one time to the next.</param>
public readonly record struct Burst(int Count, float At = 0, int Times = 1, float Every = 0)
{
    public static implicit operator Burst(int count) => new(count);

    internal int Total => Count * Times;

    /// <summary>How many have come up to a time.</summary>
    internal int CountBy(float time)
    {
        if (time < At) return 0;
        return Every > 0 ? Count * (int)Math.Min(Times, 1 + (time - At) / Every) : Total;
    }
}
