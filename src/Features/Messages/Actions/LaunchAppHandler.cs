/*
 * Starts another app by its bundle id, or opens a fallback address when no launch command can be
 * made. Both HandleAction overloads read the same two options and hand them to Launch, which gets
 * the command from DeepLinkManager.
 */
using System.Text.Json.Nodes;

namespace TovraSDK;

/// <summary>"launchApp": starts another app, or opens an address when that isn't installed.</summary>
public sealed class LaunchAppHandler : NotificationCenterBaseHandler
{
    const string BundleId = "bundleId", Fallback = "fallbackUrl";
    static readonly ICustomLogger log = ULogPrefixer.Get<LaunchAppHandler>();

    public override string ActionName => "launchApp";

    public override Task<bool> HandleAction(DeepLinkInfo link, EventArgs? args)
    {
        link.TryGetValue(BundleId, out var id);
        link.TryGetValue(Fallback, out var url);
        return Task.FromResult(Launch(id, url));
    }

    public override Task<bool> HandleAction(string? rawJsMessage, JsonNode message, NotificationCenterManager.NotificationCenterArgs args)
    {
        // The result is dropped: a message without a bundle id still counts as taken, while such a
        // link is answered with false.
        Launch(message[BundleId]?.ToString(), message[Fallback]?.ToString());
        return Task.FromResult(true);
    }

    static bool Launch(string? id, string? url)
    {
        if (id is null)
        {
            log.LogError("missing bundle id in launch app deep link");
            return false;
        }
        // False stands for any exception while the command was made, each of which leads to the
        // fallback.
        if (DeepLinkManager.CreateAppLaunchCommand(id, out var command))
        {
            log.Log($"Launching app: '{id}'");
            // Execute disposes the command itself; the second Dispose only sets the same flag
            // again.
            using (command) command.Execute();
        }
        else if (!string.IsNullOrEmpty(url))
        {
            log.Log($"Launching fallback url: '{url.WithMaskedCode}'");
            Links.Open(url);
        }
        else log.LogError($"App '{id}' not installed and no fallback url provided");
        return true;
    }
}
