using static TovraSDK.IndividualQuestConfig;

namespace TovraSDK;

// What happens while the window is open.
public sealed partial class StreakWindow
{
    /// <summary>The time until streak points can be collected is over.</summary>
    public void OnCollectionTimerExpired()
    {
        // A timer that was set to a time in the past ends, too. Then the lock is as it should be, and may have been opened.
        if (_streakConfig is { CanRedeem: true } && !_couldRedeem)
        {
            Log.Warning("Collection timer expired; player can now collect their streak points");
            _couldRedeem = true;
            UpdateStreakPointLock(canLock: true);
        }
        else if (!_couldRedeem) Log.Warning("Collection timer expired, but player can't collect their streak points yet");
    }

    /// <summary>The time of the quests is over.</summary>
    public async void OnQuestTimerExpired()
    {
        Log.Warning("Quest timer expired; updating URC");
        try
        {
            questListDisplay.Alive()?.LoadingIndicatorsShown = true;
            await UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true); // An answer under way may still know the old quests.
        }
        catch (Exception e)
        {
            log.Log(e, nameof(OnQuestTimerExpired));
        }
        // A build hides them itself. There is none when nothing has changed, or nobody has answered.
        if (!_isBuilding) questListDisplay.Alive()?.LoadingIndicatorsShown = false;
    }

    void OnUserRewardConfigUpdated(UserRewardConfig? config)
    {
        if (config is null) return;
        var userChanged = !Auth.User.IsSame(_userSnapshot);
        var streakChanged = _streakConfig is null || !_streakConfig.Equals(config.StreakConfig);
        var questsChanged = true;
        if (_questConfig is not null && QuestConfig.AreQuestsEqual(_questConfig, config.QuestConfig))
        {
            questsChanged = QuestConfig.HaveQuestsReset(config.QuestConfig, _questConfig);
            if (!userChanged && !streakChanged && !questsChanged)
            {
                log.Log("URC updated, but do not need to update streak window ui");
                return;
            }
        }
        log.Log($"URC changes detected; streak/quest {streakChanged}/{questsChanged}");
        CreateInterface(isCreatingWindow: false);
    }

    async void OnQuestClaimed(QuestRewardDisplay reward, QuestDisplay.QuestCompleteResult result)
    {
        UpdateQuestLock(canLock: false);
        if (_streakConfig is null) return;
        _streakConfig.Tokens = Math.Max(_streakConfig.Tokens, result.TotalTokens);
        if (result.Reward is RewardType.StreakTokens or RewardType.KeepStreak)
        {
            progressionDisplay.CollectReward(reward, result);
            return;
        }
        if (!progressionDisplay.IsCollecting) progressionDisplay.UpdateProgress(_streakConfig); // What still flies brings it up to date when it lands.
        try
        {
            await UserDataManager.Instance.UpdateUserRewardConfig();
        }
        catch (Exception e)
        {
            log.Log(e, nameof(OnQuestClaimed));
        }
    }
}
