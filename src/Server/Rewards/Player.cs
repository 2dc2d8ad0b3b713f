using System.Text.Json.Serialization;

namespace Pelmora.Server;

/// <summary>What an account has earned.</summary>
sealed class Player() : StreakRecord("player")
{
    static readonly TimeSpan longestMultiplier = TimeSpan.FromDays(1);

    public int Points { get; set; }

    /// <summary>How many more levels pay in this period.</summary>
    public int PartyPower { get; set; }

    public DateTimeOffset PeriodStart { get; set; }

    /// <summary>Levels completed ever.</summary>
    public int AllLevels { get; set; }

    /// <summary>When each multiplier ends that runs, by its factor. The highest one counts.</summary>
    public Dictionary<decimal, DateTimeOffset> MultiplierEnds { get; set; } = [];

    public long TermsAgreedAt { get; set; }

    public string TermsVersion { get; set; } = "";

    /// <summary>Whether another account has taken everything from this guest, and nothing has been earned since.</summary>
    public bool IsMoved { get; set; }

    /// <summary>The account that took it last.</summary>
    public string MovedTo { get; set; } = "";

    /// <summary>By what the points of a level are multiplied; 1 as a rule.</summary>
    [JsonIgnore]
    public decimal Multiplier => MultiplierEnds.Keys.DefaultIfEmpty(1).Max();

    [JsonIgnore]
    public DateTimeOffset MultiplierEndsAt => MultiplierEnds.GetValueOrDefault(Multiplier);

    /// <summary>Whether nothing more can be earned in this period.</summary>
    [JsonIgnore]
    public bool IsDone => PartyPower == 0;

    /// <summary>The points that a level brings now.</summary>
    [JsonIgnore]
    public int LevelPoints => (int)Math.Ceiling(Content.LevelPoints * Multiplier);

    /// <summary>Starts a new period and a new day when the last one is over. What lies too far ahead comes from a wrong clock, and begins anew.</summary>
    internal override void Arrive(DateTimeOffset now)
    {
        if (now < PeriodStart || now >= PeriodStart + Content.Period) (PeriodStart, PartyPower) = (now, Content.PartyPower);
        foreach (var (factor, end) in MultiplierEnds) if (now >= end || now < end - longestMultiplier) MultiplierEnds.Remove(factor);
        base.Arrive(now);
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
    }

    public override void TakeFrom(Player guest)
    {
        if (guest.IsMoved) return; // What others have played on this device limits nobody else.
        Points += guest.Points;
        // A new account brings no second limit, and no new wait.
        (PartyPower, PeriodStart) = new[] { (PartyPower, PeriodStart), (guest.PartyPower, guest.PeriodStart) }.Min();
        AllLevels += guest.AllLevels;
        foreach (var (factor, end) in guest.MultiplierEnds) Multiply(factor, end);
        guest.MultiplierEnds.Clear();
        TakeStreakFrom(guest);
        (guest.Points, guest.AllLevels, guest.IsMoved) = (0, 0, true);
    }
}
