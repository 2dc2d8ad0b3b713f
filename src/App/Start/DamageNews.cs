using System.Globalization;

namespace Pelmora.Start;

/// <summary>Tells the player that something they had saved was damaged, and what has become of it.</summary>
static class DamageNews
{
    /// <summary>Tells of it, across scenes.</summary>
    /// <param name="what">What it was, in the plural, as it stands within a sentence.</param>
    /// <param name="copyOf">When the copy was made that has taken its place; null when there was none.</param>
    public static void Tell(string what, DateTimeOffset? copyOf)
    {
        var title = $"{char.ToUpperInvariant(what[0])}{what[1..]} {(copyOf is null ? "lost" : "restored")}";
        Alert.Tell(title, $"Your saved {what} were damaged, " + (copyOf is { } time
            ? $"so we brought back a copy from {App.LocalTime(time).ToString("MMMM d, h:mm tt", CultureInfo.InvariantCulture)}. What you earned after that is missing. Sorry!"
            : "and there was no copy to bring back. You start again from zero. We're very sorry!"));
    }

    /// <summary>Tells of the game's own things: apples, knives, the best score. They lie in the preferences.</summary>
    public static void TellOfPreferences()
    {
        if (Preferences.Repair is { } repair) Tell("apples and knives", repair.CopyOf);
    }
}
