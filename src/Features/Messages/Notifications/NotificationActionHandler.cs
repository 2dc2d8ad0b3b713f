namespace TovraSDK;

/// <summary>Does what a notification asks for that the player has opened. Each action has its handler.</summary>
public abstract class NotificationActionHandler : SequentialEventHandler<NotificationEventData>
{
    /// <summary>The action that the handler answers, letter by letter.</summary>
    public abstract string Action { get; }

    public override Task<bool> Handle(NotificationEventData data, EventArgs? args) => data.Action == Action ? HandleAction(data, args) : Task.FromResult(false);

    /// <summary>Does what the notification asks for, and answers whether that took it.</summary>
    public abstract Task<bool> HandleAction(NotificationEventData data, EventArgs? args);
}
