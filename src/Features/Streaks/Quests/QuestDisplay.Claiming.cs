namespace TovraSDK;

// Fetches the reward of a quest.
public sealed partial class QuestDisplay
{
    const string kQUEST_ALREADY_CLAIMED_TEXT = "You've already claimed this quest!", kQUEST_COMPLETE_FUNC_NAME = "tovrasdk-questComplete";

    /// <summary>Tells that the quest was claimed before.</summary>
    public static void ShowAlreadyClaimed() => new Alert("Error", kQUEST_ALREADY_CLAIMED_TEXT, cancelable: true).SetPositiveButton("Okay", null, dismissOnClick: true).Show();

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
        _isClaiming = true;
        using var life = this.DestroyedOrExitedCancellationToken(out var token);
        try
        {
            (questClaimButton.Interactable, questClaimButton.Loading) = (false, true);
            log.Log($"Claiming quest '{quest.QuestId}'...");
            var answer = await CloudFunctions.CallHttpsFunctionAsync<QuestCompletionResponse, QuestCompleteResult, ResultCode>(
                kQUEST_COMPLETE_FUNC_NAME, new() { ["questId"] = quest.QuestId });
            _isClaiming = false;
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
            _isClaiming = false;
        }
    }

    void Succeed(IndividualQuestConfig quest, IServerResponse<QuestCompleteResult, ResultCode> answer, CancellationToken token)
    {
        log.Log($"Quest '{quest.QuestId}' claimed successfully");
        ULog.LogEvent("claimed_quest", "quest_id", quest.QuestId ?? "");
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
