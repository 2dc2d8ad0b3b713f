namespace TovraSDK;

/// <summary>How counts of points are written.</summary>
public static class Formatting
{
    // The first entry whose limit is above the value holds.
    static readonly (long Below, double Divisor, string Format)[] Short =
    [
        (10_000, 1, "#,0"),
        (100_000, 1e3, "0.##k"), (1_000_000, 1e3, "0.#k"),
        (100_000_000, 1e6, "0.##M"), (1_000_000_000, 1e6, "0.#M"),
        (10_000_000_000, 1e9, "0.##B"), (1_000_000_000_000, 1e9, "0.#B"),
        (10_000_000_000_000, 1e12, "0.##T"), (long.MaxValue, 1e12, "0.#T"),
    ];

    /// <summary>A number of points in groups of three digits: "1 234 567".</summary>
    public static string FormatTovraPoints(int points) => points.ToString("N0").Replace(',', ' ');

    /// <summary>A number in few characters: "12.35k".</summary>
    public static string TruncateWithSuffix(long value)
    {
        var (_, divisor, format) = Array.Find(Short, range => value < range.Below) is { Format: not null } found ? found : Short[^1];
        return (value / divisor).ToString(format);
    }
}
