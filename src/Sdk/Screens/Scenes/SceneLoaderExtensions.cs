namespace TovraSDK;

/// <summary>Loading a scene that may be there already.</summary>
public static class SceneLoaderExtensions
{
    /// <summary>Loads the loader's scene afresh: one that is still loaded ends first, so that there are never two.</summary>
    public static void LoadSceneAsyncUnique(this SceneLoader loader, out bool mustUnloadFirst)
    {
        mustUnloadFirst = SceneChecker.GetScene(loader.SceneName, out var scene) && scene.IsLoaded;
        if (!mustUnloadFirst)
        {
            loader.LoadSceneAsync();
            return;
        }
        Log.Info($"unload {scene} and schedule reload");
        Scenes.Unload(scene!).Done += () =>
        {
            Log.Info($"finished unload of {scene}, triggering loader");
            loader.LoadSceneAsync();
        };
    }
}
