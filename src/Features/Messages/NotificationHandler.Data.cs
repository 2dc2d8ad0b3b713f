namespace TovraSDK;

/// <summary>The notifications that the app knows.</summary>
public sealed partial class NotificationHandler
{
    /// <summary>The notifications by their numbers, which devices and the back end keep.</summary>
    public enum NotificationId { ComePlayAgain = 1, PartyPowerRefilled = 2, CashOutAvailable = 3, RemoteNotification = 500, Test = 999, Unknown = 1000 }

    /// <summary>One notification that the player has opened or the app has received.</summary>
    /// <param name="ID">Which notification this is.</param>
    /// <param name="Title">The heading of the notification.</param>
    /// <param name="IsLocalNotification">Whether the app itself has sent the notification.</param>
    /// <param name="RawPayload">The values that came with the notification.</param>
    public sealed record LaunchNotificationData(NotificationId ID, string Title, bool IsLocalNotification, IReadOnlyDictionary<string, string> RawPayload);

    /// <summary>Has the device show a notification at a time to come, in place of an earlier one with the same id. No desktop does so yet.</summary>
    public static void SendNotification(NotificationId id, DateTime deliveryTime, IReadOnlyDictionary<string, string>? payload = null) =>
        Log.Info($"notification {id} is wanted at {deliveryTime}");

    /// <summary>Reads a notification whose keys and values are escaped as in an address.</summary>
    public static LaunchNotificationData CreateBackgroundNotificationData(NotificationId id, string title, bool isLocal, IReadOnlyDictionary<string, string>? payload)
    {
        payload ??= new Dictionary<string, string>();
        Log.Info($"create launch notification data: {id}, {title}, {isLocal}, {payload.Count}");
        Dictionary<string, string> read = [];
        foreach (var (key, value) in payload) read[Uri.UnescapeDataString(key)] = Uri.UnescapeDataString(value);
        return new(id, title, isLocal, read);
    }
}
