namespace TovraSDK;

// What is known of a notification.
public sealed partial class NotificationHandler
{
    const string RemoteTitle = "Push Notification";

    /// <summary>What the app's own notifications say.</summary>
    public static readonly IReadOnlyDictionary<NotificationId, (string Title, string Body)> LocalNotificationLookup = new Dictionary<NotificationId, (string, string)>
    {
        [NotificationId.ComePlayAgain] = ("👑 Come play again!", "We miss you!"),
        [NotificationId.PartyPowerRefilled] = ("🎉 Party Power refilled!", "Come back to play and win MORE Tovra Points! 🥳"),
        [NotificationId.CashOutAvailable] = ("👑 Cash out available!", "You can now cash out your Tovra Points again!"),
        [NotificationId.Test] = ("Test Title", "Test Body"),
    };

    /// <summary>The notifications by their numbers, which devices and the back end keep.</summary>
    public enum NotificationId { ComePlayAgain = 1, PartyPowerRefilled = 2, CashOutAvailable = 3, RemoteNotification = 500, Test = 999, Unknown = 1000 }

    /// <summary>One notification that the player has opened or the app has received.</summary>
    public interface ILaunchNotificationData
    {
        /// <summary>Which notification this is.</summary>
        NotificationId ID { get; }

        /// <summary>The heading of the notification.</summary>
        string Title { get; }

        /// <summary>Whether the app itself has sent the notification.</summary>
        bool IsLocalNotification { get; }

        /// <summary>The values that came with the notification.</summary>
        IReadOnlyDictionary<string, string> RawPayload { get; }

        /// <summary>The values without those that only the way of delivery needs.</summary>
        IReadOnlyDictionary<string, string> Payload { get; }
    }

    /// <inheritdoc cref="ILaunchNotificationData"/>
    public sealed record LaunchNotificationData(NotificationId ID, string Title, bool IsLocalNotification, IReadOnlyDictionary<string, string> RawPayload) : ILaunchNotificationData
    {
        /// <inheritdoc/>
        public IReadOnlyDictionary<string, string> Payload { get; } =
            RawPayload.Where(pair => !pair.Key.StartsWith(PushMessages.OwnKeys, StringComparison.Ordinal)).ToDictionary();
    }

    /// <summary>Whether the app itself sends a notification.</summary>
    public static bool IsLocal(NotificationId id) => LocalNotificationLookup.ContainsKey(id);

    /// <summary>Reads a notification whose keys and values are escaped as in an address.</summary>
    public static ILaunchNotificationData CreateBackgroundNotificationData(NotificationId id, string title, bool isLocal, IReadOnlyDictionary<string, string>? payload)
    {
        payload ??= new Dictionary<string, string>();
        Log.Info($"create launch notification data: {id}, {title}, {isLocal}, {payload.Count}");
        Dictionary<string, string> read = [];
        foreach (var (key, value) in payload) read[Uri.UnescapeDataString(key)] = Uri.UnescapeDataString(value);
        return new LaunchNotificationData(id, title, isLocal, read);
    }
}
