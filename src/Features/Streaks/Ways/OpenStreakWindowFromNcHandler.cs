/*
 * Answers a message from the notification centre by closing the centre, if it is still alive, and
 * then opening the streak window through Common. The link overload answers false at once and opens
 * nothing.
 */
using System.Text.Json.Nodes;

namespace TovraSDK;

/// <summary>"openStreakWindow": leads from a page of the notification centre to the streak.</summary>
public sealed class OpenStreakWindowFromNcHandler : NotificationCenterBaseHandler
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<OpenStreakWindowFromNcHandler>();

    public override string ActionName => "openStreakWindow";

    /// <summary>Only a message opens the window, no link.</summary>
    public override Task<bool> HandleAction(DeepLinkInfo link, EventArgs? args) => Task.FromResult(false);

    public override async Task<bool> HandleAction(string? rawJsMessage, JsonNode message, NotificationCenterManager.NotificationCenterArgs args)
    {
        try
        {
            if (args.NotificationCenter.Alive() is { } center)
            {
                log.LogVerbose("closing notification center");
                // Awaited, so that the streak window is not asked for until closing has ended; if
                // closing throws, it isn't opened at all.
                await center.Close();
            }
            log.Log("opening streak window from nc");
            await Common.OpenStreakWindowAsync();
            log.Log("success");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(OpenStreakWindowFromNcHandler));
        }
        // Reached after a caught exception too, so true doesn't say that the window has opened.
        return true;
    }
}
