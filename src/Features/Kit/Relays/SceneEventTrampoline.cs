/*
 * Relays scene events to signals while the component is enabled. Each of the three handlers gives
 * Tell the scene and its own set of five signals, and Tell raises the general one before the one
 * chosen by scene name. Changes that happen while it is disabled are not made up for later.
 */
namespace TovraSDK;

/// <summary>
/// Tells authored listeners which scenes come and go: first those that wait for any scene, then those for the scene of that name.
/// </summary>
public sealed class SceneEventTrampoline : Component
{
    public Signal sceneLoaded { get; init; } = new();
    public Signal sceneUnloaded { get; init; } = new();
    public Signal activeSceneChanged { get; init; } = new();
    public Signal splashSceneLoaded { get; init; } = new();
    public Signal splashSceneActive { get; init; } = new();
    public Signal splashSceneUnloaded { get; init; } = new();
    public Signal loadingSceneLoaded { get; init; } = new();
    public Signal loadingSceneActive { get; init; } = new();
    public Signal loadingSceneUnloaded { get; init; } = new();
    public Signal dashboardSceneLoaded { get; init; } = new();
    public Signal dashboardSceneActive { get; init; } = new();
    public Signal dashboardSceneUnloaded { get; init; } = new();
    public Signal gameSceneLoaded { get; init; } = new();
    public Signal gameSceneActive { get; init; } = new();
    public Signal gameSceneUnloaded { get; init; } = new();

    /// <summary>
    /// Each subscription needs its counterpart in Disabled; one left over would run its handler
    /// twice per event after the next enabling.
    /// </summary>
    protected override void Enabled()
    {
        Scenes.Loaded += OnLoaded;
        Scenes.Unloaded += OnUnloaded;
        Scenes.ActiveChanged += OnActiveChanged;
    }

    protected override void Disabled()
    {
        Scenes.ActiveChanged -= OnActiveChanged;
        Scenes.Unloaded -= OnUnloaded;
        Scenes.Loaded -= OnLoaded;
    }

    /// <summary>
    /// The signals share one type, so arguments in the wrong order would compile and raise the
    /// wrong signal.
    /// </summary>
    static void Tell(Scene scene, Signal any, Signal splash, Signal loading, Signal dashboard, Signal game)
    {
        any.Raise();
        // The match is exact and case-sensitive: "game1" raises the game signal, but "Game" gives
        // null, and only the general signal is raised.
        var own = scene.Name switch
        {
            "splash" => splash,
            "loading" => loading,
            "dashboard" => dashboard,
            "game" or "game1" => game,
            _ => null,
        };
        own?.Raise();
    }

    void OnLoaded(Scene scene, SceneMode mode) => Tell(scene, sceneLoaded, splashSceneLoaded, loadingSceneLoaded, dashboardSceneLoaded, gameSceneLoaded);

    void OnUnloaded(Scene scene) => Tell(scene, sceneUnloaded, splashSceneUnloaded, loadingSceneUnloaded, dashboardSceneUnloaded, gameSceneUnloaded);

    void OnActiveChanged(Scene? before, Scene scene) =>
        Tell(scene, activeSceneChanged, splashSceneActive, loadingSceneActive, dashboardSceneActive, gameSceneActive);
}
