namespace Pelmora.Engine;

/// <summary>
/// A thing in a scene: a name, a place, children and components. It is inert while it is built
/// and comes alive when it, or a parent of it, enters a scene.
/// </summary>
public sealed partial class SceneObject(string name = "Object") : IMortal
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    int changes;
    bool isEnding;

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

    /// <inheritdoc/>
    public bool IsDestroyed { get; private set; }

    internal bool IsDoomed { get; set; }

    /// <summary>Counts how often the object was switched off, so that its routines know that they have ended.</summary>
    internal int Activations { get; private set; }

    /// <summary>The scene in which the object is, or null while it is outside all scenes.</summary>
    public Scene? Scene { get; private set; }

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

    internal void Forget(Component component)
    {
        components.Remove(component);
        changes++;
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
        if (ActiveInScene && !active) Activations++;
        ActiveInScene = active;
        foreach (var child in children) child.Mark(active);
    }

    void Notify() => Walk(static component => component.Settle(), static child => child.Notify());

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
        SetScene(null);
    }

    void Bury()
    {
        isEnding = true;
        Walk(static component => component.Bury(), static child => child.Bury());
        IsDestroyed = true;
    }

    /// <summary>The object's name.</summary>
    public override string ToString() => Name;
}
