/*
 * Reloads the notification centre that the event args carry, for a link or a message, and answers
 * only after the centre's own Reload has ended.
 */
using System.Text.Json.Nodes;

namespace TovraSDK;

/// <summary>"reload": loads the start page of the notification centre anew.</summary>
public sealed class ReloadNotificationHandler : NotificationCenterBaseHandler
{
    static readonly ICustomLogger log = ULogPrefixer.Get<ReloadNotificationHandler>();

    public override string ActionName => "reload";

    public override async Task<bool> HandleAction(DeepLinkInfo link, EventArgs? args)
    {
        // Only these args carry a centre to reload; with others the link is left to other
        // handlers.
        if (args is not NotificationCenterManager.NotificationCenterArgs ours) return false;
        await Reload(ours);
        return true;
    }

    public override async Task<bool> HandleAction(string? rawJsMessage, JsonNode message, NotificationCenterManager.NotificationCenterArgs args)
    {
        await Reload(args);
        return true;
    }

    static async Task Reload(NotificationCenterManager.NotificationCenterArgs args)
    {
        // A centre that is gone is passed over without a log, and both callers still answer true.
        if (args.NotificationCenter.Alive() is not { } center) return;
        log.LogVerbose("received reload command, reloading notification center");
        await center.Reload();
    }
}
