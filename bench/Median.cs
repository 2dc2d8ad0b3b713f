namespace Pelmora.Bench;

/// <summary>The middle of many measurements, which a busy machine moves least.</summary>
static class Median
{
    public static double Of(IEnumerable<double> values) => values.Order().ToList() is var sorted ? sorted[sorted.Count / 2] : 0;
}
