namespace Pelmora.Engine;

/// <summary>One living particle, as <see cref="ParticleSystem.Live"/> gives it to be read and changed in place.</summary>
public struct Particle
{
    /// <summary>In the coordinates of its system, like everything about it.</summary>
    public Vector2 Position;

    /// <summary>Units a second.</summary>
    public Vector2 Velocity;

    /// <summary>Seconds of its whole life.</summary>
    public float Lifetime;

    /// <summary>Seconds left; at 0 it is gone in the next frame.</summary>
    public float TimeLeft;

    /// <summary>The longer side of its picture, before the change over its life.</summary>
    public float Size;

    /// <summary>Its tint, before the change over its life.</summary>
    public Color Color;

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Angle;

    /// <summary>Degrees a second.</summary>
    public float Spin;

    /// <summary>Which of the system's sprites it shows; after the last one comes the first again.</summary>
    public float Frame;

    /// <summary>How much of its life has passed, from 0 to 1.</summary>
    public readonly float Age => Lifetime > 0 ? Math.Clamp(1 - TimeLeft / Lifetime, 0, 1) : 1;
}
