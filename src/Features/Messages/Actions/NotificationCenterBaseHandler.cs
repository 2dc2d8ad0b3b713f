using System.Text.Json.Nodes;

namespace TovraSDK;

/// <summary>
/// Does what a page of the notification centre asks for, in a message or by a link such as "msgcenter://close". Each action has its handler.
/// </summary>
public abstract class NotificationCenterBaseHandler : ActionHandler, IPageMessageHandler<NotificationCenterManager.NotificationCenterArgs>
{
    const string ActionKey = "action", Scheme = "msgcenter";
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<NotificationCenterBaseHandler>();

    public override Task<bool> Handle(DeepLinkInfo deepLink, EventArgs? args)
    {
        if (args is not NotificationCenterManager.NotificationCenterArgs) return Task.FromResult(false);
        if (!deepLink.SourceWasOtherGame && deepLink.LinkUri.Scheme.Equals(Scheme, StringComparison.OrdinalIgnoreCase)) return base.Handle(deepLink, args);
        Log.Info($"NotificationCenterActionHandler: not handling {deepLink.LogText}");
        return Task.FromResult(false);
    }

    public Task<bool> Handle(string? rawJsMessage, JsonNode? message, NotificationCenterManager.NotificationCenterArgs ncArgs)
    {
        if (message.Text(ActionKey) is not { Length: > 0 } action)
        {
            log.LogError($"'{rawJsMessage?.WithMaskedCode}' is not formatted correctly");
            return Task.FromResult(false);
        }
        return action.Equals(ActionName, StringComparison.OrdinalIgnoreCase) ? HandleAction(rawJsMessage, message!, ncArgs) : Task.FromResult(false);
    }

    /// <summary>Does what a message of the page asks for, and answers whether that took it.</summary>
    /// <param name="rawJsMessage">The message as it was posted.</param>
    /// <param name="message">The action with its options.</param>
    /// <param name="args">The window with the page.</param>
    public abstract Task<bool> HandleAction(string? rawJsMessage, JsonNode message, NotificationCenterManager.NotificationCenterArgs args);
}
