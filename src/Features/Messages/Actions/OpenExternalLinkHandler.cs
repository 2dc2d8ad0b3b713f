/*
 * Opens the address in the "link" option outside the game, unless DeepLinkInfo finds that it
 * targets this app. Both HandleAction overloads pass the address to Open and answer true even
 * without one, so the request goes to no further handler.
 */
using System.Text.Json.Nodes;

namespace TovraSDK;

/// <summary>"openExternal": opens an address outside the game, unless it leads back into it.</summary>
public sealed class OpenExternalLinkHandler : NotificationCenterBaseHandler
{
    const string Key = "link";
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<OpenExternalLinkHandler>();

    public override string ActionName => "openExternal";

    public override Task<bool> HandleAction(DeepLinkInfo link, EventArgs? args)
    {
        if (link.TryGetValue(Key, out var address)) Open(address);
        return Task.FromResult(true);
    }

    public override Task<bool> HandleAction(string? rawJsMessage, JsonNode message, NotificationCenterManager.NotificationCenterArgs args)
    {
        // Text gives null for a missing option and for one that isn't a JSON string, so a number
        // is logged as an error too.
        if (message.Text(Key) is { } address) Open(address);
        else log.LogError("expected 'link' argument");
        return Task.FromResult(true);
    }

    static void Open(string address)
    {
        var link = DeepLinkInfo.Create(address);
        if (link.TargetsSelf) log.LogWarning($"ignoring '{link.LogText}' because it targets self");
        else
        {
            log.LogLong($"opening '{link.LogText}'");
            Links.Open(link.LinkUri.AbsoluteUri);
        }
    }
}
