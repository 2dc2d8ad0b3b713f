using System.Globalization;

namespace Pelmora.Server;

/// <summary>How pages name a day.</summary>
static class Day
{
    /// <summary>"Today", "Yesterday", or its date.</summary>
    public static string Name(DateOnly day, DateOnly today) => (today.DayNumber - day.DayNumber) switch
    {
        0 => "Today",
        1 => "Yesterday",
        _ => day.ToString("MMMM d", CultureInfo.InvariantCulture),
    };
}
