namespace TovraSDK;

public sealed partial class QuestProgressAnimation
{
    /// <summary>A quest before and after a level.</summary>
    public readonly record struct QuestData
    {
        readonly IndividualQuestConfig? _previousState;
        readonly bool _questsWereReset;

        QuestData(bool questsWereReset, IndividualQuestConfig newState, IndividualQuestConfig previousState) =>
            (_questsWereReset, NewState, _previousState) = (questsWereReset, newState, previousState);

        /// <summary>No quest.</summary>
        public static QuestData Invalid => default;
        public IndividualQuestConfig? NewState { get; }
        public bool IsValid => NewState is not null && _previousState is not null;
        public int NewProgress => NewState?.Progress ?? 0;

        /// <summary>Where the quest stood before; new quests begin at 0.</summary>
        public int PreviousProgress => _questsWereReset ? 0 : _previousState?.Progress ?? 0;
        public int RequiredProgress => NewState?.RequiredProgress ?? 0;

        /// <summary>Pairs two states of a quest.</summary>
        public static QuestData Create(bool questsWereReset, IndividualQuestConfig newProgress, IndividualQuestConfig previousProgress) =>
            new(questsWereReset, newProgress, previousProgress);

        /// <summary>Finds the quest to show among those that a level has brought further: the nearest to its end, of several the largest.</summary>
        public static bool FindProgressedQuest(bool reset, IEnumerable<IndividualQuestConfig> updated, IEnumerable<IndividualQuestConfig> previous, out QuestData found)
        {
            var quest = updated
                .Where(quest => !quest.Claimed && quest.Progress > (reset ? 0 : Before(quest)?.Progress ?? 0))
                .OrderBy(quest => Math.Max(0, quest.RequiredProgress - quest.Progress)).ThenByDescending(quest => quest.RequiredProgress)
                .FirstOrDefault();
            found = quest is null ? Invalid : new(reset, quest, Before(quest) ?? quest.Mutate(claimed: false, currentProgress: 0));
            if (quest is null) Log.Info("No quests have made progress; not showing quest progress animation");
            return quest is not null;

            IndividualQuestConfig? Before(IndividualQuestConfig quest) => previous.FirstOrDefault(other => other.QuestId == quest.QuestId);
        }
    }
}
