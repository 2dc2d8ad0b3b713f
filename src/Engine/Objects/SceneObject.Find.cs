namespace Pelmora.Engine;

public sealed partial class SceneObject
{
    /// <summary>The object's first component of a class or interface.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found && !component.IsDestroyed) return found;
        }
        return null;
    }

    /// <summary>The first component of a class or interface on the object or below it, depth first.</summary>
    public T? GetInChildren<T>(bool inactiveToo = false) where T : class
    {
        if (!inactiveToo && !Active) return null;
        if (Get<T>() is { } found) return found;
        foreach (var child in children)
        {
            if (child.GetInChildren<T>(inactiveToo) is { } below) return below;
        }
        return null;
    }

    /// <summary>The first component of a class or interface on the object or above it.</summary>
    public T? GetInParents<T>(bool inactiveToo = false) where T : class
    {
        for (var at = this; at is not null; at = at.parent)
        {
            if ((inactiveToo || at.Active) && at.Get<T>() is { } found) return found;
        }
        return null;
    }

    /// <summary>All components of the object that are of a class or interface.</summary>
    public List<T> GetAll<T>() where T : class => [.. components.Where(component => !component.IsDestroyed).OfType<T>()];

    /// <summary>All components of a class or interface on the object and below it, parents first.</summary>
    public List<T> GetAllInChildren<T>(bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        Collect(found, inactiveToo);
        return found;
    }

    /// <summary>The object below this one at a path of names such as "Panel/Title", active or not.</summary>
    public SceneObject? Find(string path)
    {
        var at = this;
        foreach (var part in path.Split('/'))
        {
            at = at.children.Find(child => child.Name == part);
            if (at is null) return null;
        }
        return at;
    }

    /// <summary>This object and all below it, parents first.</summary>
    public IEnumerable<SceneObject> Tree()
    {
        yield return this;
        foreach (var child in children)
        {
            foreach (var below in child.Tree()) yield return below;
        }
    }

    void Collect<T>(List<T> found, bool inactiveToo) where T : class
    {
        if (!inactiveToo && !Active) return;
        foreach (var component in components)
        {
            if (component is T wanted && !component.IsDestroyed) found.Add(wanted);
        }
        foreach (var child in children) child.Collect(found, inactiveToo);
    }
}
