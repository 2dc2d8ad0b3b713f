using System.Collections;

namespace TovraSDK;

/// <summary>The quests of the current period.</summary>
public sealed class QuestConfig : IEnumerable<IndividualQuestConfig>
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<QuestConfig>();

    readonly long resetTimerMs;

    QuestConfig(DateTime nextResetTimeUtc, long resetTimerMs, IReadOnlyList<IndividualQuestConfig> quests) =>
        (NextResetTimeUtc, this.resetTimerMs, Quests) = (nextResetTimeUtc, resetTimerMs, quests);

    /// <summary>No quests, for a long time.</summary>
    public static QuestConfig Empty { get; } = new(Now.AddDays(365), 0, []);

    /// <summary>When new quests come.</summary>
    public DateTime NextResetTimeUtc { get; }

    /// <summary>The quests, in the order they are shown.</summary>
    public IReadOnlyList<IndividualQuestConfig> Quests { get; }

    /// <summary>Whether there are no quests.</summary>
    public bool IsEmpty => Quests.Count == 0;

    static DateTime Now => App.Clock.GetUtcNow().UtcDateTime;

    /// <summary>Reads the quests out of the reply that reports the rewards.</summary>
    public static QuestConfig From(IReadOnlyDictionary<string, object?> data)
    {
        if (!Auth.User.IsAuthenticated || !data.ContainsKey("questConfig")) return Empty;
        if (data.Dictionary("questConfig") is not { } config) return None("questConfigData is null");
        config.LogIfMissingKeys("QuestConfig::From", "resetTimerMs", "quests");
        var timer = config.Long("resetTimerMs");
        var reset = Now.AddMilliseconds(Math.Max(0, timer));
        return config.Dictionaries("quests") is { } quests
            ? new(reset, timer, [.. quests.Select(IndividualQuestConfig.From)])
            : None("rawQuestList is null");
    }

    /// <summary>Whether two sets hold the same quests in the same state.</summary>
    public static bool AreQuestsEqual(QuestConfig? first, QuestConfig? second) =>
        first == second || first is not null && second is not null && first.Quests.SequenceEqual(second.Quests);

    /// <summary>Whether a new period has begun between two reports, or since the earlier one.</summary>
    public static bool HaveQuestsReset(QuestConfig updatedConfig, QuestConfig previousConfig) =>
        previousConfig.resetTimerMs < updatedConfig.resetTimerMs || previousConfig.NextResetTimeUtc < Now;

    public IEnumerator<IndividualQuestConfig> GetEnumerator() => Quests.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    static QuestConfig None(string why)
    {
        log.LogError(why);
        return Empty;
    }
}
