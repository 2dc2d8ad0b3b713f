namespace TovraSDK;

/// <summary>
/// The way out of the streak window: what waits to be claimed takes its place until the player has tried. Only the first build of the window can bring that
/// about, or the end of the time until streak points can be collected; all else can but open the way.
/// </summary>
/// <param name="wayOut">Leads out.</param>
/// <param name="collect">Collects the streak points.</param>
/// <param name="claimAll">Claims the rewards of all quests.</param>
/// <param name="quests">The quests, which may lead out, too.</param>
sealed class ClaimLock(SceneObject wayOut, SceneObject collect, SceneObject claimAll, QuestListDisplay quests)
{
    bool _lockedUntilStreakPointsClaimed, _lockedUntilQuestsClaimed;

    /// <summary>Tells whether there are streak points to collect.</summary>
    public void UpdateStreakPointLock(bool areThere, bool canLock = false)
    {
        _lockedUntilStreakPointsClaimed = areThere && (canLock || _lockedUntilStreakPointsClaimed);
        UpdateWindowLockedState();
    }

    /// <summary>Tells whether there are quests to claim.</summary>
    public void UpdateQuestLock(bool areThere, bool canLock = false)
    {
        _lockedUntilQuestsClaimed = areThere && (canLock || _lockedUntilQuestsClaimed);
        UpdateWindowLockedState();
    }

    void UpdateWindowLockedState()
    {
        wayOut.Active = quests.AllowedToEnterGame = !_lockedUntilStreakPointsClaimed && !_lockedUntilQuestsClaimed;
        collect.Active = _lockedUntilStreakPointsClaimed;
        claimAll.Active = _lockedUntilQuestsClaimed && !_lockedUntilStreakPointsClaimed;
    }
}
