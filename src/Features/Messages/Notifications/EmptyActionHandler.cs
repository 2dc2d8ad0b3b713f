namespace TovraSDK;

/// <summary>Takes notifications that only lead into the game.</summary>
public sealed class EmptyActionHandler : NotificationActionHandler
{
    public override string Action => "";

    public override Task<bool> HandleAction(NotificationEventData data, EventArgs? args) => Task.FromResult(true);
}
