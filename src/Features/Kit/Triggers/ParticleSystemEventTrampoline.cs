namespace TovraSDK;

/// <summary>Tells authored listeners what happens to the particles of a system.</summary>
public sealed class ParticleSystemEventTrampoline : Component
{
    /// <summary>Whether the end of the system is told.</summary>
    public bool stoppedEvent { get; init; }
    public Signal onParticleSystemStopped { get; init; } = new();

    /// <summary>Whether it is told what particles hit.</summary>
    public bool particleCollisionEvent { get; init; }
    public Signal<SceneObject> onParticleCollision { get; init; } = new();

    /// <summary>Whether it is told that particles have entered a trigger.</summary>
    public bool particleTriggerEvent { get; init; }
    public Signal onParticleTrigger { get; init; } = new();

    public ParticleSystem? ownParticleSystem { get; init; }

    protected override void Created()
    {
        if (stoppedEvent) ownParticleSystem?.Ended.Add(onParticleSystemStopped.Raise);
        if (particleCollisionEvent) ownParticleSystem?.Collided.Add(onParticleCollision.Raise);
        if (particleTriggerEvent) ownParticleSystem?.Arrived.Add(onParticleTrigger.Raise);
    }

    protected override void Started()
    {
        if (ownParticleSystem is null) Log.Error("No ParticleSystem assigned to ParticleSystemEventTrampoline", this);
    }

    protected override void Destroyed()
    {
        ownParticleSystem?.Ended.Remove(onParticleSystemStopped.Raise);
        ownParticleSystem?.Collided.Remove(onParticleCollision.Raise);
        ownParticleSystem?.Arrived.Remove(onParticleTrigger.Raise);
    }
}
