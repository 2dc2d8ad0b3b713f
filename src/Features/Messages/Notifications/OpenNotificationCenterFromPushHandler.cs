namespace TovraSDK;

/// <summary>"ncPushDeepLink": opens the notification centre, too.</summary>
public sealed class OpenNotificationCenterFromPushHandler : OpenNotificationCenterHandler
{
    public override string Action => "ncPushDeepLink";
}
