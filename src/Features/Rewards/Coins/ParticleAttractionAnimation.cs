namespace TovraSDK;

/// <summary>Lets a burst of particles, such as coins, fly to a target one after another.</summary>
public sealed class ParticleAttractionAnimation : Component
{
    ParticleState[] _particleStates = [];
    SceneObject? _particleDestination;
    Routine? release;
    bool _attract;
    int _startingParticleCount, _lastParticleCount;

    /// <summary>Raised once when all particles have arrived.</summary>
    public Signal finished { get; init; } = new();

    /// <summary>Raised with the part of the particles that has arrived, from 0 to 1.</summary>
    public Signal<float> progressChanged { get; init; } = new();

    /// <summary>The system whose particles fly.</summary>
    public required ParticleSystem ownParticleSystem { get; init; }

    /// <summary>Flights that go along with this one, such as that of a glow behind the coins.</summary>
    public IReadOnlyList<ParticleAttractionAnimation> subAnimations { get; init; } = [];

    /// <summary>Whether <see cref="subAnimations"/> take over the times of this flight.</summary>
    public bool copyLengthToSubAnimations { get; init; }

    /// <summary>The pause before the first particle sets out, in seconds.</summary>
    public float timeBeforeParticleAttraction { get; set; }

    /// <summary>How long each particle flies, in seconds.</summary>
    public float durationOfAttraction { get; set; } = 1;

    /// <summary>The time from one particle that sets out to the next, in seconds.</summary>
    public float delay { get; set; } = 0.05f;

    /// <summary>How many pictures of a turning coin are shown in a second; they become fewer on the way.</summary>
    public float textureSheetAnimationFps { get; set; } = 30;

    /// <summary>How near the target a particle counts as arrived, as a squared distance.</summary>
    public float killDistanceThreshold { get; set; } = 0.001f;

    /// <summary>How a particle's way is spread over the time of its flight.</summary>
    public Func<float, float> easingCurve { get; set; } = Ease.Linear;

    /// <summary>How far the way rises above the straight line, as a part of its length.</summary>
    public float arc { get; set; }

    /// <summary>Whether the particles also fly while the game is paused.</summary>
    public bool useUnscaledTime { get; set; }

    /// <summary>Whether nothing flies: before the first flight, and after each one.</summary>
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

    /// <summary>How many particles there can be at most.</summary>
    public int MaxParticles { get => ownParticleSystem.Max; set => ownParticleSystem.Max = value; }

    /// <summary>Lets each particle fly at one speed.</summary>
    public void SetLinearEase() => easingCurve = Ease.Linear;

    /// <summary>Lets each particle set out softly and arrive softly.</summary>
    public void SetEaseInEaseOut() => easingCurve = Ease.Smooth;

    /// <summary>Lets each particle arrive at once.</summary>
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

    // The delay becomes such that the particles of both flights set out over the same stretch of time.
    void CopyLengthTo(ParticleAttractionAnimation sub)
    {
        (sub.durationOfAttraction, sub.timeBeforeParticleAttraction) = (durationOfAttraction, timeBeforeParticleAttraction);
        (sub.textureSheetAnimationFps, sub.easingCurve) = (textureSheetAnimationFps, easingCurve);
        (sub.useUnscaledTime, sub.killDistanceThreshold) = (useUnscaledTime, killDistanceThreshold);
        sub.delay = sub.ownParticleSystem.TimeScale / ownParticleSystem.TimeScale * delay * ((float)MaxParticles / sub.MaxParticles);
    }

    // A flight belongs to the place of a particle in the list of the living. The last ones set out first, so that the places of
    // those that wait don't change when others have arrived.

    record struct ParticleState(bool IsMoving, float StartTime, Vector2 InitialPositionLocalSpace);

    protected override void LateStep()
    {
        // After the particles have moved by themselves, so that they are drawn where the flight has them.
        if (Finished) return;
        if (ownParticleSystem.FrameRate >= 0) ownParticleSystem.FrameRate -= TimeEx.unscaledDeltaTime;
        if (!_attract) return;
        if (_particleDestination.Alive() is not { } destination)
        {
            Finished = true;
            return;
        }
        var count = ownParticleSystem.Live.Length;
        Fly(ownParticleSystem.Object.ToLocal(destination.Position));
        if (count != _lastParticleCount)
        {
            _lastParticleCount = count;
            progressChanged.Raise(Math.Clamp(1 - (float)count / _startingParticleCount, 0, 1));
        }
        Finished = count == 0 && AllSubsFinished();
    }

    void Fly(Vector2 destination)
    {
        var particles = ownParticleSystem.Live;
        for (var i = 0; i < Math.Min(particles.Length, _particleStates.Length); i++)
        {
            ref var state = ref _particleStates[i];
            if (!state.IsMoving) continue;
            if (ownParticleSystem.Paused) state.StartTime += TimeEx.unscaledDeltaTime;
            var t = Math.Clamp((TimeEx.unscaledTime - state.StartTime) / durationOfAttraction, 0, 1);
            var position = OnTheWay(state.InitialPositionLocalSpace, destination, Math.Clamp(easingCurve(t), 0, 1));
            if (t >= 1 || Vector2.DistanceSquared(position, destination) < killDistanceThreshold) particles[i].TimeLeft = 0;
            particles[i].Position = position;
        }
    }

    Vector2 OnTheWay(Vector2 start, Vector2 end, float way)
    {
        var line = end - start;
        var rise = new Vector2(-line.Y, line.X) * (line.X < 0 ? -arc : arc);
        return start + line * way + rise * (4 * way * (1 - way));
    }

    IEnumerator<Wait> Release()
    {
        yield return useUnscaledTime ? new WaitForSecondsUnscaled(timeBeforeParticleAttraction) : Wait.Seconds(timeBeforeParticleAttraction);
        while (ownParticleSystem.Paused && ownParticleSystem.Live.Length > 0) yield return Wait.NextFrame;
        _startingParticleCount = ownParticleSystem.Live.Length;
        if (_startingParticleCount == 0)
        {
            Log.Error($"particle system died before we could start animation on {Object.Name}", Object);
            Finished = true;
            yield break;
        }
        if (_particleStates.Length < MaxParticles) _particleStates = new ParticleState[MaxParticles];
        else Array.Clear(_particleStates);
        (_attract, _lastParticleCount) = (true, -1);

        var (next, time) = (_startingParticleCount - 1, 0.0);
        while (true)
        {
            if (!ownParticleSystem.Paused) time += TimeEx.unscaledDeltaTime;
            for (; time >= delay; time -= delay)
            {
                if (next < 0 || next >= ownParticleSystem.Live.Length) yield break;
                _particleStates[next] = new(true, TimeEx.unscaledTime, ownParticleSystem.Live[next].Position);
                next--;
            }
            yield return Wait.NextFrame;
        }
    }

    bool AllSubsFinished()
    {
        for (var i = 0; i < subAnimations.Count; i++)
        {
            if (!subAnimations[i].Finished) return false;
        }
        return true;
    }
}
