using static TovraSDK.IndividualQuestConfig;

namespace TovraSDK;

/// <summary>The player's tokens. Those that a quest brings burst out of it, and fly here one after the other.</summary>
public sealed partial class StreakRewardReceptacle : Component, IClick
{
    QuestRewardDisplay? _rewardInstance;
    int _pendingRewardCount;

    /// <summary>Hears that a reward has arrived, with how many are still on their way.</summary>
    public delegate void OnRewardCollected(int pendingRewards);

    /// <inheritdoc cref="OnRewardCollected"/>
    public Signal<int> onRewardCollected { get; init; } = new();

    /// <summary>Raised with the amount when a reward that has burst out sets off.</summary>
    public Signal<int> onClusterLingerFinished { get; init; } = new();

    /// <summary>Raised when a reward begins to fly.</summary>
    public Signal onRewardAppeared { get; init; } = new();

    /// <summary>Raised for everything that arrives.</summary>
    public Signal onBadgeFlashed { get; init; } = new();
    public Signal onClicked { get; init; } = new();

    /// <summary>Whether the token here looks like the player's tier.</summary>
    public bool enableTierEffects { get; init; } = true;
    public required StreakTheme theme { get; init; }

    /// <summary>Where tokens land.</summary>
    public required SceneObject tokenRewardDestination { get; init; }
    public required Label tokenTotalText { get; init; }

    /// <summary>Shows "Received Reward" for everything that arrives.</summary>
    public required Animator animator { get; init; }

    /// <summary>Shows "Maxed" when there can't be more tokens.</summary>
    public required Animator maxTokenAnimator { get; init; }
    public required RewardLoader rewardLoader { get; init; }

    /// <summary>Whether rewards are on their way here.</summary>
    public bool IsReceiving => _pendingRewardCount > 0;

    public int TokenTotal { set => tokenTotalText.Text = $"{value}"; }

    /// <summary>Shows the token of a tier, and ends what still flies.</summary>
    public async Task SetupAsync(int currentStreakTier)
    {
        KillFlights();
        _rewardInstance ??= await rewardLoader.SetupAsync(theme.RewardReceptacleRef, QuestRewardDisplay.DisplayContext.Unclaimed, RewardType.StreakTokens, 0);
        if (enableTierEffects) _rewardInstance.EnableTierEffect(currentStreakTier);
    }

    /// <summary>Tells that there can't be more tokens.</summary>
    public void ShowMaxTokenAnimation()
    {
        Log.Info("User has max tokens!");
        maxTokenAnimator.Fire("Maxed");
    }

    /// <summary>Lets a reward fly here, if it is one that belongs here.</summary>
    public void AcceptRewardIntoReceptacle(QuestRewardDisplay reward, QuestDisplay.QuestCompleteResult questResult, OnRewardCollected onFinishedCollectingReward)
    {
        switch (questResult.Reward)
        {
            case RewardType.PlayerPoints or RewardType.StreakPoints:
                Log.Warning($"Reward '{questResult.Reward}' does not have an associated reward animation", this);
                break;
            case RewardType.StreakTokens or RewardType.KeepStreak:
                FlyIn(reward, questResult, onFinishedCollectingReward);
                break;
            case RewardType.Unknown:
                Log.Error($"Unknown reward type '{questResult.Reward}'", this);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(questResult));
        }
    }

    /// <inheritdoc/>
    public void Click(Pointer pointer) => onClicked.Raise();

    /// <inheritdoc/>
    protected override void Destroyed() => KillFlights();
}
