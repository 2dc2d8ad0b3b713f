using System.Text.Json.Serialization;

namespace Pelmora.Server;

/// <summary>What an account has earned. A day goes from midnight to midnight UTC.</summary>
sealed class Player() : AccountRecord("player")
{
    static readonly TimeSpan longestMultiplier = TimeSpan.FromDays(1);

    public int Points { get; set; }

    /// <summary>How many more levels pay in this period.</summary>
    public int PartyPower { get; set; }

    public DateTimeOffset PeriodStart { get; set; }

    /// <summary>Levels completed ever.</summary>
    public int AllLevels { get; set; }

    /// <summary>By what the points of a level are multiplied; 1 as a rule.</summary>
    public decimal Multiplier { get; set; } = 1;

    public DateTimeOffset MultiplierEndsAt { get; set; }

    /// <summary>When each multiplier ends that runs, by its factor. The highest one counts, and stands above; older games know no other.</summary>
    public Dictionary<decimal, DateTimeOffset> MultiplierEnds { get; set; } = [];

    public long TermsAgreedAt { get; set; }

    public string TermsVersion { get; set; } = "";

    /// <summary>Whether another account has taken everything from this guest, and nothing has been earned since.</summary>
    public bool IsMoved { get; set; }

    /// <summary>The account that took it last.</summary>
    public string MovedTo { get; set; } = "";

    /// <summary>The day of the quests below.</summary>
    public DateOnly Day { get; set; }

    /// <summary>Levels completed on this day, which is what its quests count.</summary>
    public int Levels { get; set; }

    /// <summary>Quests of this day whose reward has been taken.</summary>
    public HashSet<string> ClaimedQuests { get; set; } = [];

    public int StreakPoints { get; set; }

    public int StreakTokens { get; set; }

    public DateTimeOffset StreakRedeemableAt { get; set; }

    /// <summary>The last day that costs no tokens.</summary>
    public DateOnly StreakKeptOn { get; set; }

    /// <summary>The days that were over when somebody came last: from the first one up to, but not including, the second.</summary>
    public DateOnly StreakPaidFrom { get; set; }

    /// <inheritdoc cref="StreakPaidFrom"/>
    public DateOnly StreakPaidUntil { get; set; }

    /// <summary>What those days have cost.</summary>
    public int StreakPaidTokens { get; set; }

    /// <summary>Whether nothing more can be earned in this period.</summary>
    [JsonIgnore]
    public bool IsDone => PartyPower == 0;

    /// <summary>The points that a level brings now.</summary>
    [JsonIgnore]
    public int LevelPoints => (int)Math.Ceiling(Content.LevelPoints * Multiplier);

    [JsonIgnore]
    public StreakLevel Tier => Content.StreakLevels.Last(level => level.Tokens <= StreakTokens);

    /// <summary>Whether there is nothing above the tokens held.</summary>
    [JsonIgnore]
    public bool HasAllTokens => StreakTokens >= Content.MostTokens;

    /// <summary>Starts a new period and a new day when the last one is over. What lies too far ahead comes from a wrong clock, and begins anew.</summary>
    internal override void Arrive(DateTimeOffset now)
    {
        if (now < PeriodStart || now >= PeriodStart + Content.Period) (PeriodStart, PartyPower) = (now, Content.PartyPower);
        ArriveInMultipliers(now);
        ArriveInStreak(now);
    }

    /// <summary>Uses party power for a level, and tells what it brings: nothing without any.</summary>
    public (int Points, int StreakPoints) CompleteLevel()
    {
        if (IsDone) return (0, 0);
        var streakPoints = (int)Math.Ceiling(LevelPoints * Tier.Bonus);
        PartyPower--;
        Levels++;
        AllLevels++;
        StreakPoints += streakPoints;
        return (LevelPoints, streakPoints);
    }

    /// <summary>Multiplies the points of levels for some time. Of several at once the highest factor counts, then the next one for what is left of its time.</summary>
    public void Multiply(decimal factor, DateTimeOffset end)
    {
        if (end > MultiplierEnds.GetValueOrDefault(factor)) MultiplierEnds[factor] = end;
        (Multiplier, MultiplierEndsAt) = MultiplierEnds.MaxBy(multiplier => multiplier.Key);
    }

    /// <summary>Takes over what a guest has earned; false when that has happened already.</summary>
    public bool TakeFrom(Player guest)
    {
        if (guest.IsMoved) return false;
        Points += guest.Points;
        // A new account brings no second limit, and no new wait.
        (PartyPower, PeriodStart) = new[] { (PartyPower, PeriodStart), (guest.PartyPower, guest.PeriodStart) }.Min();
        AllLevels += guest.AllLevels;
        foreach (var (factor, end) in guest.MultiplierEnds) Multiply(factor, end);
        guest.EndMultipliers();
        TakeStreakFrom(guest);
        (guest.Points, guest.AllLevels, guest.IsMoved) = (0, 0, true);
        return true;
    }

    /// <summary>Adds tokens up to the last tier, and tells how many.</summary>
    public int AddTokens(int tokens)
    {
        var added = Math.Clamp(Content.MostTokens - StreakTokens, 0, tokens);
        StreakTokens += added;
        return added;
    }

    void ArriveInMultipliers(DateTimeOffset now)
    {
        KeyValuePair<decimal, DateTimeOffset>[] started = [.. MultiplierEnds, new(Multiplier, MultiplierEndsAt)];
        EndMultipliers();
        foreach (var (factor, end) in started)
        {
            if (now < end && now >= end - longestMultiplier) Multiply(factor, end);
        }
    }

    void EndMultipliers()
    {
        MultiplierEnds.Clear();
        (Multiplier, MultiplierEndsAt) = (1, default);
    }

    void ArriveInStreak(DateTimeOffset now)
    {
        var redeemable = now.AddDays(Content.StreakRedeemDays);
        if (StreakRedeemableAt == default || StreakRedeemableAt > redeemable) StreakRedeemableAt = redeemable;
        if (DateOnly.FromDateTime(now.UtcDateTime) is var today && today == Day) return;
        PayForMissedDays(today);
        (Day, Levels) = (today, 0);
        ClaimedQuests.Clear();
    }

    /// <summary>
    /// Each day costs what the tier asks that is held then, until there is one that asks nothing. When the clock has gone back, it was wrong
    /// before, or is now; either way the days of its last leap cost nothing until they really come.
    /// </summary>
    void PayForMissedDays(DateOnly today)
    {
        if (Day == default) Day = today; // Nobody has missed the days before the first.
        var first = Day > StreakPaidUntil ? Day : StreakPaidUntil;
        if (today < first && StreakPaidFrom != default)
        {
            AddTokens(StreakPaidTokens);
            (first, StreakPaidTokens) = (StreakPaidFrom, 0);
        }
        var held = StreakTokens;
        for (var day = first; day < today && Tier.TokensPerDay > 0; day = day.AddDays(1))
        {
            if (day != StreakKeptOn) StreakTokens = Math.Max(0, StreakTokens - Tier.TokensPerDay);
        }
        if (today > first) (StreakPaidFrom, StreakPaidTokens, first) = (first, held - StreakTokens, today);
        StreakPaidUntil = first;
    }

    void TakeStreakFrom(Player guest)
    {
        StreakPoints += guest.StreakPoints;
        AddTokens(guest.StreakTokens);
        if (guest.StreakRedeemableAt < StreakRedeemableAt) StreakRedeemableAt = guest.StreakRedeemableAt; // Signing up makes nobody wait longer.
        if (guest.StreakKeptOn == Day) StreakKeptOn = Day;

        // Levels that only the guest has played bring what it hasn't claimed. It keeps its day, but can't claim anything for them a second time.
        ClaimedQuests.UnionWith(guest.ClaimedQuests.Intersect(Content.Quests.Where(quest => quest.Levels > Levels).Select(quest => quest.Id)));
        Levels = Math.Max(Levels, guest.Levels);
        guest.ClaimedQuests.UnionWith(Content.Quests.Where(quest => quest.Levels <= guest.Levels).Select(quest => quest.Id));
        (guest.StreakPoints, guest.StreakTokens, guest.StreakRedeemableAt) = (0, 0, default);
    }
}
