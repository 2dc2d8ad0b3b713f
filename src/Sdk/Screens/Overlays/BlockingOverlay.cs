namespace TovraSDK;

/// <summary>Keeps the player's presses from all that lies below, for whoever must not be disturbed.</summary>
[ResourceLocation("Blocking Overlay")]
public sealed class BlockingOverlay : LazySettingsAssetSingleton<BlockingOverlay>
{
    /// <summary>The template of what takes the presses.</summary>
    public required Template loadingOverlay { get; init; }

    /// <summary>The template of what takes the presses and blurs what lies below.</summary>
    public required Template<BlurredBlockingOverlay> blurOverlay { get; init; }

    /// <summary>Begins to take the player's presses; the caller destroys the object when that has to end.</summary>
    /// <param name="persistent">Whether the object outlasts scene loads.</param>
    public static SceneObject CreateBlockingOverlay(bool persistent) => Show(Settings.loadingOverlay.Spawn(), persistent);

    /// <summary>Begins to take the player's presses, over a picture that can be blurred; the caller destroys the object when that has to end.</summary>
    /// <param name="persistent">Whether the object outlasts scene loads.</param>
    public static BlurredBlockingOverlay CreateBlurOverlay(bool persistent)
    {
        var overlay = Settings.blurOverlay.Spawn();
        Show(overlay.Object, persistent);
        return overlay;
    }

    static BlockingOverlay Settings => Retrieve() ?? throw new InvalidOperationException("There is no blocking overlay.");

    static SceneObject Show(SceneObject overlay, bool persistent)
    {
        overlay.Active = true;
        if (persistent) overlay.Keep();
        return overlay;
    }
}
