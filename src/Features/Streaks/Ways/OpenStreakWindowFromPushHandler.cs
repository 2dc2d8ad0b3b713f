/*
 * Answers a push notification by opening the streak window through Common, and gives true even if
 * that failed, which then shows only in the log.
 */
namespace TovraSDK;

/// <summary>Leads from a notification to the streak.</summary>
public sealed class OpenStreakWindowFromPushHandler : NotificationActionHandler
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<OpenStreakWindowFromPushHandler>();

    public override string Action => "openStreakWindow";

    public override async Task<bool> HandleAction(NotificationEventData data, EventArgs? args)
    {
        try
        {
            log.Log("opening streak window from push notification");
            await Common.OpenStreakWindowAsync();
            // Also logged when a streak window was there already, as the helper then returns at
            // once.
            log.Log("success");
        }
        catch (Exception e)
        {
            log.Log(e, "OpenStreakFromPush");
        }
        return true;
    }
}
