using System.Globalization;

namespace Pelmora.Server;

/// <summary>How pages name a day.</summary>
static class Day
{
    /// <summary>"Today", "Yesterday", or its date.</summary>
    public static string Name(DateTimeOffset time, DateTimeOffset now) => Name(Of(time), now);

    /// <inheritdoc cref="Name(DateTimeOffset, DateTimeOffset)"/>
    public static string Name(DateOnly day, DateTimeOffset now) => (Of(now).DayNumber - day.DayNumber) switch
    {
        0 => "Today",
        1 => "Yesterday",
        _ => day.ToString("d MMMM", CultureInfo.InvariantCulture),
    };

    /// <summary>The day of a moment, from midnight to midnight UTC.</summary>
    public static DateOnly Of(DateTimeOffset time) => DateOnly.FromDateTime(time.UtcDateTime);
}
