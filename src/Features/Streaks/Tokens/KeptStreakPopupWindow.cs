namespace TovraSDK;

/// <summary>Tells over the streak window that the streak is kept, and dissolves.</summary>
public sealed class KeptStreakPopupWindow : Component
{
    StreakRewardReceptacle? _owningReceptacle;
    QuestDisplay.QuestCompleteResult? _rewardContext;

    public required SortingModifier sortingModifier { get; init; }

    /// <summary>Lets the window dissolve once it is switched on.</summary>
    public required FloatTweenForImage dissolveEffect { get; init; }
    public Signal<StreakRewardReceptacle?> onWindowAppeared { get; init; } = new();
    public Signal<StreakRewardReceptacle?> onWindowDisappeared { get; init; } = new();

    /// <summary>Lays the popup over the streak window.</summary>
    public void Setup(StreakWindow streakWindow, StreakRewardReceptacle rewardReceptacle, QuestDisplay.QuestCompleteResult rewardContext)
    {
        (_owningReceptacle, _rewardContext) = (rewardReceptacle, rewardContext);
        rewardReceptacle.Popup = this;
        Object.SetParent(streakWindow.Object, keepWorld: false);
        var area = Object.Area!;
        (area.AnchorMin, area.AnchorMax, area.Position, area.Extra) = (Vector2.Zero, Vector2.One, default, default);
        Object.SetLayerRecursively(streakWindow.Object.Layer);
        sortingModifier.OverrideSourceCanvas(streakWindow.GetInParents<Canvas>(inactiveToo: true)!.GetRootCanvas(), applyImmediately: true);
        onWindowAppeared.Raise(rewardReceptacle);
    }

    /// <summary>Called by the clip that shows the popup.</summary>
    public void BeginDissolve() => dissolveEffect.Play();

    /// <summary>Called by the clip when nothing of the popup is seen any more.</summary>
    public void FadeOutFinished()
    {
        try
        {
            if (_rewardContext is { Maxed: true, Reward: IndividualQuestConfig.RewardType.KeepStreak }) _owningReceptacle.Alive()?.ShowMaxTokenAnimation();
            onWindowDisappeared.Raise(_owningReceptacle.Alive());
        }
        finally
        {
            Object.Destroy();
        }
    }
}
