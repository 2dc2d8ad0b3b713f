namespace Pelmora.Rewards;

/// <summary>
/// For a scene in which something can be earned: rewards are shown from its start on, there and in all scenes that follow.
/// </summary>
sealed class ShowRewards : Component
{
    protected override void Started() => PointsAnimation.EnsureCreated();
}
