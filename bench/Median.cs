namespace Pelmora.Bench;

/// <summary>The middle of many measurements, which a busy machine moves least.</summary>
static class Median
{
    public static double Of(IEnumerable<double> values)
    {
        double[] sorted = [.. values.Order()];
        return sorted[sorted.Length / 2];
    }
}
