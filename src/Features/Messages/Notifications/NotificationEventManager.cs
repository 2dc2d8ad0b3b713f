namespace TovraSDK;

/// <summary>Has done what a notification asks for that the player has opened, be it the one that has started the app.</summary>
[LinkedSingleton(typeof(NotificationHandler))]
public sealed class NotificationEventManager : Singleton<NotificationEventManager, DefaultFactory<NotificationEventManager>>
{
    static readonly ICustomLogger log = ULogPrefixer.Get<NotificationEventManager>();

    /// <summary>Has a notification answered, without waiting for it.</summary>
    public async void HandleNotificationEvent(NotificationEventData data)
    {
        try
        {
            if (NotificationEventProcessorConfig.Retrieve() is { } processor) await processor.Handle(data, null);
        }
        catch (Exception e)
        {
            log.Log(e, nameof(HandleNotificationEvent));
        }
    }

    protected override void Started()
    {
        if (WasInitialized) Run(AnswerLaunch());
    }

    IEnumerator<Wait> AnswerLaunch()
    {
        while (!CloudManager.IsReady()) yield return Wait.NextFrame;
        while (!RemoteConfig.IsReady) yield return Wait.NextFrame;
        while (!NotificationHandler.IsCreated) yield return Wait.NextFrame; // It knows what has started the app; a quick back end is ready before it.
        if (!NotificationHandler.WasLaunchedByNotification)
        {
            log.LogVerbose("was not launched by notification");
            yield break;
        }
        log.Log($"was launched via notification: {NotificationHandler.LaunchData!.ID}");
        HandleNotificationEvent(NotificationEventData.Create(NotificationHandler.LaunchData));
    }
}
