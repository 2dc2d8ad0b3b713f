using Pelmora.Game;

namespace Pelmora.Messages;

/// <summary>What messages and notifications can do in the game. Whoever answers a page's message or a notification has its place here.</summary>
static class MessageActions
{
    public static void Register()
    {
        Assets.Register("Notification Center Config", new NotificationCenterConfig { notificationCenterManagerPrefab = InboxWindow.Template });
        Assets.Register("Event Config/Notification Center Event Processor Config", new NotificationCenterEventProcessorConfig
        {
            handlers =
            [
                new BackButtonHandler(), new CloseNotificationCenterHandler(), new ReloadNotificationHandler(), new LaunchAppHandler(), new OpenExternalLinkHandler(),
                new PlaySoundHandler { availableSounds = [new("coin", Assets.Sound("sound/coin.wav")), new("button", Sounds.Button), new("success", Sounds.Unlock)] },
                new UpdateUserRewardConfigHandler(), new OpenStreakWindowFromNcHandler(), new LaunchSequence(),
                new RedeemTovraPointGiftHandler { windowTemplate = GiftWindow.Template }, new ActivateMultiplierHandler { windowTemplate = MultiplierWindow.Template },
            ],
        });
        Assets.Register("Event Config/Notification Event Processor Config", new NotificationEventProcessorConfig
        {
            handlers = [new EmptyActionHandler(), new OpenNotificationCenterHandler(), new OpenNotificationCenterFromPushHandler(), new OpenStreakWindowFromPushHandler(), new TestActionHandler()],
        });
        LocalNotifications.Shown += Reminder.Show;
    }
}
