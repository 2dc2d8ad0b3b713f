namespace TovraSDK;

/// <summary>Takes notifications that only lead into the game.</summary>
public sealed class EmptyActionHandler : NotificationActionHandler
{
    /// <inheritdoc/>
    public override string Action => "";

    /// <inheritdoc/>
    public override Task<bool> HandleAction(NotificationEventData data, EventArgs? args) => Task.FromResult(true);
}
