/*
 * Sets the visibility and the target of the notification centre's back button from a page's
 * message. The base class matches the action name, then HandleAction reads "visible", and
 * "redirectToDashboard" only if the first was usable. Messages are answered with true even when an
 * option is bad, so that is logged here and goes to no further handler.
 */
using System.Text.Json.Nodes;

namespace TovraSDK;

/// <summary>"setBackButton": shows or hides the window's back button, and says where it leads.</summary>
public sealed class BackButtonHandler : NotificationCenterBaseHandler
{
    const string Visible = "visible", ToDashboard = "redirectToDashboard";
    static readonly ICustomLogger log = ULogPrefixer.Get<BackButtonHandler>();

    public override string ActionName => "setBackButton";

    /// <summary>Links can't do that.</summary>
    public override Task<bool> HandleAction(DeepLinkInfo link, EventArgs? args) => Task.FromResult(false);

    public override Task<bool> HandleAction(string? rawJsMessage, JsonNode message, NotificationCenterManager.NotificationCenterArgs args)
    {
        if (args.NotificationCenter.Alive() is not { } center) log.LogWarning("notification center no longer exists");
        else if (Read(message, Visible) is { } visible)
        {
            center.SetBackButtonVisibility(visible);
            log.LogVerbose($"setting back button visibility to {visible}");
            // The visibility is already set here: a message with only "visible" changes that, logs
            // the missing key and leaves the path alone.
            if (Read(message, ToDashboard) is { } toDashboard)
            {
                center.SetBackButtonPath(toDashboard);
                log.LogVerbose($"setting back button redirectToDashboard to {toDashboard}");
            }
        }
        return Task.FromResult(true);
    }

    static bool? Read(JsonNode message, string key)
    {
        var value = message.Flag(key);
        // Flag gives null for a missing key and for a wrong type, so the node is looked up again
        // to tell them apart. The text "true" is a wrong type; a JSON null counts as missing.
        if (value is null) log.LogError(message[key] is null ? $"missing '{key}' key" : $"have {key} key, but it is the wrong type");
        return value;
    }
}
