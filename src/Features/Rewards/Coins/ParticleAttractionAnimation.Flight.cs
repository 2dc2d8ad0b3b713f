/*
 * Moves living particles to a destination, one after another, and reports how many have arrived.
 * Release waits, counts the particles and then marks them one by one in _particleStates, with
 * start time and position. LateStep moves the marked ones through Fly in each frame, but only once
 * Release has set _attract, when the count and the cleared states are ready.
 */
namespace TovraSDK;

// A flight belongs to the place of a particle in the list of the living. The last ones set out first, so that the places of
// those that wait don't change when others have arrived.
public sealed partial class ParticleAttractionAnimation
{
    ParticleState[] _particleStates = [];
    SceneObject? _particleDestination;
    Routine? release;
    bool _attract;
    int _startingParticleCount, _lastParticleCount;

    record struct ParticleState(bool IsMoving, float StartTime, Vector2 InitialPositionLocalSpace);

    /// <inheritdoc/>
    protected override void LateStep()
    {
        // After the particles have moved by themselves, so that they are drawn where the flight has them.
        if (Finished) return;
        if (ownParticleSystem.FrameRate >= 0) ownParticleSystem.FrameRate -= TimeEx.unscaledDeltaTime;
        if (!_attract) return;
        if (_particleDestination.Alive() is not { } destination)
        {
            // Without a destination the flight ends here, so that those who wait for the end still
            // hear of it.
            Finished = true;
            return;
        }
        var count = ownParticleSystem.Live.Length;
        Fly(ownParticleSystem.Object.ToLocal(destination.Position));
        if (count != _lastParticleCount)
        {
            _lastParticleCount = count;
            // With 20 particles at the start and 15 still living, this reports 1 - 15/20 = 0.25.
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
            // The start moves along with the clock during a pause, so t stands still and the
            // particle doesn't jump afterwards.
            if (ownParticleSystem.Paused) state.StartTime += TimeEx.unscaledDeltaTime;
            var t = Math.Clamp((TimeEx.unscaledTime - state.StartTime) / durationOfAttraction, 0, 1);
            var position = Vector2.Lerp(state.InitialPositionLocalSpace, destination, Math.Clamp(easingCurve(t), 0, 1));
            // The threshold is compared with a squared distance: 0.001 means about 0.03 units.
            if (t >= 1 || Vector2.DistanceSquared(position, destination) < killDistanceThreshold) particles[i].TimeLeft = 0;
            particles[i].Position = position;
        }
    }

    IEnumerator<Wait> Release()
    {
        yield return useUnscaledTime ? new WaitForSecondsUnscaled(timeBeforeParticleAttraction) : Wait.Seconds(timeBeforeParticleAttraction);
        while (ownParticleSystem.Paused && ownParticleSystem.Live.Length > 0) yield return Wait.NextFrame;
        // Progress is divided by this count, so zero has to end the routine before _attract is
        // set.
        _startingParticleCount = ownParticleSystem.Live.Length;
        if (_startingParticleCount == 0)
        {
            Log.Error($"particle system died before we could start animation on {Object.Name}", Object);
            Finished = true;
            yield break;
        }
        // A reused array must forget the last flight, or its marks would move particles that
        // haven't set out yet.
        if (_particleStates.Length < MaxParticles) _particleStates = new ParticleState[MaxParticles];
        else Array.Clear(_particleStates);
        (_attract, _lastParticleCount) = (true, -1);

        var (next, time) = (_startingParticleCount - 1, 0.0);
        while (true)
        {
            if (!ownParticleSystem.Paused) time += TimeEx.unscaledDeltaTime;
            // The rest of the time is carried over: with a delay of 0.05, a frame of 0.12 releases
            // two particles and leaves 0.02.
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
