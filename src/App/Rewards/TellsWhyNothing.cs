namespace Pelmora.Rewards;

/// <summary>A level that earns nothing because party power is used up shows that, so that nobody waits for points.</summary>
sealed class TellsWhyNothing : Component
{
    protected override void Enabled() => UserDataManager.OnLevelComplete += Tell;

    protected override void Disabled() => UserDataManager.OnLevelComplete -= Tell;

    static void Tell(LevelCompletedResult? result)
    {
        if (result is { EarnedLoyaltyPoints: false, RewardConfig: { PartyPower: 0, MaxPartyPower: > 0 } }) PartyPower.Instance.AnimateNoPartyPower(result);
    }
}
