namespace Pelmora.Rewards;

/// <summary>Shows that party power is used up when a level earns nothing because of it, so that nobody waits for points.</summary>
sealed class TellsWhyNothing : Component
{
    protected override void Enabled() => UserDataManager.OnLevelComplete += Tell;

    protected override void Disabled() => UserDataManager.OnLevelComplete -= Tell;

    static void Tell(LevelCompletedResult? result)
    {
        // The panel may still be leading over to points that were earned before.
        if (result is { EarnedLoyaltyPoints: false, RewardConfig: { PartyPower: 0, MaxPartyPower: > 0 } } && !PointsAnimation.Instance.IsBusyPlayingAnimation)
            PartyPower.Instance.AnimateNoPartyPower(result);
    }
}
