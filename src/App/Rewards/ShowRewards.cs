namespace Pelmora.Rewards;

/// <summary>For a scene in which something can be earned: from now on that is shown, here and in all scenes that follow.</summary>
sealed class ShowRewards : Component
{
    protected override void Started() => PointsAnimation.EnsureCreated();
}
