namespace RizizeZUZ;

/// <summary>Comparing moments.</summary>
public static class DateTimeExtensions
{
    /// <summary>Whether two moments are at most this far apart.</summary>
    public static bool Approximately(this DateTime us, DateTime other, TimeSpan epsilon) => (us - other).Duration() <= epsilon;
}
