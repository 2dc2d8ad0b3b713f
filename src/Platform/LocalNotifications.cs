namespace Pelmora.Platform;

/// <summary>What the device shall tell the player later. It waits in a file, so that it outlasts the app.</summary>
public static class LocalNotifications
{
    static string Waiting => Path.Combine(Storage.Folder, "notifications.json");

    /// <summary>Takes back all that waits.</summary>
    public static void CancelAll() => File.Delete(Waiting);
}
