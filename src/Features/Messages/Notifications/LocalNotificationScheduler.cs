namespace TovraSDK;

/// <summary>Has the notifications shown that the app has for its player, each at its time. Nothing does that while the app is closed, and what was due then is dropped.</summary>
public sealed class LocalNotificationScheduler : Singleton<LocalNotificationScheduler, DefaultFactory<LocalNotificationScheduler>>
{
    /// <summary>Adds a notification, in place of one with the same id.</summary>
    public void Schedule(LocalNotification notification) => LocalNotifications.Schedule(notification);

    /// <summary>Takes a notification back.</summary>
    public void Cancel(int id) => LocalNotifications.Cancel(id);

    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (WasInitialized) LocalNotifications.DropDue();
    }

    protected override void Step() => LocalNotifications.ShowDue();
}
