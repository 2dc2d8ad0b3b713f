namespace TovraSDK;

/// <summary>
/// Shows after a level which quest it has brought further. For one that is complete, the streak window opens as soon as that
/// interrupts nothing, so that the player can fetch the reward.
/// </summary>
public sealed class QuestProgressAnimation : Component
{
    const string Disappear = "Disappear", Complete = "Complete";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<QuestProgressAnimation>();

    QuestData _questData;
    ICommand? _openStreakWindow;
    bool _questCompleted;

    /// <summary>Raised when the burst of a complete quest is seen.</summary>
    public Signal onBurstEffect { get; init; } = new();

    public Signal onQuestProgressCompleted { get; init; } = new();

    public Signal onQuestProgressNotCompleted { get; init; } = new();

    public required Label progressText { get; init; }

    public required DeltaProgressBar progressBar { get; init; }

    /// <summary>Lets the popup come when its object is switched on, celebrate with "Complete" and leave with "Disappear".</summary>
    public required Animator ownAnimator { get; init; }

    /// <summary>Shows what the quest brings.</summary>
    public required RewardLoader rewardLoader { get; init; }

    /// <summary>How long the popup stays, in seconds.</summary>
    public float delayBeforeDisappear { get; init; } = 1;

    public ParticleSystem? completedBurstPs { get; init; }

    /// <summary>Begins to follow the levels; call it right after making a copy.</summary>
    public void Initialize(ICommand openStreakWindow)
    {
        _openStreakWindow = openStreakWindow ?? throw new ArgumentNullException(nameof(openStreakWindow));
        RewardAnimation.AnimationStarted += OnRewardAnimationStarted;
        RewardAnimation.AnimationFinished += OnRewardAnimationFinished;
        Object.Active = false;
    }

    /// <summary>For the end of the movement in which the popup comes: lets the bar fill.</summary>
    public void OnAppeared()
    {
        if (progressBar.Resume()) return;
        Log.Warning("failed to resume progress bar");
        OnProgressFinishedChanging();
    }

    /// <summary>For the bar, when it has shown the gain.</summary>
    public void OnProgressFinishedChanging()
    {
        if (_questData.IsValid && _questCompleted) return; // The full bar tells by itself.
        onQuestProgressNotCompleted.Raise();
        Run(Leave());
    }

    /// <summary>For the bar, when it is full.</summary>
    public void OnProgressFilled()
    {
        onQuestProgressCompleted.Raise();
        Run(Leave());
    }

    /// <summary>For the celebration: lets the burst be seen.</summary>
    public void OnBurstEffect()
    {
        completedBurstPs?.Play();
        onBurstEffect.Raise();
    }

    /// <summary>Opens the streak window, unless the player is where it can be seen or on the way to something else.</summary>
    public void NagPlayerToClaim()
    {
        if (SceneChecker.IsInDashboard || CashOutFlow.IsQueued || SignInFlow.IsQueued)
            Log.Warning("quest progress: already in dashboard or in a flow, not opening streak window automatically");
        else _openStreakWindow?.Execute();
    }

    /// <summary>Shows some progress, to look at.</summary>
    public void Test() => Preview(to: 5);

    /// <summary>Shows a complete quest, to look at.</summary>
    public void TestComplete() => Preview(to: 10);

    protected override void Destroyed()
    {
        RewardAnimation.AnimationStarted -= OnRewardAnimationStarted;
        RewardAnimation.AnimationFinished -= OnRewardAnimationFinished;
    }

    void OnRewardAnimationStarted()
    {
        Object.Active = false;
        if (PointsAnimation.IsShuttingDown) return;
        if (!PointsAnimation.IsCreated) log.LogError("PointsAnimation not created");
        else if (PointsAnimation.Instance.CurrentUserRewardConfig is not { QuestConfig: var quests }) log.LogError("pa.URC is null");
        else
        {
            var previous = PointsAnimation.Instance.PreviousUserRewardConfig?.QuestConfig ?? quests;
            if (QuestData.FindProgressedQuest(QuestConfig.HaveQuestsReset(quests, previous), quests, previous, out _questData)) LoadQuestRewardFireAndForget();
            else log.Log("no quest progress made");
        }
    }

    void OnRewardAnimationFinished()
    {
        if (_questData.IsValid) Animate(_questData.NewProgress, _questData.PreviousProgress, _questData.RequiredProgress);
    }

    void Animate(int newCount, int oldCount, int required)
    {
        if (newCount == oldCount)
        {
            Log.Warning("no change in quest progress, not animating");
            return;
        }
        _questCompleted = newCount >= required;
        progressText.Text = $"{newCount}/{required}";
        var (before, now) = (Part(oldCount), Part(newCount));
        progressBar.SetProgress(before, now, instant: false, invokeEvents: true);
        progressBar.Pause();
        if (before.Approximately(now)) return;
        ownAnimator.Object.Active = true;
        progressBar.Pause(); // It begins when it is switched on, but has to wait until the popup is there.

        float Part(int count) => (float)count / Math.Max(required, 1);
    }

    IEnumerator<Wait> Leave()
    {
        if (_questCompleted)
        {
            ownAnimator.Fire(Complete);
            yield return new WaitWhileAnimating(ownAnimator);
        }
        yield return new WaitForSecondsUnscaled(delayBeforeDisappear);
        ownAnimator.Fire(Disappear);
        while (SceneChecker.IsLoading) yield return Wait.NextFrame;
        if (_questCompleted) PlatformGameManager.WithoutInterrupting(NagPlayerToClaim);
        yield return new WaitWhileAnimating(ownAnimator);
        Object.Active = false;
    }

    async void LoadQuestRewardFireAndForget()
    {
        try
        {
            await rewardLoader.SetupAsync(QuestRewardDisplay.DisplayContext.Unclaimed, _questData.NewState!.Reward, _questData.NewState.RewardAmount);
        }
        catch (Exception e)
        {
            log.Log(e, "LoadQuestRewardIfNeededFireAndForget");
        }
    }

    void Preview(int to)
    {
        var before = IndividualQuestConfig.Create("test", 3, 10, "description", claimed: false,
            IndividualQuestConfig.RewardType.StreakTokens, 100, IndividualQuestConfig.QuestType.PlayAnyGame);
        _questData = QuestData.Create(questsWereReset: false, before.Mutate(claimed: false, to), before);
        LoadQuestRewardFireAndForget();
        OnRewardAnimationFinished();
    }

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
