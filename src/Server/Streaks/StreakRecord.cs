using System.Text.Json.Serialization;

namespace Pelmora.Server;

/// <summary>
/// The part of what is kept of a player that counts days: their quests, and the streak. A day ends at midnight where the player is, and costs tokens unless a
/// level was completed on it.
/// </summary>
abstract class StreakRecord(string name) : AccountRecord<Player>(name)
{
    const int MostDays = 100; // Without play, the last token that can be lost is gone after 57.

    /// <summary>What the player's clock shows more than UTC.</summary>
    public TimeSpan UtcOffset { get; set; }

    /// <summary>The day that it is for the player.</summary>
    public DateOnly Day { get; set; }

    /// <summary>The days that have been played or missed last. Some may be still to come: the clock was wrong, or a journey has led back to yesterday.</summary>
    public SortedDictionary<DateOnly, StreakDay> Days { get; set; } = [];

    public int StreakPoints { get; set; }

    public int StreakTokens { get; set; }

    public DateTimeOffset StreakRedeemableAt { get; set; }

    /// <inheritdoc cref="StreakDay.Levels"/>
    [JsonIgnore]
    public int Levels { get => Today.Levels; set => Today.Levels = value; }

    /// <inheritdoc cref="StreakDay.ClaimedQuests"/>
    [JsonIgnore]
    public HashSet<string> ClaimedQuests => Today.ClaimedQuests;

    [JsonIgnore]
    public StreakLevel Tier => Content.StreakLevels.Last(level => level.Tokens <= StreakTokens);

    /// <summary>Whether there is nothing above the tokens held.</summary>
    [JsonIgnore]
    public bool HasAllTokens => StreakTokens >= Content.MostTokens;

    /// <summary>What the days have cost that were missed since the last one that was played; this one doesn't count yet.</summary>
    [JsonIgnore]
    public int LostTokens => Days.Reverse().SkipWhile(day => day.Key >= Day).TakeWhile(day => day.Value.Levels == 0).Sum(day => day.Value.Cost);

    /// <summary>Tells where the player is now. The way east cuts a day short, or leaves one out: it costs nothing.</summary>
    public void Travel(TimeSpan utcOffset, DateTimeOffset now)
    {
        if (utcOffset == UtcOffset) return;
        var (isEast, yesterday) = (utcOffset > UtcOffset, Day.AddDays(-1));
        UtcOffset = utcOffset;
        Enter(DayOf(now));
        foreach (var (date, day) in Days) if (isEast && date >= yesterday && date < Day) day.Cost -= AddTokens(day.Cost);
    }

    /// <summary>The day of a moment, where the player is.</summary>
    public DateOnly DayOf(DateTimeOffset time) => DateOnly.FromDateTime(time.ToOffset(UtcOffset).DateTime);

    /// <summary>How long the day still lasts.</summary>
    public TimeSpan UntilMidnight(DateTimeOffset now) => TimeSpan.FromDays(1) - now.ToOffset(UtcOffset).TimeOfDay;

    /// <summary>Adds tokens up to the last tier, and tells how many.</summary>
    public int AddTokens(int tokens)
    {
        var added = Math.Clamp(Content.MostTokens - StreakTokens, 0, tokens);
        StreakTokens += added;
        return added;
    }

    /// <summary>Takes over the streak of a guest, and the quests of this day.</summary>
    protected void TakeStreakFrom(StreakRecord guest)
    {
        StreakPoints += guest.StreakPoints;
        AddTokens(guest.StreakTokens);
        if (guest.StreakRedeemableAt < StreakRedeemableAt) StreakRedeemableAt = guest.StreakRedeemableAt; // Signing up makes nobody wait longer.

        // Levels that only the guest has played bring what it hasn't claimed. It keeps its day, but can't claim anything for them a second time.
        ClaimedQuests.UnionWith(guest.ClaimedQuests.Intersect(Content.Quests.Where(quest => quest.Levels > Levels).Select(quest => quest.Id)));
        Levels = Math.Max(Levels, guest.Levels);
        guest.ClaimedQuests.UnionWith(Content.Quests.Where(quest => quest.Levels <= guest.Levels).Select(quest => quest.Id));
        (guest.StreakPoints, guest.StreakTokens, guest.StreakRedeemableAt) = (0, 0, default);
        foreach (var day in guest.Days.Values) day.Cost = 0; // Nothing can be given back to the guest any more.
    }

    internal override void Arrive(DateTimeOffset now)
    {
        var redeemable = now.AddDays(Content.StreakRedeemDays);
        if (StreakRedeemableAt == default || StreakRedeemableAt > redeemable) StreakRedeemableAt = redeemable;
        Enter(DayOf(now));
    }

    /// <summary>Goes on to a day, or back to one because the clock was wrong or the player has gone west.</summary>
    void Enter(DateOnly date)
    {
        if (date != Day && Today is { Levels: 0, Cost: 0 }) Days.Remove(Day); // Nothing was done on it, so it is missed like any other.
        GiveBackFrom(date);
        if (date > Day) PayForMissedDays(date);
        Day = date;
        foreach (var old in Days.Keys.Where(other => other != date).SkipLast(MostDays - 1).ToArray()) Days.Remove(old);
    }

    /// <summary>Gives back what days have cost that are still to come: the latest first, as there may not be room for all.</summary>
    void GiveBackFrom(DateOnly first)
    {
        foreach (var (date, day) in Days.Reverse()) if (date >= first && day.IsPaid) (day.Cost, day.IsPaid) = (AddTokens(day.Cost), false);
    }

    /// <summary>A missed day costs what the tier asks when it is over first. Nobody has missed the days before the first one that is known.</summary>
    void PayForMissedDays(DateOnly end)
    {
        // What is known of the days after it comes from a wrong clock, unless they were played.
        foreach (var later in Days.Keys.Where(date => date > end && Days[date].Levels == 0).ToArray()) Days.Remove(later);
        foreach (var (date, day) in Days) if (date < end && !day.IsPaid) Pay(day, day.Cost);
        var last = Days.Keys.LastOrDefault(date => date < end, end);
        for (var date = Day > last ? Day : last.AddDays(1); date < end && Tier.TokensPerDay > 0; date = date.AddDays(1)) Pay(On(date), Tier.TokensPerDay);
    }

    void Pay(StreakDay day, int tokens)
    {
        (day.Cost, day.IsPaid) = (Math.Min(tokens, StreakTokens), true);
        StreakTokens -= day.Cost;
    }

    StreakDay Today => On(Day);

    /// <summary>What is known of a day.</summary>
    StreakDay On(DateOnly date)
    {
        if (!Days.TryGetValue(date, out var day)) Days.Add(date, day = new());
        return day;
    }
}
