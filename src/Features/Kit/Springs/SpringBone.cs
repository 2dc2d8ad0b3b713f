namespace TovraSDK;

/// <summary>A limb that swings behind the movements of what it hangs on, and springs back. A <see cref="SpringManager"/> moves it.</summary>
public sealed class SpringBone : Component
{
    const float Stiffness = 150, Drag = 5;
    float restAngle, length;
    Vector2 tip, velocity;

    /// <summary>The object at the end of the limb, a child of the limb's own.</summary>
    public required SceneObject child { get; init; }

    /// <summary>The direction in which the limb points when it rests, seen from its object.</summary>
    public Vector2 boneAxis { get; init; } = Vector2.UnitY;

    /// <summary>What the end of the limb doesn't go through.</summary>
    public IReadOnlyList<SpringCollider> colliders { get; init; } = [];

    protected override void Created() => (restAngle, length, tip) = (Object.LocalAngle, Vector2.Distance(Object.Position, child.Position), child.Position);

    internal void Swing(float seconds)
    {
        Object.LocalAngle = restAngle;
        var root = Object.Position;
        var rest = Vector2.Normalize(Vector2.TransformNormal(boneAxis, Object.World));
        velocity = (velocity + (root + rest * length - tip) * Stiffness * seconds) * MathF.Exp(-Drag * seconds);
        var next = tip + velocity * seconds;
        foreach (var collider in colliders)
        {
            var way = next - collider.Object.Position;
            if (way.Length() < collider.radius) next = collider.Object.Position + Vector2.Normalize(way) * collider.radius;
        }
        var direction = Vector2.Normalize(next - root);
        next = root + direction * length;
        (velocity, tip) = ((next - tip) / seconds, next);
        Object.Angle += float.RadiansToDegrees(MathF.Atan2(rest.X * direction.Y - rest.Y * direction.X, Vector2.Dot(rest, direction)));
    }
}

/// <summary>A round thing that the ends of springing limbs don't go through.</summary>
public sealed class SpringCollider : Component
{
    /// <summary>The radius of the thing, in units of the world.</summary>
    public float radius { get; init; } = 0.5f;
}

/// <summary>Moves springing limbs after everything else has moved: those nearer to the body first.</summary>
public sealed class SpringManager : Component
{
    /// <summary>The limbs in the order in which they are moved: those nearer to the body first.</summary>
    public IReadOnlyList<SpringBone> springBones { get; set; } = [];

    protected override void LateStep()
    {
        if (Time.Delta <= 0) return;
        for (var i = 0; i < springBones.Count; i++)
        {
            if (springBones[i].IsRunning) springBones[i].Swing(Time.Delta);
        }
    }
}
