namespace TovraSDK;

/// <summary>Lets a burst of particles, such as coins, fly to a target one after another.</summary>
public sealed partial class ParticleAttractionAnimation : Component
{
    /// <summary>Raised once when all have arrived.</summary>
    public Signal finished { get; init; } = new();

    /// <summary>Raised with the part of them that has arrived.</summary>
    public Signal<float> progressChanged { get; init; } = new();

    /// <summary>Whose particles fly.</summary>
    public required ParticleSystem ownParticleSystem { get; init; }

    /// <summary>Others that fly along, such as a glow behind the coins.</summary>
    public IReadOnlyList<ParticleAttractionAnimation> subAnimations { get; init; } = [];

    /// <summary>Whether those take over the times of this one.</summary>
    public bool copyLengthToSubAnimations { get; init; }

    /// <summary>The pause before the first one sets out.</summary>
    public float timeBeforeParticleAttraction { get; set; }

    /// <summary>How long each one flies.</summary>
    public float durationOfAttraction { get; set; } = 1;

    /// <summary>From one that sets out to the next.</summary>
    public float delay { get; set; } = 0.05f;

    /// <summary>How many pictures of a turning coin are shown in a second; they become fewer on the way.</summary>
    public float textureSheetAnimationFps { get; set; } = 30;

    /// <summary>How near the target they count as arrived, as a squared distance.</summary>
    public float killDistanceThreshold { get; set; } = 0.001f;

    /// <summary>How a flight spends its time.</summary>
    public Func<float, float> easingCurve { get; set; } = Ease.Linear;

    /// <summary>Whether it goes on while the game is paused.</summary>
    public bool useUnscaledTime { get; set; }

    /// <summary>Whether nothing flies; so it begins.</summary>
    public bool Finished
    {
        get;
        private set
        {
            var ends = value && !field;
            field = value;
            if (!ends) return;
            progressChanged.Raise(1);
            finished.Raise();
        }
    } = true;

    /// <summary>How many can fly at most.</summary>
    public int MaxParticles { get => ownParticleSystem.Max; set => ownParticleSystem.Max = value; }

    /// <summary>At one speed.</summary>
    public void SetLinearEase() => easingCurve = Ease.Linear;

    /// <summary>Softly off and softly there.</summary>
    public void SetEaseInEaseOut() => easingCurve = Ease.Smooth;

    /// <summary>At once.</summary>
    public void SetConstant() => easingCurve = static _ => 1;

    /// <summary>Begins the flight to a target.</summary>
    public void Setup(SceneObject target)
    {
        ownParticleSystem.FrameRate = textureSheetAnimationFps;
        release?.Stop();
        _attract = false;
        ArgumentNullException.ThrowIfNull(target);
        _particleDestination = target;
        durationOfAttraction = MathF.Max(durationOfAttraction, float.Epsilon);
        ownParticleSystem.RealTime = useUnscaledTime;
        Finished = false;
        if (!Object.ActiveInScene)
        {
            Log.Error($"{Object.Name} not active in hierarchy, when it should be. You broke it!", Object);
            Finished = true;
            return;
        }
        foreach (var sub in subAnimations)
        {
            if (copyLengthToSubAnimations) CopyLengthTo(sub);
            sub.Setup(target);
            if (sub.Finished) sub.Object.Active = false;
        }
        release = Run(Release());
        progressChanged.Raise(0);
    }

    // The delay becomes such that all of them set out over the same stretch of time.
    void CopyLengthTo(ParticleAttractionAnimation sub)
    {
        (sub.durationOfAttraction, sub.timeBeforeParticleAttraction) = (durationOfAttraction, timeBeforeParticleAttraction);
        (sub.textureSheetAnimationFps, sub.easingCurve) = (textureSheetAnimationFps, easingCurve);
        (sub.useUnscaledTime, sub.killDistanceThreshold) = (useUnscaledTime, killDistanceThreshold);
        sub.delay = sub.ownParticleSystem.TimeScale / ownParticleSystem.TimeScale * delay * ((float)MaxParticles / sub.MaxParticles);
    }
}
