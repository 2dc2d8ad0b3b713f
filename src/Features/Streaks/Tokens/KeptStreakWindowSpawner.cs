namespace TovraSDK;

/// <summary>Opens the popup for a streak that is kept, when the reward of the quest has arrived.</summary>
public sealed class KeptStreakWindowSpawner : Component
{
    QuestDisplay.QuestCompleteResult? _keptStreakRewardContext;

    public required Template<KeptStreakPopupWindow> keptStreakWindowTemplate { get; init; }

    /// <summary>Remembers what the quest has brought.</summary>
    public void SetRewardContext(QuestDisplay.QuestCompleteResult result) => _keptStreakRewardContext = result;

    /// <summary>Opens the popup.</summary>
    public void Spawn(StreakRewardReceptacle? rewardReceptacle)
    {
        if (_keptStreakRewardContext is not { } result) Log.Error("No quest result for keep streak set; will not spawn", this);
        else if (rewardReceptacle?.GetInParents<StreakWindow>(inactiveToo: true) is not { } window) Log.Error("didn't find streak window in hierarchy!", this);
        else if (window.GetInParents<Canvas>(inactiveToo: true) is null) Log.Error("didn't find canvas in hierarchy!", this);
        else keptStreakWindowTemplate.Spawn(window.Object).Setup(window, rewardReceptacle, result);
    }
}
