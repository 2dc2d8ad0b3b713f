namespace TovraSDK;

/// <summary>"ncPushDeepLink": opens the notification centre, too.</summary>
public sealed class OpenNotificationCenterFromPushHandler : OpenNotificationCenterHandler
{
    /// <inheritdoc/>
    public override string Action => "ncPushDeepLink";
}
