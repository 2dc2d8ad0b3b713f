namespace Pelmora.Engine;

/// <summary>
/// A shape that flying bodies meet. It belongs to the nearest <see cref="Body"/> on its object or above; without one it
/// is fixed, yet tweens and parents may move it: a body in the way between two frames is met too.
/// </summary>
public abstract class Collider : Component
{
    /// <summary>Whether the collider is only entered, not touched: a body is told so and flies on.</summary>
    public bool IsTrigger { get; set; }

    /// <summary>Where the collider lay when physics last looked.</summary>
    internal Outline Outline { get; private set; }

    internal Body? Body { get; private set; }

    /// <summary>Where the last step left the collider, while this step still has to see what it met on its way from there.</summary>
    internal Outline? Before { get; set; }

    /// <summary>The rectangle of all places where the collider was since the last step; most pairs are told apart by it.</summary>
    internal Rect Zone { get; private set; }

    /// <summary>What others see of the collider: the object of its body, or its own.</summary>
    internal SceneObject Whole => Body?.Object ?? Object;

    internal void Look()
    {
        Body = Object.GetInParents<Body>();
        Outline = Place(Object.World);
        Zone = Outline.Zone(Before ?? Outline, Outline);
    }

    private protected abstract Outline Place(in Matrix3x2 world);

    protected override void Enabled()
    {
        Before = null;
        Physics.Join(this);
    }
}

/// <summary>A round collider; where its object is scaled unevenly, the larger scale counts.</summary>
public sealed class CircleCollider : Collider
{
    /// <summary>The radius before the object's scale.</summary>
    public float Radius { get; set; } = 0.5f;

    private protected override Outline Place(in Matrix3x2 world) => Outline.Circle(Radius, world);
}

/// <summary>A rectangular collider, turned and scaled with its object.</summary>
public sealed class BoxCollider : Collider
{
    /// <summary>Width and height before the object's scale.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>The middle, seen from the object.</summary>
    public Vector2 Center { get; set; }

    private protected override Outline Place(in Matrix3x2 world) => Outline.Box(Center, Size, world);
}
