using System.Diagnostics.CodeAnalysis;

namespace RizizeZUZ;

/// <summary>What is often done to objects of a scene.</summary>
public static class SceneObjectExtensions
{
    /// <summary>Called for an object, with how many levels it lies below the first.</summary>
    public delegate void VisitorDelegate(SceneObject go, int depth);

    /// <summary>The object's component of a type; it gets one if it has none.</summary>
    public static T AddOrGetComponent<T>(this SceneObject? go) where T : Component, new()
    {
        var alive = go.Alive() ?? throw new ArgumentNullException(nameof(go));
        return alive.Get<T>() ?? alive.Add<T>();
    }

    /// <summary>Whether an object outlasts scene loads.</summary>
    public static bool IsPersistentAcrossScenes(this SceneObject? go) => go.Alive()?.Scene == Scenes.Kept;

    /// <summary>Switches several objects on or off.</summary>
    public static void SetActive(this IEnumerable<SceneObject?> things, bool active)
    {
        foreach (var thing in things) thing.Alive()?.Active = active;
    }

    /// <summary>Puts an object and all below it on a layer.</summary>
    public static void SetLayerRecursively(this SceneObject? go, int layer)
    {
        foreach (var thing in go.Alive()?.Tree() ?? []) thing.Layer = layer;
    }

    /// <summary>Calls a visitor for an object and all below it, each before its children.</summary>
    public static void TraverseHierarchy(this SceneObject? go, VisitorDelegate visitor)
    {
        ArgumentNullException.ThrowIfNull(go.Alive(), nameof(go));
        ArgumentNullException.ThrowIfNull(visitor);
        Visit(go!, 0);

        void Visit(SceneObject thing, int depth)
        {
            visitor(thing, depth);
            foreach (var child in thing.Children) Visit(child, depth + 1);
        }
    }

    /// <summary>
    /// Finds the first active object with a tag, else the object at a path such as "Root/Panel/Button" if it has the tag: only
    /// the path leads to inactive ones.
    /// </summary>
    public static bool FindSceneObjectByTag(string tag, string? hintPath, [NotNullWhen(true)] out SceneObject? found)
    {
        found = Scenes.FindByTag(tag);
        if (found is not null) return true;
        if (string.IsNullOrEmpty(hintPath))
        {
            Log.Error($"hint path for tag {tag} not specified. Use hint path if the tagged GO might be inactive when we go looking for it");
            return false;
        }
        var parts = hintPath.Split('/', 2);
        found = Scenes.All.SelectMany(scene => scene.Roots)
            .Where(root => root.Name == parts[0])
            .Select(root => parts is [_, { Length: > 0 } below] ? root.Find(below) : root)
            .FirstOrDefault(thing => thing?.Tag == tag);
        return found is not null;
    }
}
