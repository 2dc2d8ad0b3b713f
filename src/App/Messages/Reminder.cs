namespace Pelmora.Messages;

/// <summary>Shows the app's own notifications. Their texts are made for phones, whose fonts have pictures; here an icon takes the place of the first one.</summary>
static class Reminder
{
    static readonly (string Sign, string Icon)[] pictures = [("👑", "crown"), ("🎉", "party-power")];

    public static void Show(LocalNotification notification)
    {
        if (notification.Id == (int)NotificationHandler.NotificationId.CashOutAvailable && !TovraSDK.CashOut.HasEnoughPoints) return;
        var icon = Array.Find(pictures, picture => notification.Title.Contains(picture.Sign)).Icon ?? "mail";
        Banner.Tell(WithoutPictures(notification.Title), WithoutPictures(notification.Text), icon: icon);
    }

    static string WithoutPictures(string text) => string.Concat(text.EnumerateRunes().Where(rune => rune.IsBmp)).Trim();
}
