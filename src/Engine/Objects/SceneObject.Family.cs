namespace Pelmora.Engine;

public sealed partial class SceneObject
{
    SceneObject? parent;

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

    /// <summary>Whether this is the given object or lies anywhere below it.</summary>
    public bool IsUnder(SceneObject top)
    {
        for (var at = this; at is not null; at = at.parent)
        {
            if (at == top) return true;
        }
        return false;
    }

    /// <summary>Whether a full-screen cover, if there is one, leaves this object running.</summary>
    internal bool RunsUnder(SceneObject? cover) => cover is null || IsUnder(cover);

    /// <summary>The one way into a place of the tree: a scene's root (no parent) or below a parent.</summary>
    internal void Enter(Scene? scene, SceneObject? newParent, bool keepWorld = false, bool settle = true)
    {
        if ((IsDestroyed ? this : newParent) is { IsDestroyed: true } gone) throw new InvalidOperationException($"{gone.Name} is destroyed.");
        if (isEnding) return;
        var (position, depth, angle, scale) = keepWorld ? (Position, Depth, Angle, Scale) : default;
        Detach();
        parent = newParent;
        SetScene(scene);
        Siblings?.Add(this);
        newParent?.ChildrenChanged();
        Moved();
        Ordering.Change();
        if (keepWorld) (Scale, Angle, Position, Depth) = (scale, angle, position, depth);
        if (!settle) return;
        TellParentChanged();
        Settle();
    }

    /// <summary>Moves the object to the top level of the scene whose objects outlast scene loads.</summary>
    public void Keep() => Enter(Scenes.Kept, null);

    void ChildrenChanged()
    {
        changes++;
        Layout.Change(this);
    }

    void Detach()
    {
        Siblings?.Remove(this);
        parent?.ChildrenChanged();
        parent = null;
        Ordering.Change();
    }

    void SetScene(Scene? scene)
    {
        if (Scene == scene) return;
        Scene = scene;
        foreach (var child in children) child.SetScene(scene);
    }

    void TellParentChanged()
    {
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i].IsRunning) components[i].Call(Hook.ParentChanged);
        }
        for (var i = 0; i < children.Count; i++) children[i].TellParentChanged();
    }
}
