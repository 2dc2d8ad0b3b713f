using System.Text.Json.Serialization;

namespace Pelmora.Server;

/// <summary>What an account has earned. Its streak and quests are in the folder "Streaks".</summary>
sealed partial class Player() : AccountRecord("player")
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

    public long TermsAgreedAt { get; set; }

    public string TermsVersion { get; set; } = "";

    /// <summary>Whether another account has taken everything from this guest, and nothing has been earned since.</summary>
    public bool IsMoved { get; set; }

    /// <summary>The account that took it last.</summary>
    public string MovedTo { get; set; } = "";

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
        if (now >= MultiplierEndsAt || now < MultiplierEndsAt - longestMultiplier) (Multiplier, MultiplierEndsAt) = (1, default);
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

    /// <summary>Multiplies the points of levels for some time. Of two at once the higher factor counts, to the later end.</summary>
    public void Multiply(decimal factor, DateTimeOffset end)
    {
        Multiplier = Math.Max(Multiplier, factor);
        if (end > MultiplierEndsAt) MultiplierEndsAt = end;
    }

    /// <summary>Takes over what a guest has earned; false when that has happened already.</summary>
    public bool TakeFrom(Player guest)
    {
        if (guest.IsMoved) return false;
        Points += guest.Points;
        PartyPower = Math.Min(PartyPower, guest.PartyPower); // A new account brings no second limit.
        AllLevels += guest.AllLevels;
        Multiply(guest.Multiplier, guest.MultiplierEndsAt);
        TakeStreakFrom(guest);
        (guest.Points, guest.AllLevels, guest.Multiplier, guest.MultiplierEndsAt, guest.IsMoved) = (0, 0, 1, default, true);
        return true;
    }
}
