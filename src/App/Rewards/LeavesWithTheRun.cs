namespace Pelmora.Rewards;

/// <summary>Party power stays in view at the end of a run; when the next one begins, it goes.</summary>
sealed class LeavesWithTheRun : Component
{
    protected override void Enabled() => PlatformGameManager.OnGameStart += Leave;

    protected override void Disabled() => PlatformGameManager.OnGameStart -= Leave;

    void Leave()
    {
        var animator = Get<Animator>()!;
        animator.Set("Show", false);
        animator.Set("ShowNone", false);
    }
}
