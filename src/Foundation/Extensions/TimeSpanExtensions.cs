namespace RizizeZUZ;

/// <summary>Comparing lengths of time.</summary>
public static class TimeSpanExtensions
{
    /// <summary>Whether two times differ by no more than <paramref name="epsilon"/>.</summary>
    public static bool Approximately(this TimeSpan us, TimeSpan other, TimeSpan epsilon) => (us - other).Duration() <= epsilon;
}
