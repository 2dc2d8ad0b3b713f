namespace TovraSDK;

/// <summary>Loads one scene when it is told to; which and how is set where it is authored.</summary>
public sealed class SceneLoader : Component
{
    /// <summary>The name of the scene.</summary>
    public string SceneName { get; set; } = "";

    /// <summary>Whether the scene replaces all others.</summary>
    public SceneMode Mode { get; init; }

    /// <summary>Whether the scene, if it is added to others, becomes the active one.</summary>
    public bool ActivateWhenLoaded { get; init; }

    /// <summary>Raised when the scene is loaded, before anything of it has started.</summary>
    public Signal Loaded { get; init; } = new();

    /// <summary>Begins to load the scene.</summary>
    public SceneWork LoadSceneAsync()
    {
        var work = Scenes.LoadAsync(SceneName, Mode, ActivateWhenLoaded);
        work.Done += Loaded.Raise;
        return work;
    }
}
