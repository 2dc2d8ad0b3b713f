namespace TovraSDK;

/// <summary>Where the notification centre comes from in a scene that has none.</summary>
[ResourceLocation("Notification Center Config")]
public sealed class NotificationCenterConfig : LazySettingsAssetSingleton<NotificationCenterConfig>
{
    /// <summary>The template of the window.</summary>
    public required Template<NotificationCenterManager> notificationCenterManagerPrefab { get; init; }

    /// <summary>The scene's notification centre, made if there is none. It then lies on the layer of the reward layer's own canvas and ends with the scene.</summary>
    public NotificationCenterManager GetOrCreateNotificationCenter()
    {
        if (NotificationCenterManager.Instance is { } present) return present;
        var made = notificationCenterManagerPrefab.Spawn();
        try
        {
            if (!GameSdk.IsCreated) made.Object.Keep();
            else
            {
                var canvas = GameSdk.Instance.Object.GetInChildren<Canvas>() ?? throw new InvalidOperationException("The reward layer has no canvas.");
                made.Object.SetLayerRecursively(canvas.Object.Layer);
            }
            return made;
        }
        catch
        {
            made.Object.Destroy();
            throw;
        }
    }
}
