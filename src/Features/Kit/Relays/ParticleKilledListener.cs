namespace TovraSDK;

/// <summary>Tells authored listeners how many particles have hit each thing.</summary>
public sealed class ParticleKilledListener : Component
{
    /// <summary>The system whose particles are counted; by default the one beside this component.</summary>
    public ParticleSystem? particleSystem { get; set; }

    /// <summary>Raised with a thing that was hit and with the number of particles that did so in this frame.</summary>
    public Signal<(SceneObject Thing, int Count)> onCollisionsCounted { get; init; } = new();

    protected override void Created()
    {
        particleSystem ??= Get<ParticleSystem>();
        if (particleSystem is null) Log.Error("Expected this script or other to have a particle system, but neither did", this);
        else particleSystem.Collided.Add(Count);
    }

    protected override void Destroyed() => particleSystem?.Collided.Remove(Count);

    void Count(SceneObject thing)
    {
        var count = 0;
        foreach (ref readonly var particle in particleSystem!.Live)
        {
            if (particle.HasHit) count++;
        }
        onCollisionsCounted.Raise((thing, count));
    }
}
