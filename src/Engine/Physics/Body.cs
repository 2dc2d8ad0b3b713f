namespace Pelmora.Engine;

/// <summary>
/// Lets physics move an object: it flies as its velocity says and tells what its colliders, and those below it, meet.
/// Nothing stops it by itself: who hears of the contact stops, turns or freezes it.
/// </summary>
public sealed class Body : Component
{
    /// <summary>How fast the object flies, in units a second, in the world's axes.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>How fast the object turns about its own place, in degrees a second, counter-clockwise.</summary>
    public float Spin { get; set; }

    /// <summary>How much of the world's gravity pulls the body; 0 flies straight.</summary>
    public float Gravity { get; set; } = 1;

    /// <summary>Whether the body keeps its angle, whatever its spin.</summary>
    public bool FixedAngle { get; set; }

    /// <summary>
    /// Whether physics leaves the body alone: it moves only with its object and what is above. Freezing takes its velocity and
    /// spin; those it gets while frozen count from its release on.
    /// </summary>
    public bool Frozen
    {
        get;
        set
        {
            field = value;
            if (value) (Velocity, Spin) = (Vector2.Zero, 0);
        }
    }

    /// <summary>Changes the velocity at once, in the world's axes.</summary>
    public void Push(Vector2 by) => Velocity += by;

    internal bool Flies => IsRunning && !Frozen;

    protected override void Enabled() => Physics.Join(this);
}
