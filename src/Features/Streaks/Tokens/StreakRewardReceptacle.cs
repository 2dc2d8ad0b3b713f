using static TovraSDK.IndividualQuestConfig;

namespace TovraSDK;

/// <summary>The player's tokens. Those that a quest brings burst out of it, and fly here one after the other.</summary>
public sealed class StreakRewardReceptacle : Component, IClick
{
    QuestRewardDisplay? _rewardInstance;
    int _pendingRewardCount;
    readonly List<QuestRewardDisplay> flying = [];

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

    /// <summary>Shows "Maxed" when there can't be more tokens, but not while "Later" is on.</summary>
    public required Animator maxTokenAnimator { get; init; }

    public required RewardLoader rewardLoader { get; init; }

    /// <summary>Whether rewards are on their way here.</summary>
    public bool IsReceiving => _pendingRewardCount > 0;

    /// <summary>What is told over the tokens just now, if anything.</summary>
    public KeptStreakPopupWindow? Popup { get => field.Alive(); set; }

    /// <summary>Whether something else is told before it shows that there can't be more tokens.</summary>
    public bool HoldsMaxBack { set => maxTokenAnimator.Set("Later", value); }

    public int TokenTotal { set => tokenTotalText.Text = $"{value}"; }

    /// <summary>Shows the token of a tier, and ends what still flies.</summary>
    public async Task SetupAsync(int currentStreakTier)
    {
        KillFlights();
        _rewardInstance ??= await rewardLoader.SetupAsync(theme.RewardReceptacleRef, QuestRewardDisplay.DisplayContext.Unclaimed, RewardType.StreakTokens, 0);
        ShowTier(currentStreakTier);
    }

    /// <summary>Shows the token of a tier.</summary>
    public void ShowTier(int tier)
    {
        if (enableTierEffects) _rewardInstance?.EnableTierEffect(tier);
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

    public void Click(Pointer pointer) => onClicked.Raise();

    protected override void Destroyed() => KillFlights();

    // How rewards fly.

    /// <summary>How long one flies, in seconds.</summary>
    public float movementDuration { get; init; } = 1;

    /// <summary>Where the way bends, as a part of the picture's width.</summary>
    public float xCenterMultiplierAsScreenPercentage { get; init; } = 0.5f;

    /// <summary>How far a reward bursts apart, and how different the ways are.</summary>
    public float clusterVariance { get; init; } = 100;

    /// <summary>The least of <see cref="clusterVariance"/> that it bursts apart.</summary>
    public float clusterVarianceMin { get; init; } = 0.75f;

    /// <summary>How long it stays so, in seconds.</summary>
    public float clusterLingerTime { get; init; } = 0.5f;

    /// <summary>How long it takes to burst apart, in seconds.</summary>
    public float clusterMovementDuration { get; init; } = 0.25f;

    /// <summary>How much later each sets off than the one before, in seconds.</summary>
    public float delayBetweenClusterItemsMoving { get; init; } = 0.05f;

    /// <summary>How many fly at most; they share what is left.</summary>
    public int maxNumbersOfFlyersPerQuestReward { get; init; } = 100;

    void FlyIn(QuestRewardDisplay reward, QuestDisplay.QuestCompleteResult result, OnRewardCollected onFinished)
    {
        if (result.RewardAmount < 1 && result.Reward != RewardType.KeepStreak)
        {
            onFinished(_pendingRewardCount);
            if (result is { Maxed: true, Reward: RewardType.StreakTokens }) ShowMaxTokenAnimation();
            else Log.Error("Quest result has no reward amount", this);
            return;
        }
        if (tokenRewardDestination.GetInParents<Canvas>(inactiveToo: true) is null) throw new InvalidOperationException("destination has no canvas");
        var centre = Canvas.ToElement(tokenRewardDestination, Screen.Size / 2);
        var middle = new Vector2(xCenterMultiplierAsScreenPercentage * centre.X * 2, tokenRewardDestination.ToLocal(reward.Object.Position).Y / 2);
        var target = Object.ToLocal(tokenRewardDestination.Position);

        _pendingRewardCount++;
        var amounts = Share(result.RewardAmount);
        for (var i = 0; i < amounts.Length; i++)
        {
            var clone = reward.CloneAndPrepareToMove(this, result, amounts[i]);
            flying.Add(clone);
            var flight = Flight(clone, i, result.RewardAmount, middle, target);
            if (i == 0) flight.At(0, onRewardAppeared.Raise);
            flight.Then(i < amounts.Length - 1 ? () => Land(clone) : () => Arrive(clone, result, onFinished)).OwnedBy(this).InRealTime().Play();
        }
    }

    /// <summary>How much each of those that fly stands for.</summary>
    int[] Share(int amount)
    {
        var whole = Math.Max(1, amount);
        var shares = new int[Math.Min(whole, maxNumbersOfFlyersPerQuestReward)];
        Array.Fill(shares, 1);
        for (var rest = whole - shares.Length; rest > 0;)
        {
            var chunk = Math.Min(rest, rest switch { <= 100 => 1, <= 1000 => 5, _ => 50 });
            shares[Chance.Int(0, shares.Length)] += chunk;
            rest -= chunk;
        }
        return shares;
    }

    Timeline Flight(QuestRewardDisplay clone, int index, int total, Vector2 middle, Vector2 target)
    {
        var (thing, flight) = (clone.Object, new Timeline());
        if (total > 1)
        {
            var way = Direction() * clusterVariance * Chance.Float(clusterVarianceMin, 1);
            flight.Then(thing.MoveTo(thing.Area!.Position + way, clusterMovementDuration, Ease.OutQuad)).Wait(clusterLingerTime + delayBetweenClusterItemsMoving * index);
            if (index == 0) flight.Then(() => onClusterLingerFinished.Raise(total));
            middle += new Vector2(Chance.Float(-clusterVariance, clusterVariance), Chance.Float(-clusterVariance, clusterVariance));
        }
        return flight.Then(thing.MoveAlong([middle, target], movementDuration, Ease.OutQuad)).Then(() =>
        {
            animator.Fire("Received Reward");
            onBadgeFlashed.Raise();
            clone.SetMoveComplete();
        });
    }

    void Arrive(QuestRewardDisplay last, QuestDisplay.QuestCompleteResult result, OnRewardCollected onFinished)
    {
        _pendingRewardCount--;
        onFinished(_pendingRewardCount);
        onRewardCollected.Raise(_pendingRewardCount);
        if (result is { Maxed: true, Reward: RewardType.StreakTokens }) ShowMaxTokenAnimation();
        last.Object.Alpha = 0;
        if (_pendingRewardCount > 0) return; // What a reward still tells waits for the others: it would cover them.
        foreach (var reward in flying.ToArray())
        {
            reward.SetRewardSequenceComplete();
            Land(reward);
        }
    }

    void Land(QuestRewardDisplay clone)
    {
        flying.Remove(clone);
        clone.Kill();
    }

    void KillFlights()
    {
        Timeline.KillAll(this);
        foreach (var clone in flying) clone.Kill();
        flying.Clear();
        _pendingRewardCount = 0;
    }

    static Vector2 Direction()
    {
        var angle = Chance.Float(0, MathF.Tau);
        return new(MathF.Cos(angle), MathF.Sin(angle));
    }
}
