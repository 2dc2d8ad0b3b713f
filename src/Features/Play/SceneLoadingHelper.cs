namespace TovraSDK;

/// <summary>Points the scene loader beside it at one of the two main screens.</summary>
public sealed class SceneLoadingHelper : Component
{
    /// <summary>The main screens.</summary>
    public enum Scene { Dashboard, Game }

    /// <summary>The main screen to load.</summary>
    public Scene scene { get; init; }

    protected override void Created() => Get<SceneLoader>()!.SceneName = scene == Scene.Game ? "game" : "dashboard";
}

/// <summary>What the clips of the loading screen call.</summary>
public sealed class AnimationUnload : Component
{
    /// <summary>The loading screen.</summary>
    public required UIView Loading { get; init; }

    /// <summary>The elements of the loading screen.</summary>
    public CanvasGroup? _canvasGroup { get; init; }

    /// <summary>Hides the loading screen.</summary>
    public void UnloadLoadingScreen() => Loading.Hide();

    /// <summary>Sets whether the loading screen keeps the pointer from what lies below.</summary>
    public void SetRaycastBlocking(bool blockRaycasts) => _canvasGroup?.TakesPointer = blockRaycasts;
}
