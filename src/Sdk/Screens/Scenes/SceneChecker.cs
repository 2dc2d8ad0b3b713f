using System.Diagnostics.CodeAnalysis;

namespace TovraSDK;

/// <summary>Where the player is, by the names of the scenes.</summary>
public static class SceneChecker
{
    /// <summary>The scenes of the game itself.</summary>
    public static readonly IReadOnlyList<string> GameScenes = ["game", "game1"];

    public static bool IsInGameScene => GameScenes.Any(SceneLoaded);
    public static bool IsGameSceneActive => GameScenes.Any(SceneActive);
    /// <summary>Whether the player looks at the end of a game that has a scene of its own for that.</summary>
    public static bool IsWinScreenActive => Scenes.Active.Name.Contains("win-screen");

    public static bool IsInDashboard => SceneLoaded("dashboard");
    public static bool IsDashboardActive => SceneActive("dashboard");
    public static bool IsLoading => SceneLoaded("loading");
    public static bool IsLoadingActive => SceneActive("loading");
    public static bool IsBootActive => SceneActive("boot");
    public static bool IsSplashActive => SceneActive("splash");
    public static bool IsSplash => SceneActive("") || SceneLoaded("splash");
    public static bool IsBoot => SceneActive("") || SceneLoaded("boot");

    /// <summary>The scene of a name among the loaded ones.</summary>
    public static bool GetScene(string name, [NotNullWhen(true)] out Scene? scene) => (scene = Scenes.Get(name)) is not null;

    /// <summary>Whether a scene is loaded.</summary>
    public static bool SceneLoaded(string name) => GetScene(name, out var scene) && scene.IsLoaded;

    /// <summary>Whether a scene is the active one.</summary>
    public static bool SceneActive(string name) => Scenes.Active.Name == name;
}
