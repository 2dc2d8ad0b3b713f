namespace TovraSDK;

/// <summary>Takes away particles that enter one of the triggers that their system meets, and answers with others.</summary>
public sealed class KillParticlesOnCollisionEffect : Component
{
    /// <summary>The system whose particles are taken away; by default the one beside this component.</summary>
    public ParticleSystem? psToKill { get; set; }

    /// <summary>Raised when that system has ended.</summary>
    public Signal onPsToKillStopped { get; init; } = new();

    /// <summary>Raised once in a frame in which particles were taken away.</summary>
    public Signal onParticleKilled { get; init; } = new();

    /// <summary>The system that answers.</summary>
    public ParticleSystem? psToEmit { get; init; }

    /// <summary>With how many particles it answers.</summary>
    public int numEmittedParticles { get; init; } = 1;

    /// <summary>Whether it answers once a frame and not to each particle.</summary>
    public bool limitOneBurstPerFrame { get; init; } = true;

    protected override void Created()
    {
        psToKill ??= Get<ParticleSystem>();
        psToKill?.Arrived.Add(Kill);
        psToKill?.Ended.Add(onPsToKillStopped.Raise);
    }

    protected override void Destroyed()
    {
        psToKill?.Arrived.Remove(Kill);
        psToKill?.Ended.Remove(onPsToKillStopped.Raise);
    }

    void Kill()
    {
        var killed = 0;
        foreach (ref var particle in psToKill!.Live)
        {
            if (!particle.HasEntered) continue;
            particle.TimeLeft = 0;
            killed++;
        }
        if (killed == 0) return;
        onParticleKilled.Raise();
        if (psToEmit.Alive() is not { } answer) return;
        for (var i = limitOneBurstPerFrame ? 1 : killed; i > 0; i--) answer.Emit(numEmittedParticles);
    }
}
