namespace TovraSDK;

public sealed partial class StreakWindow
{
    /// <summary>How far the player saw the quests the last time, so that the window can show what has happened since.</summary>
    public sealed class QuestProgressCache
    {
        readonly Dictionary<string, int> _questProgress = [];
        DateTime _expiration = DateTime.MinValue;

        /// <summary>Whether there are other quests now.</summary>
        public bool IsExpired => _expiration <= App.Clock.GetUtcNow().UtcDateTime;

        /// <summary>Remembers all quests as they are.</summary>
        public void RememberSeenProgress(QuestConfig config)
        {
            ArgumentNullException.ThrowIfNull(config);
            _questProgress.Clear();
            _expiration = config.NextResetTimeUtc;
            foreach (var quest in config) _questProgress[quest.QuestId ?? ""] = quest.Progress;
        }

        /// <summary>The progress that the player saw; 0 if none.</summary>
        public int GetPreviouslySeenProgress(IndividualQuestConfig quest)
        {
            ArgumentNullException.ThrowIfNull(quest);
            return IsExpired ? 0 : _questProgress.GetValueOrDefault(quest.QuestId ?? "");
        }
    }
}
