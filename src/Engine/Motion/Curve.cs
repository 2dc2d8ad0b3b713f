namespace Pelmora.Engine;

/// <summary>
/// An own curve through keys, given in order of time. It is smooth and never leaves the range between two
/// neighbouring keys; before the first and after the last key it keeps their values.
/// </summary>
public sealed class Curve(params (float Time, float Value)[] keys)
{
    /// <summary>Joins the keys by straight lines.</summary>
    public bool Straight { get; init; }

    /// <summary>The value at a time.</summary>
    public float At(float time)
    {
        var next = 0;
        while (next < keys.Length && keys[next].Time <= time) next++;
        if (next == 0) return keys.Length > 0 ? keys[0].Value : 0;
        if (next == keys.Length) return keys[^1].Value;

        var (from, to) = (keys[next - 1], keys[next]);
        var width = to.Time - from.Time;
        var t = (time - from.Time) / width;
        if (Straight) return float.Lerp(from.Value, to.Value, t);
        return float.Lerp(from.Value, to.Value, Ease.Smooth(t))
            + t * (1 - t) * width * ((1 - t) * Slope(next - 1) - t * Slope(next));
    }

    // Flat at the ends and wherever the curve turns round, else the harmonic mean of both sides.
    float Slope(int key)
    {
        if (key == 0 || key == keys.Length - 1) return 0;
        var (before, after) = (Rise(key - 1), Rise(key));
        return before * after is > 0 and < float.PositiveInfinity ? 2 * before * after / (before + after) : 0;
    }

    float Rise(int key) => (keys[key + 1].Value - keys[key].Value) / (keys[key + 1].Time - keys[key].Time);
}
