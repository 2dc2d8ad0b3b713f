namespace Pelmora.Engine;

public sealed partial class ParticleSystem
{
    // How much of its speed towards a solid thing a particle keeps on its way back.
    const float Bounce = 0.5f;

    /// <summary>What the particles meet: they bounce off a solid collider and fly on through a trigger.</summary>
    public Collider[] Meets { get; set; } = [];

    /// <summary>Raised with the thing that was hit, once a frame for each.</summary>
    public Signal<SceneObject> Collided { get; init; } = new();

    /// <summary>Raised once in a frame in which particles entered a trigger; see <see cref="Particle.HasEntered"/>.</summary>
    public Signal Arrived { get; init; } = new();

    void Meet()
    {
        var toWorld = Space;
        if (!Matrix3x2.Invert(toWorld, out var back)) return;
        var entered = false;
        foreach (ref var particle in Live)
        {
            var at = Vector2.Transform(particle.Position, toWorld);
            var inside = false;
            foreach (var collider in Meets) inside |= collider is { IsRunning: true, IsTrigger: true } && collider.Outline.DistanceTo(at, out _) < 0;
            entered |= particle.HasEntered = inside && !particle.IsInside;
            particle.IsInside = inside;
        }
        foreach (var collider in Meets)
        {
            if (collider is { IsRunning: true, IsTrigger: false } && BounceOff(collider.Outline, toWorld, back)) Collided.Raise(collider.Object);
        }
        if (entered) Arrived.Raise();
    }

    bool BounceOff(in Outline outline, in Matrix3x2 toWorld, in Matrix3x2 back)
    {
        var touched = false;
        foreach (ref var particle in Live)
        {
            var depth = outline.DistanceTo(Vector2.Transform(particle.Position, toWorld), out var outwards);
            if (depth >= 0) continue;
            particle.Position -= Vector2.TransformNormal(outwards * depth, back);
            var speed = Vector2.TransformNormal(particle.Velocity, toWorld);
            var inwards = Vector2.Dot(speed, outwards);
            if (inwards >= 0) continue;
            particle.Velocity = Vector2.TransformNormal(speed - (1 + Bounce) * inwards * outwards, back);
            touched = true;
        }
        return touched;
    }
}
