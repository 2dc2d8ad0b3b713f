using System.Text.Json.Serialization;

namespace Pelmora.Server;

/// <summary>What an account has earned.</summary>
sealed class Player() : AccountRecord("player")
{
    public int Points { get; set; }

    /// <summary>How many more levels pay in this period.</summary>
    public int PartyPower { get; set; }

    public DateTimeOffset PeriodStart { get; set; }

    /// <summary>The day, from midnight to midnight UTC, of the quests below.</summary>
    public DateOnly Day { get; set; }

    /// <summary>Levels completed on this day, which is what its quests count.</summary>
    public int Levels { get; set; }

    /// <summary>Quests of this day whose reward has been taken.</summary>
    public HashSet<string> ClaimedQuests { get; set; } = [];

    public int StreakPoints { get; set; }

    public int StreakTokens { get; set; }

    public DateTimeOffset StreakRedeemableAt { get; set; }

    public long TermsAgreedAt { get; set; }

    public string TermsVersion { get; set; } = "";

    /// <summary>Whether another account has taken everything from this guest, and nothing has been earned since.</summary>
    public bool IsMoved { get; set; }

    /// <summary>Whether nothing more can be earned in this period.</summary>
    [JsonIgnore]
    public bool IsDone => PartyPower == 0;

    /// <summary>Starts a new period and a new day when the last one is over. What lies too far ahead comes from a wrong clock, and begins anew.</summary>
    internal override void Arrive(DateTimeOffset now)
    {
        var redeemable = now.AddDays(Content.StreakRedeemDays);
        if (StreakRedeemableAt == default || StreakRedeemableAt > redeemable) StreakRedeemableAt = redeemable;
        if (now < PeriodStart || now >= PeriodStart + Content.Period) (PeriodStart, PartyPower) = (now, Content.PartyPower);
        if (DateOnly.FromDateTime(now.UtcDateTime) is var today && today == Day) return;
        (Day, Levels) = (today, 0);
        ClaimedQuests.Clear();
    }

    /// <summary>Takes the reward of a level, and tells it: none without party power.</summary>
    public (int Points, int StreakPoints) CompleteLevel()
    {
        if (IsDone) return (0, 0);
        var bonus = Content.StreakLevels.Last(level => level.Tokens <= StreakTokens).Bonus;
        var streakPoints = (int)Math.Ceiling(Content.LevelPoints * bonus);
        PartyPower--;
        Levels++;
        Points += Content.LevelPoints;
        StreakPoints += streakPoints;
        IsMoved = false;
        return (Content.LevelPoints, streakPoints);
    }

    /// <summary>Takes over what a guest has earned; false when that has happened already.</summary>
    public bool TakeFrom(Player guest)
    {
        if (guest.IsMoved) return false;
        Points += guest.Points;
        StreakPoints += guest.StreakPoints;
        StreakTokens += guest.StreakTokens;
        PartyPower = Math.Min(PartyPower, guest.PartyPower); // A new account brings no second limit.
        // The guest keeps its day, so the same levels can't be played for quests twice.
        Levels = Math.Max(Levels, guest.Levels);
        ClaimedQuests.UnionWith(guest.ClaimedQuests);
        (guest.Points, guest.StreakPoints, guest.StreakTokens, guest.IsMoved) = (0, 0, 0, true);
        return true;
    }
}
