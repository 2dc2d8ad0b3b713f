namespace TovraSDK;

// How the balance comes in, the panel shows what was earned, and coins burst out of it.
public sealed partial class PointsAnimation
{
    const float SlideSeconds = 2;

    /// <summary>For the panel's animation: lets the coins burst out and fly to the balance.</summary>
    public void PlayExplosionAnimation() => Run(Explode());

    /// <summary>For the panel's animation: tells that it has ended.</summary>
    public void OnPanelAnimationDone() => OnPointAnimationDone();

    /// <summary>For the panel's animation: plays the sound of a number that rolls past.</summary>
    public void PlayTickSound() => SoundEffects.Play(sounds => sounds.tick);

    /// <summary>For the panel's animation: plays the sound of the multiplier.</summary>
    public void PlayApplyMultiplierSound() => SoundEffects.Play(sounds => sounds.applyMultiplier);

    void PartyPowerAnimationDone() => Run(ShowPoints());

    IEnumerator<Wait> ShowPoints()
    {
        Log.Info("PointsAnimation: ShowPoints()");
        TotalPointsUI.Active = true;
        if (OffScreen)
        {
            _waitingForAnimations = true;
            TotalPointsAnim.Set("Slide", true);
            yield return new WaitForSecondsUnscaled(SlideSeconds);
        }
        _waitingForAnimations = true;
        ULog.Log("PointsAnimation: PlayPanelAnimation()");
        ownAnimator.Fire($"Points Animation - Appear [{(HasMultiplier ? "Multiplier" : "Default")}]");
        SoundEffects.Instance?.PlayLimitSound(SoundEffects.Instance.gameRewardPanelAppear);
    }

    IEnumerator<Wait> Explode()
    {
        ULog.Log("PointsAnimation: PlayExplosionAnimation()");
        if (_currRewardTier?.Explosion?.Spawn(ParticleSpawnPoint) is not { } explosion)
        {
            ULog.Log("PointsAnimation: PlayExplosionAnimation() -- null, skipping explosion");
            SetDesiredNumber();
            RewardAnimationFinished();
            yield break;
        }
        var streak = CurrentUserRewardConfig?.StreakConfig;
        explosion.Setup(CurrentLevelCompletedResult?.StreakPointsAwarded ?? 0, streak is { IsEmpty: false } ? (float)streak.CurrentLevel.RewardPercentage : 0);
        AnimationTime = explosion.IncrementSpeed;
        SoundEffects.Instance?.PlaySound(explosion.ExplosionSound);
        _waitingForAnimations = true;
        yield return Wait.For(explosion.WaitUntilTovraPointsStartImpactingCor());

        if (explosion.IncrementSound is { } counting) SoundEffects.Instance?.PlaySound(counting);
        SetDesiredNumber();
        if (_currRewardTier.Confetti is not { } confetti) yield break;
        confetti.Spawn(Canvas);
        SoundEffects.Instance?.PlayLimitSound(SoundEffects.Instance.confettiExplosion);
    }

    void RewardAnimationFinished()
    {
        _waitingForAnimations = false;
        if (!SceneChecker.IsInGameScene) HidePoints();
    }
}
