namespace Pelmora.Engine;

public static partial class Scenes
{
    /// <summary>The first component of a class or interface in any scene, kept objects included.</summary>
    public static T? Find<T>(bool inactiveToo = false) where T : class => 
        Roots().Select(root => root.GetInChildren<T>(inactiveToo)).FirstOrDefault(found => found is not null);

    /// <summary>All components of a class or interface in all scenes, kept objects included.</summary>
    public static List<T> FindAll<T>(bool inactiveToo = false) where T : class =>
        [.. Roots().SelectMany(root => root.GetAllInChildren<T>(inactiveToo))];

    /// <summary>The first active object with a name.</summary>
    public static SceneObject? FindByName(string name) => Objects().FirstOrDefault(thing => thing.Name == name);

    /// <summary>The first active object with a tag.</summary>
    public static SceneObject? FindByTag(string tag) => Objects().FirstOrDefault(thing => thing.Tag == tag);

    static IEnumerable<SceneObject> Roots() => loaded.Append(Kept).SelectMany(scene => scene.Roots);

    static IEnumerable<SceneObject> Objects() => Roots().SelectMany(root => root.Tree()).Where(thing => thing.ActiveInScene);
}
