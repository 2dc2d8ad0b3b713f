namespace TovraSDK;

/// <summary>A notification that something is to be done about.</summary>
public readonly record struct NotificationEventData(string? Action, NotificationHandler.ILaunchNotificationData? Data)
{
    const string ActionKey = "action";

    /// <summary>What is to be done; empty when the notification doesn't say.</summary>
    public string Action { get; } = Action ?? "";

    /// <summary>The event for the notification by which the app was started.</summary>
    public static NotificationEventData Create(NotificationHandler.ILaunchNotificationData? data) => new(data?.RawPayload.GetValueOrDefault(ActionKey), data);

    /// <summary>The event for a notification that came while the app ran.</summary>
    public static NotificationEventData Create(NotificationHandler.NotificationId notificationId, string title, bool isLocal, IReadOnlyDictionary<string, string>? data) =>
        new(data?.GetValueOrDefault(ActionKey), NotificationHandler.CreateBackgroundNotificationData(notificationId, title, isLocal, data));
}
