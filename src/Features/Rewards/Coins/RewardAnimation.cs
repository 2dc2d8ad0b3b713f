namespace TovraSDK;

/// <summary>
/// The coins that a level has earned: they burst out, fly to the counters and are gone. The animation removes itself when all have
/// arrived or when that takes too long; either way <see cref="AnimationFinished"/> comes.
/// </summary>
public sealed class RewardAnimation : Component
{
    TovraCoinTarget? _tovraPointTarget;
    bool _tovraPointsFinishedHitting, _streakPointsFinishedHitting;
    float _tovraPointProgress, _streakPointProgress;

    static RewardAnimation() => App.OnReset(() =>
    {
        AnimationStarted = AnimationFinished = delegate { };
        TovraPointAnimationProgress = StreakPointAnimationProgress = delegate { };
    });

    /// <summary>Raised when coins burst out.</summary>
    public static event Action AnimationStarted = delegate { };

    /// <summary>Raised when all coins have arrived, or when that takes too long.</summary>
    public static event Action AnimationFinished = delegate { };

    /// <summary>Tells which part of the points' coins has arrived, from 0 to 1.</summary>
    public static event Action<float> TovraPointAnimationProgress = delegate { };

    /// <summary>Tells which part of the streak's coins has arrived, from 0 to 1.</summary>
    public static event Action<float> StreakPointAnimationProgress = delegate { };

    /// <summary>The flight of the points' coins.</summary>
    public required ParticleAttractionAnimation tovraPointAnimation { get; init; }

    /// <summary>The flight of the streak's coins, if it has any.</summary>
    public ParticleAttractionAnimation? streakPointAnimation { get; init; }

    /// <summary>How long the balance counts up, in seconds.</summary>
    public float IncrementSpeed { get; init; }

    /// <summary>Heard when the coins burst out.</summary>
    public SoundClip? ExplosionSound { get; init; }

    /// <summary>Heard when the balance counts up.</summary>
    public SoundClip? IncrementSound { get; init; }

    /// <summary>After how many seconds the animation ends in any case.</summary>
    public float timeoutInSeconds { get; init; } = 10;

    /// <summary>Whether the animation is over.</summary>
    public bool Finished { get; private set; }

    bool IsTargetAtRest => _tovraPointTarget.Alive() is not { IsScaled: true };

    /// <summary>Lets the coins fly; call it right after making a copy.</summary>
    /// <param name="totalStreakPointsAwarded">The streak points that were earned; without any there are no coins of the streak.</param>
    /// <param name="streakBonusPercentageBonus">Which part of the streak's coins is seen.</param>
    public void Setup(int totalStreakPointsAwarded, float streakBonusPercentageBonus)
    {
        TargetList.GetTargetTovraPointCoin(out _tovraPointTarget);
        if (_tovraPointTarget is null)
        {
            Log.Error("Could not find target for tovra point coin animation", Object);
            // Nothing can fly, but whoever waits for the end is told so in the next frame.
            _tovraPointsFinishedHitting = _streakPointsFinishedHitting = true;
            AnimationStarted();
            return;
        }
        tovraPointAnimation.Setup(_tovraPointTarget.Object);
        _tovraPointTarget.Activate(true);
        SetupStreak(totalStreakPointsAwarded, streakBonusPercentageBonus);
        Run(TimeOut());
        AnimationStarted();
    }

    /// <summary>Waits for the first coin of the points to arrive.</summary>
    public IEnumerator<Wait> WaitUntilTovraPointsStartImpactingCor()
    {
        while (_tovraPointProgress <= 0) yield return Wait.NextFrame;
    }

    /// <summary>Waits for the first coin of the streak to arrive.</summary>
    public IEnumerator<Wait> WaitUntilStreakPointsStartImpactingCor()
    {
        while (_streakPointProgress <= 0) yield return Wait.NextFrame;
    }

    /// <summary>Called when some of the points' coins have arrived, with their part of all.</summary>
    public void OnTovraPointProgress(float progress)
    {
        TovraPointAnimationProgress(_tovraPointProgress = progress);
        if (progress > 0) _tovraPointTarget.Alive()?.Hit();
    }

    /// <summary>Called when some of the streak's coins have arrived, with their part of all.</summary>
    public void OnStreakPointProgress(float progress) => StreakPointAnimationProgress(_streakPointProgress = progress);

    /// <summary>Called when all of the points' coins have arrived.</summary>
    public void OnTovraPointAnimationFinished() => _tovraPointsFinishedHitting = true;

    /// <summary>Called when all of the streak's coins have arrived.</summary>
    public void OnStreakPointAnimationFinished() => _streakPointsFinishedHitting = true;

    /// <summary>Ends the animation.</summary>
    public void SetFinished()
    {
        if (Finished) return;
        Finished = _tovraPointsFinishedHitting = _streakPointsFinishedHitting = true;
        try
        {
            _tovraPointTarget.Alive()?.Activate(false);
            if (_tovraPointProgress < 1) TovraPointAnimationProgress(1);
            if (_streakPointProgress < 1) StreakPointAnimationProgress(1);
        }
        finally
        {
            // Whoever listens above may fail, but the next award waits for this end.
            _tovraPointProgress = _streakPointProgress = 1;
            Object.Destroy();
            AnimationFinished();
        }
    }

    protected override void Step()
    {
        if (!Finished && _tovraPointsFinishedHitting && _streakPointsFinishedHitting && IsTargetAtRest) SetFinished();
    }

    void SetupStreak(int points, float bonus)
    {
        _streakPointsFinishedHitting = true;
        if (streakPointAnimation is not { } coins) return;
        StreakCoinTarget? target = null;
        if (points > 0 && !TargetList.GetTargetStreakCoin(out target)) Log.Error("Could not find target for streak point coin animation", Object);
        coins.Object.Active = target is not null;
        if (target is null) return;
        _streakPointsFinishedHitting = false;
        coins.Setup(target.Object);
        coins.MaxParticles = (int)MathF.Round(Math.Clamp(coins.MaxParticles * bonus, 1, coins.MaxParticles));
    }

    IEnumerator<Wait> TimeOut()
    {
        yield return new WaitForSecondsUnscaled(timeoutInSeconds);
        if (Finished) yield break;
        Log.Error("RewardAnimation: timed out! maybe animation got stuck", Object);
        Log.Error($"State: {_tovraPointProgress}/{_streakPointProgress}, {_tovraPointsFinishedHitting}/{_streakPointsFinishedHitting}, {IsTargetAtRest}", Object);
        _tovraPointProgress = _streakPointProgress = 1;
        SetFinished();
    }
}
