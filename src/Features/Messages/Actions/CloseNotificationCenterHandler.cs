/*
 * Closes the notification centre that the event args carry, and answers true even when there is
 * none left to close.
 */
using System.Text.Json.Nodes;

namespace TovraSDK;

/// <summary>"close": closes the notification centre.</summary>
public sealed class CloseNotificationCenterHandler : NotificationCenterBaseHandler
{
    public override string ActionName => "close";

    public override async Task<bool> HandleAction(DeepLinkInfo link, EventArgs? args)
    {
        if ((args as NotificationCenterManager.NotificationCenterArgs)?.NotificationCenter.Alive() is { } center) await center.Close();
        return true;
    }

    /// <summary>
    /// The link overload doesn't read its link, so null can be passed; code added there must not
    /// rely on it.
    /// </summary>
    public override Task<bool> HandleAction(string? rawJsMessage, JsonNode message, NotificationCenterManager.NotificationCenterArgs args) => HandleAction(null!, args);
}
