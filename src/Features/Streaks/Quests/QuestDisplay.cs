namespace TovraSDK;

/// <summary>A quest in the list: what to do, how far the player is, and the button that claims its reward or leads to what is to be done.</summary>
public sealed class QuestDisplay : Component
{
    const string QUEST_PROGRESS_FORMAT = "{0}/{1}", kCLAIMED_TEXT = "Claimed", kNOT_CLAIMABLE_TEXT = "Play", kCLAIMABLE_TEXT = "Claim";
    const string kQUEST_ALREADY_CLAIMED_TEXT = "You've already claimed this quest!", kQUEST_COMPLETE_FUNC_NAME = "tovrasdk-questComplete";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<QuestDisplay>();

    QuestRewardDisplay? _rewardItem;
    QuestClaimAttemptEventHandler? _onAttemptClaim;
    QuestClaimedEventHandler? _onQuestClaimed;
    ICommand? _onNotClaimableClick;
    IndividualQuestConfig? _questConfig;
    bool _allowedToEnterGame = true;

    /// <summary>Hears that the player wants to claim a quest.</summary>
    public delegate void QuestClaimAttemptEventHandler(IndividualQuestConfig quest);

    /// <summary>Hears that a quest is claimed.</summary>
    public delegate void QuestClaimedEventHandler(QuestRewardDisplay rewardItem, QuestCompleteResult result);

    /// <summary>Whether the back end is asked for the reward.</summary>
    public bool IsClaiming { get; private set; }

    /// <summary>Raised when the quest is claimed.</summary>
    public Signal<QuestCompleteResult> questSuccessfullyClaimed { get; init; } = new();

    public required QuestClaimButton questClaimButton { get; init; }

    public required RewardLoader rewardLoader { get; init; }

    public required Label descriptionText { get; init; }

    public required Label progressText { get; init; }

    public required DeltaProgressBar progressBar { get; init; }

    public required Image backgroundImage { get; init; }

    /// <summary>Lies over a reward that is claimed.</summary>
    public required Image darkenRewardFrameImage { get; init; }

    /// <summary>Pictures and texts that are paler in a quest that is claimed.</summary>
    public IReadOnlyList<Image?> alphaImages { get; init; } = [];

    /// <inheritdoc cref="alphaImages"/>
    public IReadOnlyList<Label?> alphaText { get; init; } = [];

    public Image? progressOverlayFill { get; init; }

    public required QuestColorScheme unclaimedColorScheme { get; init; }

    public required QuestColorScheme claimedColorScheme { get; init; }

    /// <summary>The colours of a quest.</summary>
    public sealed record QuestColorScheme(Color bgColor, Color finishedQuestProgressBarColor, float elementAlphaColor);

    /// <summary>Whether there is a reward to claim.</summary>
    public bool Claimable => _questConfig is { CanBeClaimed: true };

    public IndividualQuestConfig.QuestType QuestType => _questConfig?.Type ?? IndividualQuestConfig.QuestType.LaunchGame;

    /// <summary>Whether the button can be pressed while nothing is being claimed.</summary>
    public bool DefaultInteractableState => _questConfig is not { Claimed: true } && (_allowedToEnterGame || _questConfig is not { WillEnterGame: true });

    /// <summary>Whether the button may lead into the game.</summary>
    public bool AllowedToEnterGame
    {
        set
        {
            _allowedToEnterGame = value;
            if (_questConfig is not null && !IsClaiming) questClaimButton.Interactable = DefaultInteractableState;
        }
    }

    /// <summary>Whether the quest looks claimed.</summary>
    public bool Claimed { set => Present(value); }

    /// <summary>Shows a quest; its bar grows from what the player saw last.</summary>
    /// <param name="config">The quest.</param>
    /// <param name="onAttemptClaim">Hears of each press on the button.</param>
    /// <param name="onQuestClaimed">Hears of a claim that has succeeded.</param>
    /// <param name="onNotClaimableClick">Leads to what is to be done.</param>
    /// <param name="previousProgress">The progress that the player saw last.</param>
    public async Task SetupAsync(IndividualQuestConfig config, QuestClaimAttemptEventHandler? onAttemptClaim, QuestClaimedEventHandler? onQuestClaimed,
        ICommand? onNotClaimableClick, int previousProgress)
    {
        previousProgress = Math.Clamp(previousProgress, 0, config.RequiredProgress);
        IsClaiming = false;
        if (config.Equals(_questConfig)) return;
        (_questConfig, _onAttemptClaim, _onQuestClaimed, _onNotClaimableClick) = (config, onAttemptClaim, onQuestClaimed, onNotClaimableClick);
        _rewardItem = await rewardLoader.SetupAsync(config.Claimed ? QuestRewardDisplay.DisplayContext.Claimed : QuestRewardDisplay.DisplayContext.Unclaimed,
            config.Reward, config.RewardAmount);
        progressBar.SetProgress(0, 0, instant: false, invokeEvents: false);
        Show(config, previousProgress);
    }

    /// <summary>Lets the reward be claimed if the player has done the rest elsewhere, such as in another game.</summary>
    public void Complete(IndividualQuestConfig news)
    {
        if (_questConfig is not { Claimed: false, CanBeClaimed: false } shown || shown.QuestId != news.QuestId || !news.CanBeClaimed) return;
        _questConfig = news;
        Show(news, shown.Progress);
    }

    public void SetClaimed() => Claimed = true;

    /// <summary>The button was pressed.</summary>
    public void OnClaimButtonClicked() => Claim();

    /// <summary>Claims the reward, if there is one.</summary>
    public void AttemptClaim()
    {
        if (Claimable && !IsClaiming) Claim();
    }

    /// <summary>Shows what a claim looks like, for developers.</summary>
    public void TestClaimAnimation()
    {
        if (_questConfig is not { } quest || _rewardItem is null) return;
        var tokens = UserDataManager.Instance.UserRewardConfig?.StreakConfig.Tokens ?? 0;
        if (quest.Reward == IndividualQuestConfig.RewardType.StreakTokens) tokens += quest.RewardAmount;
        _onQuestClaimed?.Invoke(_rewardItem, new(quest.RewardAmount, tokens, quest.Reward, Maxed: true));
    }

    void Show(IndividualQuestConfig config, int previousProgress)
    {
        descriptionText.Text = config.Description ?? "";
        progressText.Text = string.Format(QUEST_PROGRESS_FORMAT, config.Progress, config.RequiredProgress);
        if (!config.Claimed)
        {
            var (from, to) = config.RequiredProgress < 1 ? (0, 1) : ((float)previousProgress / config.RequiredProgress, (float)config.Progress / config.RequiredProgress);
            progressBar.SetProgress(from, to, instant: false, invokeEvents: true);
        }
        Claimed = config.Claimed;
    }

    void Present(bool claimed)
    {
        var scheme = claimed ? claimedColorScheme : unclaimedColorScheme;
        backgroundImage.Color = scheme.bgColor;
        darkenRewardFrameImage.Object.Active = claimed;
        if (claimed)
        {
            progressBar.SetProgress(1, 1, instant: true, invokeEvents: false);
            progressBar.OverrideFillColors(scheme.finishedQuestProgressBarColor, scheme.finishedQuestProgressBarColor);
            progressOverlayFill?.Color = scheme.finishedQuestProgressBarColor;
            questClaimButton.SetState(ClaimButton.State.Claimed, kCLAIMED_TEXT, QuestType);
        }
        else if (Claimable) questClaimButton.SetState(ClaimButton.State.Claimable, kCLAIMABLE_TEXT, QuestType);
        else questClaimButton.SetState(ClaimButton.State.NotClaimable, kNOT_CLAIMABLE_TEXT, QuestType);
        questClaimButton.Interactable = DefaultInteractableState;
        foreach (var image in alphaImages) image?.Color = image.Color.WithAlpha(scheme.elementAlphaColor);
        foreach (var text in alphaText) text?.Color = text.Color.WithAlpha(scheme.elementAlphaColor);
    }

    // How the reward is fetched, and what the back end says to that.

    /// <summary>How the back end answers a claim.</summary>
    public enum ResultCode { Claim, InvalidQuestId, AlreadyClaimed, NotEnoughPlays }

    /// <summary>What a claim has brought.</summary>
    /// <param name="RewardAmount">How much of it.</param>
    /// <param name="TotalTokens">The player's tokens now.</param>
    /// <param name="Reward">The kind of reward.</param>
    /// <param name="Maxed">Whether there can't be more tokens.</param>
    public sealed record QuestCompleteResult(int RewardAmount, int TotalTokens, IndividualQuestConfig.RewardType Reward, bool Maxed);

    /// <summary>The answer to a claim.</summary>
    public sealed class QuestCompletionResponse : ServerResponse<QuestCompleteResult, ResultCode>
    {
        /// <summary>Knows the texts of all outcomes.</summary>
        public QuestCompletionResponse()
        {
            AddResponseMapping("CLAIM", ResultCode.Claim);
            AddResponseMapping("INVALID_QUEST_ID", ResultCode.InvalidQuestId);
            AddResponseMapping("ALREADY_CLAIMED", ResultCode.AlreadyClaimed);
            AddResponseMapping("NOT_ENOUGH_PLAYS", ResultCode.NotEnoughPlays);
        }

        public override bool Success => ResponseCode == ResultCode.Claim;

        protected override string ResultCodeKeyName => "status";

        protected override QuestCompleteResult ParseResultFrom(IReadOnlyDictionary<string, object?> data) =>
            new(data.Int("rewardAmount"), data.Int("totalTokens"), IndividualQuestConfig.ParseRewardType(data), data.Flag("maxed"));
    }

    /// <summary>Tells that the quest was claimed before.</summary>
    public static void ShowAlreadyClaimed() => Alert.Tell("Error", kQUEST_ALREADY_CLAIMED_TEXT);

    async void Claim()
    {
        if (_questConfig is not { } quest) return;
        _onAttemptClaim?.Invoke(quest);
        if (!quest.CanBeClaimed)
        {
            questClaimButton.Interactable = false;
            _onNotClaimableClick?.Execute();
            return;
        }
        IsClaiming = true;
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        try
        {
            (questClaimButton.Interactable, questClaimButton.Loading) = (false, true);
            log.Log($"Claiming quest '{quest.QuestId}'...");
            var answer = await CloudFunctions.CallHttpsFunctionAsync<QuestCompletionResponse, QuestCompleteResult, ResultCode>(
                kQUEST_COMPLETE_FUNC_NAME, new() { ["questId"] = quest.QuestId }, CloudFunctions.Paying);
            IsClaiming = false;
            if (!token.IsCancellationRequested) questClaimButton.Loading = false;
            if (answer.Success) Succeed(quest, answer, token);
            else Refuse(quest, answer.ResponseCode, token);
        }
        catch (Exception e)
        {
            log.Log(e, "ClaimQuest");
            if (!token.IsCancellationRequested) (questClaimButton.Interactable, questClaimButton.Loading) = (DefaultInteractableState, false);
            if (App.Running) Alert.SomethingWentWrong().Show();
        }
        finally
        {
            IsClaiming = false;
        }
    }

    void Succeed(IndividualQuestConfig quest, IServerResponse<QuestCompleteResult, ResultCode> answer, CancellationToken token)
    {
        log.Log($"Quest '{quest.QuestId}' claimed successfully");
        log.LogEvent("claimed_quest", new AnalyticsParameter("quest_id", quest.QuestId ?? ""));
        quest.MarkClaimed();
        if (token.IsCancellationRequested)
        {
            if (!UserDataManager.IsShuttingDown) UserDataManager.Instance.UpdateUserRewardConfigFireAndForget();
            return;
        }
        Claimed = true;
        var result = answer.Result;
        _rewardItem!.SetContext(QuestRewardDisplay.DisplayContext.Claimed);
        _onQuestClaimed?.Invoke(_rewardItem, result);
        questSuccessfullyClaimed.Raise(result);
    }

    void Refuse(IndividualQuestConfig quest, ResultCode code, CancellationToken token)
    {
        log.LogError($"failed to claim question '{quest.QuestId}': {code}");
        switch (code)
        {
            case ResultCode.AlreadyClaimed:
                quest.MarkClaimed();
                if (!token.IsCancellationRequested) Claimed = true;
                ShowAlreadyClaimed();
                break;
            case ResultCode.InvalidQuestId or ResultCode.NotEnoughPlays:
                Alert.SomethingWentWrong().Show();
                break;
            default:
                throw new InvalidOperationException($"unexpected response code {code}");
        }
    }
}
