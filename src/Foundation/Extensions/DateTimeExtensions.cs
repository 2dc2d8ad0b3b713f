namespace RizizeZUZ;

/// <summary>Comparing moments.</summary>
public static class DateTimeExtensions
{
    /// <summary>Whether two moments are no further apart than <paramref name="epsilon"/>.</summary>
    public static bool Approximately(this DateTime us, DateTime other, TimeSpan epsilon) => (us - other).Duration() <= epsilon;
}
