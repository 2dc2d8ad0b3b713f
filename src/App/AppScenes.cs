using Pelmora.Gallery;
using Pelmora.Game;

namespace Pelmora;

/// <summary>All scenes of the application; it begins with the first.</summary>
static class AppScenes
{
    public static readonly SceneRecipe[] All = [GameScene.Recipe, GalleryScene.Recipe];

    public static string First => All[0].Name;

    public static void AddAll()
    {
        Screen.Bands = Looks.Below;
        TimeEx.Install();
        Scenes.Loaded += (_, _) => ThreadHelper.Poller.EnsureCreated();
        foreach (var recipe in All) Scenes.Add(recipe);
    }
}
