namespace Pelmora.Server;

/// <summary>What was done on a day, and what it costs.</summary>
sealed class StreakDay : Kept
{
    /// <summary>Levels completed on the day, which is what its quests count. The first one keeps the streak.</summary>
    public int Levels { get; set; }

    /// <summary>Quests of the day whose reward has been taken.</summary>
    public HashSet<string> ClaimedQuests { get; set; } = [];

    /// <summary>The tokens that it costs not to keep the streak.</summary>
    public int Cost { get => Levels > 0 ? 0 : field; set; }

    /// <summary>Whether they are taken, as the day is over.</summary>
    public bool IsPaid { get; set; }
}
