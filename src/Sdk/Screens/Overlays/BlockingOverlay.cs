namespace TovraSDK;

/// <summary>Keeps the player's presses from all that lies below, for whoever must not be disturbed.</summary>
[ResourceLocation("Blocking Overlay")]
public sealed class BlockingOverlay : LazySettingsAssetSingleton<BlockingOverlay>
{
    /// <summary>The template of what takes the presses.</summary>
    public required Template loadingOverlay { get; init; }

    /// <summary>Begins to take the player's presses; the caller destroys the object when that has to end.</summary>
    /// <param name="persistent">Whether the object outlasts scene loads.</param>
    public static SceneObject CreateBlockingOverlay(bool persistent)
    {
        var overlay = (Retrieve() ?? throw new InvalidOperationException("There is no blocking overlay.")).loadingOverlay.Spawn();
        overlay.Active = true;
        if (persistent) overlay.Keep();
        return overlay;
    }
}
