namespace Pelmora.Engine;

/// <summary>
/// A thing in a scene: a name, a place, children and components. It is inert while it is built
/// and comes alive when it, or a parent of it, enters a scene.
/// </summary>
public sealed class SceneObject(string name = "Object") : IMortal
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    SceneObject? parent;
    int changes;   // of both lists
    bool isEnding;

    Area? area;
    Matrix3x2 world = Matrix3x2.Identity;
    bool placed;

    /// <summary>The object's name; need not be unique.</summary>
    public string Name { get; set; } = name;

    /// <summary>What kind of thing the object is to the rules of the game.</summary>
    public string Tag { get; set; } = "";

    /// <summary>A coarse part of the drawing order: higher layers lie above lower ones.</summary>
    public int Layer { get; set => Ordering.Set(ref field, value); }

    /// <summary>The object's own switch; a switched-off object switches off all below it.</summary>
    public bool Active
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Layout.Change(parent);
            Settle();
        }
    } = true;

    /// <summary>Whether the object and all above it are active, in a scene.</summary>
    public bool ActiveInScene { get; private set; }

    /// <summary>The scene in which the object is, or null while it is outside all scenes.</summary>
    public Scene? Scene { get => parent is null ? field : parent.Scene; private set; }

    /// <summary>The object's name.</summary>
    public override string ToString() => Name;

    // What it can do.

    /// <summary>The components, in the order in which they were added.</summary>
    public IReadOnlyList<Component> Components
    {
        get => components;
        init
        {
            foreach (var component in value) Add(component);
        }
    }

    /// <summary>Adds a component; in an active object it is created and enabled inside this call.</summary>
    public T Add<T>(T component) where T : Component
    {
        if (component.Object is not null) throw new InvalidOperationException($"{component} already has an object.");
        component.Object = this;
        components.Add(component);
        changes++;
        Ordering.Change();
        component.Attached();
        component.Settle();
        return component;
    }

    /// <summary>Adds a new component of a type.</summary>
    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>The object's first component of a class or interface.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found && !component.IsDestroyed) return found;
        }
        return null;
    }

    internal void Forget(Component component)
    {
        components.Remove(component);
        changes++;
    }

    // Its place in the tree.

    /// <summary>The object above this one; setting it keeps the local placement. Null makes this one a root of its scene.</summary>
    public SceneObject? Parent
    {
        get => parent;
        set => SetParent(value, keepWorld: false);
    }

    /// <summary>The objects directly below this one, in order; what is marked for destruction still counts.</summary>
    public IReadOnlyList<SceneObject> Children
    {
        get => children;
        init
        {
            foreach (var child in value) Add(child);
        }
    }

    /// <summary>The object's place among its siblings.</summary>
    public int Place
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } siblings) return;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            parent?.ChildrenChanged();
            Ordering.Change();
        }
    }

    List<SceneObject>? Siblings => parent?.children ?? Scene?.RootList;

    /// <summary>Adds a child, which keeps its local placement and comes alive with this object.</summary>
    public SceneObject Add(SceneObject child)
    {
        child.SetParent(this, keepWorld: false);
        return child;
    }

    /// <summary>Gives the object another parent, and keeps either its place in the world or the one within the parent.</summary>
    public void SetParent(SceneObject? parent, bool keepWorld)
    {
        if (parent == this.parent) return;
        if (parent is not null && parent.IsUnder(this)) throw new InvalidOperationException($"{Name} can't go below itself.");
        Enter(parent is null ? Scene : parent.Scene, parent, keepWorld);
    }

    /// <summary>Moves the object to the top level of the scene whose objects outlast scene loads.</summary>
    public void Keep() => Enter(Scenes.Kept, null);

    /// <summary>The one way into a place of the tree: a scene's root (no parent) or below a parent.</summary>
    internal void Enter(Scene? scene, SceneObject? newParent, bool keepWorld = false, bool settle = true)
    {
        if ((IsDestroyed ? this : newParent) is { IsDestroyed: true } gone) throw new InvalidOperationException($"{gone.Name} is destroyed.");
        if (isEnding) return;
        var (position, depth, angle, scale) = keepWorld ? (Position, Depth, Angle, Scale) : default;
        Detach();
        parent = newParent;
        Scene = scene;
        Siblings?.Add(this);
        newParent?.ChildrenChanged();
        Moved();
        if (keepWorld) (Scale, Angle, Position, Depth) = (scale, angle, position, depth);
        if (!settle) return;
        TellParentChanged();
        Settle();
    }

    void Detach()
    {
        Siblings?.Remove(this);
        parent?.ChildrenChanged();
        parent = null;
        Ordering.Change();
    }

    void ChildrenChanged()
    {
        changes++;
        Layout.Change(this);
    }

    void TellParentChanged()
    {
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i].IsRunning) components[i].Call(Hook.ParentChanged);
        }
        for (var i = 0; i < children.Count; i++) children[i].TellParentChanged();
    }

    // Its place in the world.

    /// <summary>The object's rectangle in the interface; null for a thing of the world.</summary>
    public Area? Area
    {
        get => area;
        init => Take(value);
    }

    /// <summary>Where the object is, seen from its parent; in the interface from the parent's pivot to its own.</summary>
    public Vector2 LocalPosition
    {
        get => area is null ? field : area.Position + area.Anchor;
        set
        {
            if (area is not null) area.Position = value - area.Anchor;
            else Move(ref field, value);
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
            return field;
        }
        private set;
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
        var whole = Area.Fill();
        whole.Position = LocalPosition;
        Take(whole);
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
        area?.Measure();
        var matrix = Matrix3x2.CreateScale(LocalScale);
        if (LocalAngle != 0) matrix *= Matrix3x2.CreateRotation(float.DegreesToRadians(LocalAngle));
        matrix.Translation = LocalPosition;
        world = parent is null ? matrix : matrix * parent.world;
        PlacementVersion++;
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

    // Its life.

    public bool IsDestroyed { get; private set; }

    /// <summary>Whether the object ends with this frame's steps.</summary>
    internal bool IsDoomed { get; private set; }

    /// <summary>Another number once the object was switched off, so that its routines know that they have ended.</summary>
    internal int Activation { get; private set; }

    /// <summary>Removes the object and all below it at the end of the frame's steps, or later in game time.</summary>
    public void Destroy(float after = 0)
    {
        if (IsDestroyed || IsDoomed) return;
        IsDoomed = after <= 0;
        Doomed.Add(this, after);
    }

    /// <summary>Removes the object and all below it at once.</summary>
    public void DestroyNow()
    {
        if (IsDestroyed) return;
        isEnding = true;
        Mark(false);
        Notify();
        Bury();
        Detach();
        Scene = null;
    }

    /// <summary>Brings this object and all below it in line with the switches: first the flags, then the callbacks.</summary>
    internal void Settle()
    {
        Mark(Scene is { IsEnding: false } && (parent is null || parent.ActiveInScene));
        Notify();
    }

    /// <summary>Sets the flags of this object and all below it, under a parent that is active or not.</summary>
    internal void Mark(bool active)
    {
        active &= Active && !isEnding;
        if (ActiveInScene && !active) Activation++;
        ActiveInScene = active;
        foreach (var child in children) child.Mark(active);
    }

    void Notify() => Walk(static component => component.Settle(), static child => child.Notify());

    void Bury()
    {
        isEnding = true;
        Walk(static component => component.Bury(), static child => child.Bury());
        IsDestroyed = true;
    }

    // Callbacks may change the lists; doing this twice is harmless, so a changed list is simply walked again.
    void Walk(Action<Component> own, Action<SceneObject> below)
    {
        int seen;
        do
        {
            seen = changes;
            for (var i = 0; i < components.Count && seen == changes; i++) own(components[i]);
            for (var i = 0; i < children.Count && seen == changes; i++) below(children[i]);
        }
        while (seen != changes && !IsDestroyed);
    }
}
