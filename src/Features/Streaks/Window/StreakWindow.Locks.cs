namespace TovraSDK;

// What waits to be claimed takes the way out until the player has tried. Only the first build can do that, or the end of the collection timer.
public sealed partial class StreakWindow
{
    bool _lockedUntilStreakPointsClaimed, _lockedUntilQuestsClaimed;

    /// <summary>The player has tried to collect the streak points; whether that has worked or not, the way out is open.</summary>
    public void OnAttemptedToCollectStreakPoints()
    {
        _lockedUntilStreakPointsClaimed = false;
        UpdateWindowLockedState();
    }

    /// <summary>The player wants the rewards of all quests.</summary>
    public void OnCollectAllQuestsPressed()
    {
        _lockedUntilQuestsClaimed = false;
        UpdateWindowLockedState();
        questListDisplay.ClaimAll();
    }

    void OnQuestClaimAttempt(IndividualQuestConfig quest)
    {
        _lockedUntilQuestsClaimed &= _questConfig?.Any(other => other.QuestId != quest.QuestId && other.CanBeClaimed) == true;
        UpdateWindowLockedState();
    }

    void UpdateStreakPointLock(bool canLock)
    {
        var canRedeem = _streakConfig is { CanRedeem: true };
        _lockedUntilStreakPointsClaimed = canRedeem && (canLock || _lockedUntilStreakPointsClaimed);
        if (canLock && canRedeem) forcedCollectButton.Interactable = true;
        UpdateWindowLockedState();
    }

    void UpdateQuestLock(bool canLock)
    {
        var canClaim = _questConfig?.Any(static quest => quest.CanBeClaimed) == true;
        _lockedUntilQuestsClaimed = canClaim && (canLock || _lockedUntilQuestsClaimed);
        if (canLock && canClaim) forcedQuestClaimButton.Interactable = true;
        UpdateWindowLockedState();
    }

    void UpdateWindowLockedState()
    {
        var (points, quests) = (_lockedUntilStreakPointsClaimed, _lockedUntilQuestsClaimed);
        closeButton.Object.Active = !points && !quests;
        questListDisplay.AllowedToEnterGame = !points && !quests;
        forcedCollectButton.Object.Active = points;
        forcedQuestClaimButton.Object.Active = quests && !points;
        if (points) claimButton.Claimable = _streakConfig is { CanRedeem: true };
    }
}
