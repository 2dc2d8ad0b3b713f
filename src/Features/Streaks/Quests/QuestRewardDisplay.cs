namespace TovraSDK;

/// <summary>The picture of a reward. Its copies fly to where the reward is collected.</summary>
public sealed class QuestRewardDisplay : Component
{
    ComponentReference<QuestRewardDisplay>? _ourTemplateRef;
    StreakRewardReceptacle? _owningReceptacle;

    /// <summary>Where the picture is seen.</summary>
    public enum DisplayContext { Unclaimed, Claimed, Moving }

    public Signal<StreakRewardReceptacle?> onBeginCollection { get; init; } = new();
    public Signal<StreakRewardReceptacle?> onEndCollection { get; init; } = new();
    public Signal<StreakRewardReceptacle?> onRewardSequenceComplete { get; init; } = new();
    public Signal<QuestDisplay.QuestCompleteResult> onClaimed { get; init; } = new();
    public Signal onCreatedAsUnclaimedQuestReward { get; init; } = new();
    public Signal onCreatedAsClaimedQuestReward { get; init; } = new();
    public Signal onCreatedAsMovingReward { get; init; } = new();

    public required Canvas ownCanvas { get; init; }
    public required Label rewardAmountText { get; init; }
    public required SortingModifier sortingModifier { get; init; }

    /// <summary>What is added to the picture on each tier.</summary>
    public IReadOnlyList<SceneObject> activeTierEffects { get; init; } = [];

    public DisplayContext Context { get; private set; }
    public int RewardAmount { set => rewardAmountText.Text = Formatting.TruncateWithSuffix(value); }

    /// <summary>Whether the picture is drawn by an order of its own.</summary>
    public bool OverrideSortingOrder { set => ownCanvas.HasOwnOrder = value; }

    /// <summary>Shows an amount; none is not told.</summary>
    public void Setup(ComponentReference<QuestRewardDisplay> templateRef, DisplayContext context, int rewardAmount)
    {
        ArgumentNullException.ThrowIfNull(templateRef);
        _ourTemplateRef = templateRef;
        RewardAmount = rewardAmount;
        rewardAmountText.Object.Active = rewardAmount > 0;
        SetContext(context);
    }

    /// <summary>Takes the look of another place.</summary>
    public void SetContext(DisplayContext context)
    {
        Context = context;
        (context switch
        {
            DisplayContext.Unclaimed => onCreatedAsUnclaimedQuestReward,
            DisplayContext.Claimed => onCreatedAsClaimedQuestReward,
            DisplayContext.Moving => onCreatedAsMovingReward,
            _ => throw new ArgumentOutOfRangeException(nameof(context)),
        }).Raise();
    }

    /// <summary>Makes a copy that is about to fly, in the same place.</summary>
    public QuestRewardDisplay CloneAndPrepareToMove(StreakRewardReceptacle receptacle, QuestDisplay.QuestCompleteResult questResult, int individualRewardAmount)
    {
        var clone = AssetBundleHelper.Instantiate(_ourTemplateRef!, Object.Position, Object.Angle, receptacle.Object);
        clone._ourTemplateRef = _ourTemplateRef;
        clone.sortingModifier.OverrideSourceCanvas(receptacle.GetInParents<Canvas>()!, copySortingLayer: true, relativeOrder: 1, applyImmediately: true);
        clone.Object.SetLayerRecursively(receptacle.Object.Layer);
        clone.RewardAmount = individualRewardAmount;
        clone.rewardAmountText.Object.Active = individualRewardAmount > 1;
        clone._owningReceptacle = receptacle;
        clone.ownCanvas.Object.Name = "Claimed Quest Reward";
        clone.SetContext(DisplayContext.Moving);
        clone.onClaimed.Raise(questResult);
        clone.onBeginCollection.Raise(receptacle);
        return clone;
    }

    /// <summary>The picture has arrived.</summary>
    public void SetMoveComplete() => onEndCollection.Raise(_owningReceptacle);

    /// <summary>The last picture of its reward has arrived.</summary>
    public void SetRewardSequenceComplete() => onRewardSequenceComplete.Raise(_owningReceptacle);

    /// <summary>Shows the effect of one tier.</summary>
    public void EnableTierEffect(int tier)
    {
        if (activeTierEffects.Count == 0) return;
        if (tier < 0 || tier >= activeTierEffects.Count) Log.Error($"Invalid tier {tier} for {Object.Name}", this);
        tier = Math.Clamp(tier, 0, activeTierEffects.Count - 1);
        for (var i = 0; i < activeTierEffects.Count; i++) activeTierEffects[i].Active = i == tier;
    }

    /// <summary>Removes the picture.</summary>
    public void Kill() => Object.Destroy();
}
