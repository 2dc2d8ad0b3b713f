/*
 * Builds a quest record from a dictionary of loosely typed values. From lets ParseQuestType settle
 * the type and its parameters, then reads the plain fields and the reward. A quest type that is
 * unknown or lacks a usable target is logged and becomes PlayAnyGame, whereas a missing rewardType
 * throws and yields no quest; an unrecognized one becomes Unknown.
 */
using static TovraSDK.Constants.GameUnique;

namespace TovraSDK;

public sealed partial record IndividualQuestConfig
{
    /// <summary>Reads a quest; what it asks for becomes playing when its target can't be used.</summary>
    public static IndividualQuestConfig From(IReadOnlyDictionary<string, object?> questData)
    {
        // The two type keys are left out because their absence is handled by the parsers below.
        questData.LogIfMissingKeys("QuestConfig::From", "claimed", "description", "id", "rewardAmount", "progress", "requiredProgress");
        var type = ParseQuestType(questData, out var parameters);
        // Progress is read as a long and cut to 32 bits without an overflow exception: 2147483648
        // becomes -2147483648.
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
        // Stays default only without a questType; a quest that falls back to PlayAnyGame keeps its
        // parsed parameters.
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

    /// <summary>
    /// The order matters: an unknown id is rejected first, then the app's own id gives PlayAnyGame
    /// without an error or a landing url, and only another known game needs that url.
    /// </summary>
    static QuestType LaunchGame(QuestParameters target) =>
        !APP_BUNDLE_ID.ALL_BUNDLE_IDS.Contains(target.BundleId) ? Play($"invalid bundle id in quest config (unrecognized): '{target.BundleId}'")
        : APP_BUNDLE_ID.IsSelf(target.BundleId) ? QuestType.PlayAnyGame
        : target.LandingUrl is "" ? Play($"missing landing url in quest config for '{target.BundleId}'")
        : QuestType.LaunchGame;

    /// <summary>
    /// Returns the fallback so that a switch arm can log and yield a type in one expression.
    /// </summary>
    static QuestType Play(string because)
    {
        ULog.LogError(because);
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
