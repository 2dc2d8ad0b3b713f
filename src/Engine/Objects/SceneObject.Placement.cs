namespace Pelmora.Engine;

public sealed partial class SceneObject
{
    Area? area;
    Matrix3x2 world = Matrix3x2.Identity;
    Vector2 localPosition;
    int placementVersion;
    bool placed;

    /// <summary>The object's rectangle in the interface; null for a thing of the world.</summary>
    public Area? Area
    {
        get => area;
        init => Take(value);
    }

    /// <summary>Where the object is, seen from its parent; in the interface from the parent's pivot to its own.</summary>
    public Vector2 LocalPosition
    {
        get => Area is null ? localPosition : Area.Position + Area.Anchor;
        set
        {
            if (Area is not null) Area.Position = value - Area.Anchor;
            else Move(ref localPosition, value);
        }
    }

    /// <summary>How far away the object is, seen from its parent; the camera looks towards greater depths.</summary>
    public float LocalDepth { get; set => Ordering.Set(ref field, value); }

    /// <summary>The object's turn in degrees, seen from its parent, counter-clockwise; not wrapped at 360.</summary>
    public float LocalAngle { get; set => Move(ref field, value); }

    /// <summary>The object's scale, seen from its parent.</summary>
    public Vector2 LocalScale { get; set => Move(ref field, value); } = Vector2.One;

    /// <summary>Where the object is in the world.</summary>
    public Vector2 Position
    {
        get => World.Translation;
        set => LocalPosition = parent?.ToLocal(value) ?? value;
    }

    /// <summary>How far away the object is in the world.</summary>
    public float Depth
    {
        get => (parent?.Depth ?? 0) + LocalDepth;
        set => LocalDepth = value - (parent?.Depth ?? 0);
    }

    /// <summary>The object's turn in the world, in degrees.</summary>
    public float Angle
    {
        get => (parent?.Angle ?? 0) + LocalAngle * Turning;
        set => LocalAngle = (value - (parent?.Angle ?? 0)) * Turning;
    }

    // Below a mirrored parent all turns go the other way.
    int Turning => parent is not null && parent.World.GetDeterminant() < 0 ? -1 : 1;

    /// <summary>The object's scale in the world, with all scales above it.</summary>
    public Vector2 Scale
    {
        get => (parent?.Scale ?? Vector2.One) * LocalScale;
        set
        {
            var above = parent?.Scale ?? Vector2.One;
            LocalScale = new(above.X == 0 ? value.X : value.X / above.X, above.Y == 0 ? value.Y : value.Y / above.Y);
        }
    }

    /// <summary>The object's own transparency; that of all above it is multiplied in.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>The transparency in which the object is seen.</summary>
    public float AlphaInScene => parent is null ? Alpha : Alpha * parent.AlphaInScene;

    /// <summary>Leads from the object's own coordinates to those of the world.</summary>
    public ref readonly Matrix3x2 World
    {
        get
        {
            Arrange();
            return ref world;
        }
    }

    /// <summary>Another number whenever <see cref="World"/> is another; for those who keep something computed from it.</summary>
    public int PlacementVersion
    {
        get
        {
            Arrange();
            return placementVersion;
        }
    }

    /// <summary>Turns a point in the object's own coordinates into one of the world.</summary>
    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, World);

    /// <summary>Turns a point of the world into one in the object's own coordinates; an object without size has only its own place.</summary>
    public Vector2 ToLocal(Vector2 point) =>
        Matrix3x2.Invert(World, out var inverse) ? Vector2.Transform(point, inverse) : Vector2.Zero;

    /// <summary>What lays out the elements in the object or its own size; the first one, where there are more.</summary>
    internal Layout? Layout { get; set; }

    /// <summary>Makes the object an element of the interface; without an area of its own it fills the one around it.</summary>
    internal void BecomeElement()
    {
        if (area is not null) return;
        Take(Area.Fill());
        area!.Position = localPosition;
    }

    void Take(Area? area)
    {
        this.area = area;
        area?.Attach(this);
        Moved();
    }

    void Move<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Moved();
    }

    // What is below an object that has to be placed anew has to be placed anew too, so the walk can stop there.
    internal void Moved()
    {
        if (!placed) return;
        placed = false;
        Layout?.CheckSize();
        foreach (var child in children) child.Moved();
    }

    internal void Arrange()
    {
        if (placed) return;
        parent?.Arrange();
        placed = true;
        Area?.Measure();
        var matrix = Matrix3x2.CreateScale(LocalScale);
        if (LocalAngle != 0) matrix *= Matrix3x2.CreateRotation(float.DegreesToRadians(LocalAngle));
        matrix.Translation = LocalPosition;
        world = parent is null ? matrix : matrix * parent.world;
        placementVersion++;
    }
}
