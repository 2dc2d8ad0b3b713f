namespace TovraSDK;

/// <summary>Writes the time that is left: "1d 2h 5min ", and in the last minute "42s".</summary>
sealed class Countdown
{
    long seconds = -1;
    string text = "";

    /// <summary>The text for a length of time.</summary>
    public static string Format(TimeSpan left) => left.TotalMinutes < 1
        ? $"{left.Seconds}s"
        : $"{Part(left.Days, "d")}{Part(left.Hours, "h")}{Part(left.Minutes, "min")}";

    /// <summary>Writes the time until a moment, in milliseconds since 1970, into labels; false when that has passed.</summary>
    public bool Show(long until, params ReadOnlySpan<Label> labels)
    {
        var left = DateTimeOffset.FromUnixTimeMilliseconds(until) - App.Clock.GetUtcNow();
        if (left < TimeSpan.Zero) return false;
        // A text is made once a second; a label may have come into view in the meantime.
        if (seconds != (long)left.TotalSeconds) (seconds, text) = ((long)left.TotalSeconds, Format(left));
        foreach (var label in labels) label.Text = text;
        return true;
    }

    static string Part(int number, string unit) => number > 0 ? $"{number}{unit} " : "";
}
