namespace Pelmora.Engine;

/// <summary>One living particle, as <see cref="ParticleSystem.Live"/> gives it to be read and changed in place.</summary>
public struct Particle
{
    /// <summary>Where the particle is, in the coordinates of its system, like everything about it.</summary>
    public Vector2 Position;

    /// <summary>How fast the particle flies, in units a second.</summary>
    public Vector2 Velocity;

    /// <summary>How long the particle lives in all, in seconds.</summary>
    public float Lifetime;

    /// <summary>How many seconds the particle has left; at 0 it is gone in the next frame.</summary>
    public float TimeLeft;

    /// <summary>The longer side of the particle's picture, before the change over its life.</summary>
    public float Size;

    /// <summary>The particle's tint, before the change over its life.</summary>
    public Color Color;

    /// <summary>How far the particle is turned, in degrees, counter-clockwise.</summary>
    public float Angle;

    /// <summary>How fast the particle turns, in degrees a second.</summary>
    public float Spin;

    /// <summary>Which of the system's sprites the particle shows; after the last one comes the first again.</summary>
    public float Frame;

    /// <summary>Whether the particle has just entered a trigger; see <see cref="ParticleSystem.Meets"/>.</summary>
    public bool HasEntered;

    /// <summary>Whether the particle is one of those that hit the thing which <see cref="ParticleSystem.Collided"/> tells.</summary>
    public bool HasHit;

    /// <summary>Whether the particle is in a trigger.</summary>
    internal bool IsInside;

    /// <summary>How much of the particle's life has passed, from 0 to 1.</summary>
    public readonly float Age => Lifetime > 0 ? Math.Clamp(1 - TimeLeft / Lifetime, 0, 1) : 1;

    /// <summary>Flies on for some seconds, pulled and slowed down; answers whether it still lives.</summary>
    internal bool Fly(float seconds, Vector2 pull, float slow)
    {
        var before = Velocity;
        Velocity = before * slow + pull;
        Position += (before + Velocity) * (seconds / 2);
        Angle += Spin * seconds;
        TimeLeft -= seconds;
        return TimeLeft > 0;
    }

    /// <summary>Comes back out of something solid; answers whether it flew against that.</summary>
    internal bool BounceOff(in Outline outline, in Matrix3x2 toWorld, in Matrix3x2 back)
    {
        const float Kept = 0.5f; // of its speed
        var depth = outline.DistanceTo(Vector2.Transform(Position, toWorld), out var outwards);
        if (depth >= 0) return false;
        Position -= Vector2.TransformNormal(outwards * depth, back);
        var speed = Vector2.TransformNormal(Velocity, toWorld);
        var inwards = Vector2.Dot(speed, outwards);
        if (inwards >= 0) return false;
        Velocity = Vector2.TransformNormal(speed - (1 + Kept) * inwards * outwards, back);
        return true;
    }
}
