namespace Pelmora.Engine;

/// <summary>What lies below an object in its tree, and what above.</summary>
public static class Search
{
    /// <summary>The first component of a class or interface on the object or below it, depth first.</summary>
    public static T? GetInChildren<T>(this SceneObject it, bool inactiveToo = false) where T : class
    {
        if (!inactiveToo && !it.Active) return null;
        if (it.Get<T>() is { } found) return found;
        for (var i = 0; i < it.Children.Count; i++)
        {
            if (it.Children[i].GetInChildren<T>(inactiveToo) is { } below) return below;
        }
        return null;
    }

    /// <summary>The first component of a class or interface on the object or above it.</summary>
    public static T? GetInParents<T>(this SceneObject it, bool inactiveToo = false) where T : class
    {
        for (var at = it; at is not null; at = at.Parent)
        {
            if ((inactiveToo || at.Active) && at.Get<T>() is { } found) return found;
        }
        return null;
    }

    /// <summary>All components of a class or interface on the object and below it, parents first.</summary>
    public static List<T> GetAllInChildren<T>(this SceneObject it, bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        Collect(it);
        return found;

        void Collect(SceneObject thing)
        {
            if (!inactiveToo && !thing.Active) return;
            for (var i = 0; i < thing.Components.Count; i++)
            {
                if (thing.Components[i] is T wanted && !thing.Components[i].IsDestroyed) found.Add(wanted);
            }
            for (var i = 0; i < thing.Children.Count; i++) Collect(thing.Children[i]);
        }
    }

    /// <summary>The object below this one at a path of names such as "Panel/Title", active or not.</summary>
    public static SceneObject? Find(this SceneObject it, string path)
    {
        var at = it;
        foreach (var part in path.Split('/'))
        {
            at = at.Children.FirstOrDefault(child => child.Name == part);
            if (at is null) return null;
        }
        return at;
    }

    /// <summary>This object and all below it, parents first.</summary>
    public static IEnumerable<SceneObject> Tree(this SceneObject it) => it.Children.SelectMany(Tree).Prepend(it);

    /// <summary>Whether this is the given object or lies anywhere below it.</summary>
    public static bool IsUnder(this SceneObject it, SceneObject top)
    {
        for (var at = it; at is not null; at = at.Parent)
        {
            if (at == top) return true;
        }
        return false;
    }

    /// <summary>Whether a full-screen cover, if there is one, leaves the object running.</summary>
    internal static bool RunsUnder(this SceneObject it, SceneObject? cover) => cover is null || it.IsUnder(cover);
}
