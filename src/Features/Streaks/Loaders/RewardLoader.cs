namespace TovraSDK;

/// <summary>Holds the picture of a reward, and exchanges it for that of another kind.</summary>
public sealed class RewardLoader : Component
{
    Task<QuestRewardDisplay>? _rewardItem;
    IndividualQuestConfig.RewardType _loadedRewardType;

    /// <summary>Whether the reward is drawn with what lies around it, and not by an order of its own.</summary>
    public bool disableSortingLayerOverride { get; init; }
    public required SceneObject questRewardContainer { get; init; }
    public required StreakTheme theme { get; init; }

    /// <summary>Shows a reward as the theme has it.</summary>
    public Task<QuestRewardDisplay> SetupAsync(QuestRewardDisplay.DisplayContext context, IndividualQuestConfig.RewardType rewardType, int rewardAmount) =>
        SetupAsync(theme.GetQuestRewardTemplateRef(rewardType), context, rewardType, rewardAmount);

    /// <summary>Shows a reward; one of the same kind is used again.</summary>
    public async Task<QuestRewardDisplay> SetupAsync(ComponentReference<QuestRewardDisplay> assetRef, QuestRewardDisplay.DisplayContext context,
        IndividualQuestConfig.RewardType rewardType, int rewardAmount)
    {
        var isNew = _rewardItem is null or { IsFaulted: true } or { IsCanceled: true } || rewardType != _loadedRewardType;
        if (isNew)
        {
            _rewardItem.ReleaseInstantiatedAsset();
            _rewardItem = AssetBundleHelper.InstantiateAsync(assetRef, questRewardContainer);
            _loadedRewardType = rewardType;
        }
        var handle = _rewardItem!;
        var item = await handle;
        if (Life.IsCancellationRequested)
        {
            handle.ReleaseInstantiatedAsset();
            throw new OperationCanceledException("The reward's place is gone.");
        }
        if (isNew && disableSortingLayerOverride) item.OverrideSortingOrder = false;
        item.Setup(assetRef, context, rewardAmount);
        if (!isNew) return item;
        questRewardContainer.DestroyPlaceholderChildren();
        item.Object.SetLayerRecursively(questRewardContainer.Layer);
        return item;
    }

    protected override void Destroyed() => _rewardItem.ReleaseInstantiatedAsset();
}
