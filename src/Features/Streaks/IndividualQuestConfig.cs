using static TovraSDK.Constants.GameUnique;

namespace TovraSDK;

/// <summary>A quest and how far the player is. Two are equal when their state is; texts and targets don't count.</summary>
public sealed record IndividualQuestConfig
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<IndividualQuestConfig>();

    /// <summary>What a quest asks for.</summary>
    public enum QuestType { PlayAnyGame, LaunchGame, LaunchUrl, PlayingTargetedGame }

    /// <summary>What a quest brings.</summary>
    public enum RewardType { PlayerPoints, StreakPoints, StreakTokens, KeepStreak, Unknown }

    /// <summary>What a quest opens.</summary>
    public readonly record struct QuestParameters(string? BundleId, string? LandingUrl, string? Url)
    {
        /// <summary>Reads the values out of a quest; a missing one is the empty text.</summary>
        public static QuestParameters Parse(IReadOnlyDictionary<string, object?> questData) =>
            new(questData.TextOrEmpty("bundleId"), questData.TextOrEmpty("landingUrl"), questData.TextOrEmpty("url"));
    }

    /// <summary>Whether the player has taken the reward.</summary>
    public bool Claimed { get; private set; }

    /// <summary>The text that tells the player what to do.</summary>
    public string? Description { get; private init; }

    /// <summary>The id by which the back end knows the quest.</summary>
    public string? QuestId { get; private init; }

    public int RequiredProgress { get; private init; }

    public int RewardAmount { get; private init; }

    public int Progress { get; private init; }

    public RewardType Reward { get; private init; }

    public QuestType Type { get; private init; }

    public QuestParameters TypeSpecificParameters { get; private init; }

    /// <summary>Whether the reward waits to be taken.</summary>
    public bool CanBeClaimed => !Claimed && Progress >= RequiredProgress;

    /// <summary>Whether choosing the quest leads into this game.</summary>
    public bool WillEnterGame => Type == QuestType.PlayAnyGame && !CanBeClaimed;

    (bool, string?, int, int, int, RewardType, QuestType) State =>
        (Claimed, QuestId, RequiredProgress, RewardAmount, Progress, Reward, Type);

    /// <summary>A quest that didn't come from the back end.</summary>
    public static IndividualQuestConfig Create(string questId, int progress, int requiredProgress, string description, bool claimed,
        RewardType rewardType, int rewardAmount, QuestType questType) => new()
        {
            QuestId = questId,
            Progress = progress,
            RequiredProgress = requiredProgress,
            Description = description,
            Claimed = claimed,
            Reward = rewardType,
            RewardAmount = rewardAmount,
            Type = questType,
        };

    /// <summary>The same quest further on.</summary>
    public IndividualQuestConfig Mutate(bool claimed, int currentProgress) => this with { Claimed = claimed, Progress = currentProgress };

    /// <summary>Notes that the player has taken the reward.</summary>
    public void MarkClaimed() => Claimed = true;

    public bool Equals(IndividualQuestConfig? other) => other is not null && State == other.State;

    public override int GetHashCode() => State.GetHashCode();

    // What the back end says of a quest.

    /// <summary>Reads a quest; what it asks for becomes playing when its target can't be used.</summary>
    public static IndividualQuestConfig From(IReadOnlyDictionary<string, object?> questData)
    {
        questData.LogIfMissingKeys("QuestConfig::From", "claimed", "description", "id", "rewardAmount", "progress", "requiredProgress");
        var type = ParseQuestType(questData, out var parameters);
        return new()
        {
            Type = type,
            TypeSpecificParameters = parameters,
            Claimed = questData.Flag("claimed"),
            Description = questData.Text("description"),
            QuestId = questData.Text("id"),
            RequiredProgress = questData.Int("requiredProgress"),
            RewardAmount = questData.Int("rewardAmount"),
            Reward = ParseRewardType(questData),
            Progress = unchecked((int)questData.RequiredLong("progress")),
        };
    }

    static QuestType ParseQuestType(IReadOnlyDictionary<string, object?> questData, out QuestParameters parameters)
    {
        parameters = default;
        if (!questData.ContainsKey("questType")) return QuestType.PlayAnyGame;
        parameters = QuestParameters.Parse(questData);
        return questData.Text("questType") switch
        {
            "PLAY_ANY_GAME" => QuestType.PlayAnyGame,
            "LAUNCH_GAME" => LaunchGame(parameters),
            "LAUNCH_URL" => parameters.Url is "" ? Play("missing url in quest config") : QuestType.LaunchUrl,
            var unknown => Play($"unrecognized questType: {unknown}"),
        };
    }

    static QuestType LaunchGame(QuestParameters target) =>
        !APP_BUNDLE_ID.ALL_BUNDLE_IDS.Contains(target.BundleId) ? Play($"invalid bundle id in quest config (unrecognized): '{target.BundleId}'")
        : APP_BUNDLE_ID.IsSelf(target.BundleId) ? QuestType.PlayAnyGame
        : target.LandingUrl is "" ? Play($"missing landing url in quest config for '{target.BundleId}'")
        : QuestType.LaunchGame;

    static QuestType Play(string because)
    {
        log.LogError(because);
        return QuestType.PlayAnyGame;
    }

    /// <summary>Reads the kind of a reward; there must be one.</summary>
    internal static RewardType ParseRewardType(IReadOnlyDictionary<string, object?> questData) =>
        !questData.ContainsKey("rewardType") ? throw new ArgumentException("expected rewardType key") : questData.Text("rewardType") switch
        {
            "PLAYER_POINTS" => RewardType.PlayerPoints,
            "STREAK_POINTS" => RewardType.StreakPoints,
            "STREAK_TOKENS" => RewardType.StreakTokens,
            "KEEP_STREAK" => RewardType.KeepStreak,
            _ => RewardType.Unknown,
        };
}
