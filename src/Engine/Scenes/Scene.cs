namespace Pelmora.Engine;

/// <summary>How to build a scene, by name.</summary>
/// <param name="Name">The name by which the scene is loaded.</param>
/// <param name="Build">Makes the scene's objects; runs in one frame, so it should only put together what is at hand.</param>
/// <param name="Assets">Pictures and sounds that the scene needs; an asynchronous load decodes them first, on other threads. They are named only then: a scene that is known costs nothing.</param>
/// <param name="Prepare">What else takes long: an asynchronous load asks for it, then does it on another thread before the scene is built.</param>
public sealed record SceneRecipe(string Name, Func<IEnumerable<SceneObject>> Build, Func<IEnumerable<string>>? Assets = null, Func<Action>? Prepare = null);

/// <summary>A set of objects that come and go together.</summary>
public sealed class Scene
{
    internal Scene(string name) => Name = name;

    /// <summary>The name of the scene's recipe.</summary>
    public string Name { get; }

    /// <summary>Whether the scene's objects are there and created.</summary>
    public bool IsLoaded { get; internal set; }

    /// <summary>The objects without a parent, in order.</summary>
    public IReadOnlyList<SceneObject> Roots => RootList;

    internal List<SceneObject> RootList { get; } = [];

    /// <summary>Whether the scene ends: what comes into it now stays inert and ends with the rest.</summary>
    internal bool IsEnding { get; private set; }

    /// <summary>Brings an object in at the top level; it comes alive inside this call.</summary>
    public SceneObject Add(SceneObject root)
    {
        root.Enter(this, null);
        return root;
    }

    /// <summary>
    /// Brings in the scene's objects. All are in their places and active before the first of them is created, so they find each
    /// other.
    /// </summary>
    internal void Fill(IEnumerable<SceneObject> roots)
    {
        foreach (var root in roots) root.Enter(this, null, settle: false);
        foreach (var root in RootList) root.Mark(true);
        foreach (var root in RootList.ToArray()) root.Settle();
        IsLoaded = true;
    }

    internal void Clear()
    {
        (IsLoaded, IsEnding) = (false, true);
        while (RootList.Count > 0) RootList[0].DestroyNow();
    }

    /// <summary>The scene's name.</summary>
    public override string ToString() => Name;
}
