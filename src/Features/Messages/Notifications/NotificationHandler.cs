using System.Globalization;

namespace TovraSDK;

/// <summary>The app's notifications: sends its own, and finds out whether one has led the player here. What one means is up to <see cref="NotificationEventManager"/>.</summary>
public sealed class NotificationHandler : Singleton<NotificationHandler, DefaultFactory<NotificationHandler>>
{
    const string RemoteTitle = "Push Notification";

    static readonly ICustomLogger log = ULogPrefixer.Get<NotificationHandler>();

    /// <summary>What the app's own notifications say.</summary>
    public static readonly IReadOnlyDictionary<NotificationId, (string Title, string Body)> LocalNotificationLookup = new Dictionary<NotificationId, (string, string)>
    {
        [NotificationId.ComePlayAgain] = ("👑 Come play again!", "We miss you!"),
        [NotificationId.PartyPowerRefilled] = ("🎉 Party Power refilled!", "Come back to play and win MORE Tovra Points! 🥳"),
        [NotificationId.CashOutAvailable] = ("👑 Cash out available!", "You can now cash out your Tovra Points again!"),
        [NotificationId.Test] = ("Test Title", "Test Body"),
    };

    static bool _skipLaunchNotification;

    static NotificationHandler() => App.OnReset(() => (_skipLaunchNotification, LaunchData, OnNotificationReceived) = (false, null, delegate { }));

    /// <summary>Raised when a message of the back end comes in.</summary>
    public static event Action OnNotificationReceived = delegate { };

    /// <summary>The notification by which the app was started, if it was.</summary>
    public static ILaunchNotificationData? LaunchData { get; set; }

    /// <summary>Whether a notification has started the app.</summary>
    public static bool WasLaunchedByNotification => WasLaunchedByLocalNotification || WasLaunchedByRemoteNotification;

    /// <summary>Whether a notification of the app's own has started it.</summary>
    public static bool WasLaunchedByLocalNotification => LaunchData is { } data && IsLocal(data.ID);

    /// <summary>Whether a notification of the back end has started the app.</summary>
    public static bool WasLaunchedByRemoteNotification => LaunchData is { ID: not NotificationId.Unknown } data && !IsLocal(data.ID);

    /// <summary>Has one of the app's own notifications shown later, at a local time. It takes the place of one that waits already.</summary>
    public static void SendNotification(NotificationId id, DateTime deliveryTime)
    {
        if (LocalNotificationLookup.TryGetValue(id, out var text)) SendNotification(text.Title, text.Body, deliveryTime, id);
        else log.LogError($"local notification '{id}' is not recognized");
    }

    /// <inheritdoc cref="SendNotification(NotificationId, DateTime)"/>
    public static void SendNotification(string title, string body, DateTime deliveryTime, NotificationId id)
    {
        EnsureCreated();
        LocalNotificationScheduler.Instance.Schedule(new((int)id, title, body, deliveryTime));
        log.Log("Successfully sent push notification!");
        log.Log($"Title: {title}");
        log.Log($"Body: {body}");
        log.Log($"Time: {deliveryTime.ToString("F", CultureInfo.InvariantCulture)}");
        log.Log($"Id: {id}");
    }

    /// <summary>Takes back a notification that waits.</summary>
    public void CancelNotification(NotificationId id) => LocalNotificationScheduler.Instance.Cancel((int)id);

    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (!WasInitialized) return;
        LocalNotificationScheduler.EnsureCreated();
        if (Read(Device.LaunchExtras) is { } launch) (LaunchData, _skipLaunchNotification) = (launch, true);
        Device.ExtrasArrived += Answer;
        log.Log("Initialization complete!");
    }

    protected override void Started()
    {
        if (WasInitialized) Run(Listen());
    }

    protected override void Disabled() => PushMessages.Received -= MessageReceived;

    /// <summary>Only right after the start does the notification come a second time that has led here.</summary>
    protected override void AppFocused(bool focused)
    {
        if (!focused) _skipLaunchNotification = false;
    }

    IEnumerator<Wait> Listen()
    {
        while (!CloudManager.IsReady()) yield return Wait.NextFrame;
        PushMessages.Received += MessageReceived;
        if (!WasLaunchedByNotification) yield break;
        log.LogEvent("push_notification_open",
            new("notification_subject", LaunchData!.Title), new("notification_id", $"{LaunchData.ID}"), new("notification_type", LaunchData.IsLocalNotification ? "local" : "remote"));
        log.Log("App was opened with a notification!");
    }

    /// <summary>The notification that the player has opened, if that is what has started the app.</summary>
    static ILaunchNotificationData? Read(IReadOnlyDictionary<string, string> extras)
    {
        log.LogVerbose($"Captured launch intent data containing {extras.Count} keys");
        var id = extras.ContainsKey(PushMessages.IdKey) ? NotificationId.RemoteNotification
            : Enum.TryParse<NotificationId>(extras.GetValueOrDefault(LocalNotifications.IdKey), out var local) ? local : NotificationId.Unknown;
        return id == NotificationId.Unknown ? null
            : CreateBackgroundNotificationData(id, LocalNotificationLookup.TryGetValue(id, out var text) ? text.Title : RemoteTitle, IsLocal(id), extras);
    }

    /// <summary>Has a notification answered that the player has opened while the app runs.</summary>
    static void Answer(IReadOnlyDictionary<string, string> extras)
    {
        if (Read(extras) is { } data) NotificationEventManager.Instance.HandleNotificationEvent(NotificationEventData.Create(data));
    }

    async void MessageReceived(PushMessage message)
    {
        try
        {
            if (!await IsOpened(message)) return;
            if (_skipLaunchNotification) _skipLaunchNotification = false;
            else if (message.Id == "") return;
            else if (message.Data.Count == 0) log.LogVerbose("MessageReceived: Received notification with no data");
            else NotificationEventManager.Instance.HandleNotificationEvent(NotificationEventData.Create(NotificationId.RemoteNotification, RemoteTitle, isLocal: false, message.Data));
        }
        catch (Exception e)
        {
            log.Log(e, "NotificationHandler:MessageReceived");
        }
    }

    /// <summary>Waits until the player opens a message; a newer one takes its place.</summary>
    static async Task<bool> IsOpened(PushMessage message)
    {
        OnNotificationReceived();
        var isReplaced = false;
        OnNotificationReceived += Replace;
        await Wait.Until(() => isReplaced || message.Opened).AsTaskAsync();
        OnNotificationReceived -= Replace;
        return !isReplaced;

        void Replace() => isReplaced = true;
    }

    // What is known of a notification.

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
