namespace TovraSDK;

/// <summary>Shows the messages that wait for the player, one after the other. There are no such messages yet.</summary>
public sealed class NotificationCenterPopups : Singleton<NotificationCenterPopups, DefaultFactory<NotificationCenterPopups>>
{
    /// <summary>Raised when the last message was closed.</summary>
    public event Action AllPopUpsClosed = delegate { };

    /// <summary>Whether messages are on screen.</summary>
    public bool PopUpDisplayed { get; internal set; }

    /// <summary>Does something when the last message on screen was closed; at once when there is none.</summary>
    public static void ShowThen(Action next)
    {
        if (!UserDataManager.IsCreated || !Instance.PopUpDisplayed)
        {
            next();
            return;
        }
        Instance.AllPopUpsClosed += Once;

        void Once()
        {
            Instance.AllPopUpsClosed -= Once;
            next();
        }
    }

    /// <inheritdoc/>
    protected override void OnObjectCreated()
    {
        base.OnObjectCreated();
        if (WasInitialized) PlatformGameManager.BeforeContinue = ShowThen;
    }

    internal void Close()
    {
        PopUpDisplayed = false;
        AllPopUpsClosed();
    }
}
