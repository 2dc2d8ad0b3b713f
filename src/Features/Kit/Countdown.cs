namespace TovraSDK;

/// <summary>
/// Writes the time that is left, by default as "1d 2h 5min ", and in the last minute as "42s". All that count do so in step, when
/// the clock's second changes. For a label that counts by itself there is <see cref="CountdownTimer"/>.
/// </summary>
sealed class Countdown(Func<TimeSpan, string>? format = null)
{
    (DateTime Until, long Second) shown;
    string text = "";

    /// <summary>The text for a length of time.</summary>
    public static string Format(TimeSpan left) => left.TotalMinutes < 1
        ? $"{left.Seconds}s"
        : $"{Part(left.Days, "d")}{Part(left.Hours, "h")}{Part(left.Minutes, "min")}";

    /// <summary>Writes the time until a moment, in milliseconds since 1970, into labels; false when that has passed.</summary>
    public bool Show(long until, params ReadOnlySpan<Label> labels) => Show(DateTimeOffset.FromUnixTimeMilliseconds(until).UtcDateTime, labels);

    /// <summary>Writes the time until a moment in universal time into labels; false when that has come.</summary>
    public bool Show(DateTime until, params ReadOnlySpan<Label> labels)
    {
        var now = App.Clock.GetUtcNow().UtcDateTime;
        if (now >= until) return false;
        // A text is made once a second; a label may have come into view in the meantime.
        var moment = (until, now.Ticks / TimeSpan.TicksPerSecond);
        if (shown != moment) (shown, text) = (moment, (format ?? Format)(until - now));
        foreach (var label in labels) label.Text = text;
        return true;
    }

    static string Part(int number, string unit) => number > 0 ? $"{number}{unit} " : "";
}
