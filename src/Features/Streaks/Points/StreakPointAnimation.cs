namespace TovraSDK;

/// <summary>Counts the streak points up after a level: their panel comes in, a coin hovers over it until all have arrived, and the panel leaves.</summary>
public sealed class StreakPointAnimation : SingleInstance<StreakPointAnimation>
{
    public required StreakPointPanelDisplay streakPointPanelDisplay { get; init; }

    /// <summary>Swells with each coin that arrives.</summary>
    public required HoveringCoin hoveringCoin { get; init; }

    /// <summary>How long the panel stays when nothing moves any more, in seconds.</summary>
    public float lingerAfterStopSpinning { get; init; } = 0.5f;

    static LevelCompletedResult? Level => PointsAnimation.IsCreated && !PointsAnimation.IsShuttingDown ? PointsAnimation.Instance.CurrentLevelCompletedResult : null;

    /// <summary>Shows the points from before a level.</summary>
    public void PrepareForAnimation(int initialValue) => streakPointPanelDisplay.StreakPoints = initialValue;

    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        PartyPower.OnPartyPowerAnimationDone += OnPartyPowerAnimationDone;
        RewardAnimation.AnimationStarted += OnRewardAnimationStarted;
        RewardAnimation.AnimationFinished += OnRewardAnimationFinished;
        RewardAnimation.StreakPointAnimationProgress += OnStreakAnimationProgress;
        hoveringCoin.Object.Active = false;
    }

    protected override void OnObjectDestroyed()
    {
        PartyPower.OnPartyPowerAnimationDone -= OnPartyPowerAnimationDone;
        RewardAnimation.AnimationStarted -= OnRewardAnimationStarted;
        RewardAnimation.AnimationFinished -= OnRewardAnimationFinished;
        RewardAnimation.StreakPointAnimationProgress -= OnStreakAnimationProgress;
        base.OnObjectDestroyed();
    }

    void OnPartyPowerAnimationDone()
    {
        if (Level is not { StreakPointsAwarded: > 0 } level) return;
        PrepareForAnimation(PointsBefore(level));
        streakPointPanelDisplay.SlideIn();
    }

    void OnRewardAnimationStarted() => hoveringCoin.Object.Active = Level is { StreakPointsAwarded: > 0 };

    void OnStreakAnimationProgress(float progress)
    {
        if (progress <= 0) return;
        hoveringCoin.Ping();
        if (Level is { } level) streakPointPanelDisplay.StreakPoints = PointsBefore(level) + (int)(Math.Clamp(progress, 0, 1) * level.StreakPointsAwarded);
    }

    void OnRewardAnimationFinished()
    {
        if (!PointsAnimation.IsCreated || PointsAnimation.IsShuttingDown)
        {
            Log.Error("PointsAnimation not created or shutting down");
            hoveringCoin.Finish();
            streakPointPanelDisplay.SlideOut();
            return;
        }
        if (Level is { } level) streakPointPanelDisplay.StreakPoints = level.RewardConfig.StreakConfig.Points;
        Run(SlideOut());
    }

    IEnumerator<Wait> SlideOut()
    {
        while (hoveringCoin.IsScaled) yield return Wait.NextFrame;
        hoveringCoin.Finish();
        while (hoveringCoin.IsHovering) yield return Wait.NextFrame;
        yield return Wait.RealSeconds(lingerAfterStopSpinning);
        streakPointPanelDisplay.SlideOut();
    }

    // Counted from the result itself: the player may have redeemed the points since the level before.
    static int PointsBefore(LevelCompletedResult level) => level.RewardConfig.StreakConfig.Points - level.StreakPointsAwarded;
}
