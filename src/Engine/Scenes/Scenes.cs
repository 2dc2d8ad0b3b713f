namespace Pelmora.Engine;

/// <summary>
/// All scenes. What is asked for during a frame is carried out at the start of the next one;
/// until then the old scene lives on.
/// </summary>
public static class Scenes
{
    static readonly List<SceneRecipe> Recipes = [];
    static readonly List<Scene> loaded = [];
    static readonly List<SceneWork> works = [];

    static Scene? active;

    static Scenes() => App.OnReset(() =>
    {
        Recipes.Clear();
        loaded.Clear();
        works.Clear();
        (Loaded, Unloaded, ActiveChanged, active, Kept) = (null, null, null, null, NewKept());
    });

    /// <summary>Raised when a scene is there: all its objects are created, none has started.</summary>
    public static event Action<Scene, SceneMode>? Loaded;

    /// <summary>Raised when a scene is gone.</summary>
    public static event Action<Scene>? Unloaded;

    /// <summary>Raised when another scene (the second) takes new objects.</summary>
    public static event Action<Scene?, Scene>? ActiveChanged;

    /// <summary>The scenes that are there, without that of the kept objects.</summary>
    public static IReadOnlyList<Scene> All => loaded;

    /// <summary>Where objects live that outlast scene loads.</summary>
    public static Scene Kept { get; private set; } = NewKept();

    /// <summary>The scene that takes objects which are made without a parent.</summary>
    public static Scene Active
    {
        get => active ?? Kept;
        set
        {
            if (active == value) return;
            if (!loaded.Contains(value)) throw new ArgumentException($"The scene \"{value}\" isn't loaded.", nameof(value));
            var before = active;
            active = value;
            if (App.Running) ActiveChanged?.Invoke(before, value);
        }
    }

    /// <summary>Makes a scene known, so that it can be loaded by its name.</summary>
    public static void Add(SceneRecipe recipe) => Recipes.Add(recipe);

    /// <summary>The loaded scene of a name, or null.</summary>
    public static Scene? Get(string name)
    {
        foreach (var scene in loaded)
        {
            if (scene.Name == name) return scene; // Asked for in many frames, so nothing is allocated.
        }
        return null;
    }

    /// <summary>Loads a scene at the start of the next frame.</summary>
    /// <param name="name">The name of the scene's recipe.</param>
    /// <param name="mode">Whether the scene replaces the others.</param>
    /// <param name="activate">Whether an added scene becomes the active one; a single one always does.</param>
    public static SceneWork Load(string name, SceneMode mode = SceneMode.Single, bool activate = false)
    {
        var recipe = Recipe(name);
        return Ask(new(work => Bring(work, recipe, recipe.Build, mode, activate)) { Replaces = mode == SceneMode.Single });
    }

    /// <summary>
    /// Loads a scene after its pictures and sounds have been decoded, and all else prepared, on other threads. Its objects are built in
    /// one frame and come to life in a later one, so that neither takes long.
    /// </summary>
    public static SceneWork LoadAsync(string name, SceneMode mode = SceneMode.Single, bool activate = false)
    {
        var recipe = Recipe(name);
        var assets = (recipe.Assets?.Invoke() ?? []).Select(path => Task.Run(() => Assets.Prepare(path)));
        Task[] other = recipe.Prepare is { } prepare ? [Task.Run(prepare())] : [];
        var built = new Lazy<IEnumerable<SceneObject>>(() => [.. recipe.Build()]);
        return Ask(new(work => Bring(work, recipe, () => built.Value, mode, activate), [.. assets, .. other])
        {
            Replaces = mode == SceneMode.Single, Build = () => built.Value,
        });
    }

    /// <summary>Ends a scene and all its objects at the start of the next frame.</summary>
    public static SceneWork Unload(Scene scene) => Ask(new(_ => End(scene)));

    /// <summary>Carries out what is ready; what is asked for meanwhile waits for the next frame.</summary>
    internal static void FinishWorks()
    {
        // What was asked for before a scene that replaces all others must not come after it, ready or not.
        var replacing = works.FindLastIndex(static work => work is { Replaces: true, IsReady: true });
        for (int left = works.Count, at = 0; left > 0; left--, replacing--)
        {
            var work = works[at];
            if (replacing < 0 && !work.IsReady) at++;
            else
            {
                works.RemoveAt(at);
                work.Perform();
            }
        }
    }

    /// <summary>Builds what can be built by now; it comes to life after a frame in between.</summary>
    internal static void BuildAhead()
    {
        for (var i = 0; i < works.Count; i++) works[i].BuildIfPrepared();
    }

    /// <summary>Ends everything, kept objects last.</summary>
    internal static void EndAll()
    {
        foreach (var scene in loaded) scene.Clear();
        Kept.Clear();
    }

    internal static SceneWork Ask(SceneWork work)
    {
        works.Add(work);
        return work;
    }

    static void Bring(SceneWork work, SceneRecipe recipe, Func<IEnumerable<SceneObject>> build, SceneMode mode, bool activate)
    {
        var before = active;
        if (mode == SceneMode.Single)
        {
            foreach (var old in loaded.ToArray()) End(old, replaced: true);
        }
        var scene = new Scene(recipe.Name);
        loaded.Add(scene);
        // The new scene takes what its own objects make, but who listens to the change finds it complete.
        activate |= mode == SceneMode.Single || active is null;
        if (activate) active = scene;
        try
        {
            scene.Fill(build());
        }
        catch
        {
            scene.Clear();
            loaded.Remove(scene);
            active = mode == SceneMode.Single ? null : before;
            throw;
        }
        work.Scene = scene;
        if (activate) Tell(() => ActiveChanged?.Invoke(before, scene));
        Tell(() => Loaded?.Invoke(scene, mode));
    }

    static void End(Scene scene, bool replaced = false)
    {
        if (!loaded.Contains(scene)) return;
        scene.Clear();
        loaded.Remove(scene);
        if (active == scene && !replaced)
        {
            if (loaded.Count > 0) Tell(() => Active = loaded[0]);
            else active = null;
        }
        Tell(() => Unloaded?.Invoke(scene));
    }

    /// <summary>Raises an event of a scene; a listener that fails is logged and holds up nothing else.</summary>
    internal static void Tell(Action raise)
    {
        try { raise(); }
        catch (Exception error) { Log.Exception(error); }
    }

    static SceneRecipe Recipe(string name) =>
        Recipes.Find(recipe => recipe.Name == name) ?? throw new ArgumentException($"There is no scene \"{name}\".", nameof(name));

    static Scene NewKept() => new("Kept") { IsLoaded = true };

    // What is in the scenes.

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
