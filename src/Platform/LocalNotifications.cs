using System.Text.Json;
using System.Text.Json.Serialization;

namespace Pelmora.Platform;

/// <summary>What the app wants to tell its player at some time.</summary>
/// <param name="Id">What it is known by.</param>
/// <param name="Title">What it is about.</param>
/// <param name="Text">What there is to say.</param>
/// <param name="Due">When, in local time.</param>
public sealed record LocalNotification(int Id, string Title, string Text, DateTime Due);

/// <summary>What the device shall tell the player later. It waits in a file, so that it outlasts the app; while that is closed, nobody tells it.</summary>
public static class LocalNotifications
{
    /// <summary>The start argument with the id of the notification that the player has opened.</summary>
    public const string IdKey = "notification_id";

    const string Waiting = "notifications.json";

    static List<LocalNotification>? waiting;

    static LocalNotifications() => App.OnReset(() => (waiting, Shown) = (null, delegate { }));

    /// <summary>Raised with each notification when it is time for it.</summary>
    public static event Action<LocalNotification> Shown = delegate { };

    static List<LocalNotification> All => waiting ??= Read();

    /// <summary>Adds a notification, in place of one with the same id.</summary>
    public static void Schedule(LocalNotification notification) => Change(all =>
    {
        all.RemoveAll(other => other.Id == notification.Id);
        all.Add(notification);
    });

    /// <summary>Takes a notification back.</summary>
    public static void Cancel(int id) => Change(all => all.RemoveAll(notification => notification.Id == id));

    /// <summary>Takes back all that waits.</summary>
    public static void CancelAll() => Change(all => all.Clear());

    /// <summary>Takes back what should have been told by now.</summary>
    public static void DropDue() => TakeDue();

    /// <summary>Shows what is due.</summary>
    public static void ShowDue()
    {
        if (!All.Exists(IsDue)) return; // Asked in every frame, so nothing is allocated.
        foreach (var notification in TakeDue()) Shown(notification);
    }

    static List<LocalNotification> TakeDue()
    {
        var due = All.FindAll(IsDue);
        if (due.Count > 0) Change(all => all.RemoveAll(due.Contains));
        return due;
    }

    static bool IsDue(LocalNotification notification) => notification.Due <= App.Clock.GetLocalNow().DateTime;

    static void Change(Action<List<LocalNotification>> change)
    {
        change(All);
        Storage.Write(Waiting, JsonSerializer.SerializeToUtf8Bytes(All, NotificationFormat.Default.ListLocalNotification));
    }

    static List<LocalNotification> Read()
    {
        try
        {
            return Storage.Read(Waiting) is { } file ? JsonSerializer.Deserialize(file, NotificationFormat.Default.ListLocalNotification) ?? [] : [];
        }
        catch (JsonException e)
        {
            Log.Warning($"The notifications that waited can't be read: {e.Message}");
            return [];
        }
    }
}

[JsonSerializable(typeof(List<LocalNotification>))]
sealed partial class NotificationFormat : JsonSerializerContext;
