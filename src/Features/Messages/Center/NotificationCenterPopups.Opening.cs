/*
 * Opens a single message in the notification center window, scaled to 0.8 and without its header.
 * A flag turns away further messages while one loads. The load races a 30-second delay: if it
 * wins, the command it returns shows the page, otherwise the window is closed again. A window that
 * was closed meanwhile is left alone.
 */
using System.Globalization;

namespace TovraSDK;

// How a single message opens.
public sealed partial class NotificationCenterPopups
{
    const float Size = 0.8f;
    static readonly TimeSpan loadTime = TimeSpan.FromMilliseconds(30000);

    bool _isOpeningPopupMessage;

    /// <summary>A message that pops up by itself.</summary>
    public readonly record struct PopUpMessage(int MessageId, string? MessageType);

    /// <summary>Opens a message in a smaller window. One that takes too long is closed again.</summary>
    public async void OpenPopUpMessageFireAndForget(PopUpMessage message)
    {
        if (_isOpeningPopupMessage) return;
        if (message.MessageId < 0)
        {
            log.LogError($"popup message id '{message.MessageId}' is invalid");
            return;
        }
        _isOpeningPopupMessage = true;
        try
        {
            var nc = NotificationCenterConfig.Retrieve()!.GetOrCreateNotificationCenter();
            var isClosed = false;
            nc.Closed += Note;
            log.Log($"popup message found with id {message.MessageId}");
            // For id 42 the page path ends in popup/42 and the query carries mid=42.
            var id = message.MessageId.ToString(CultureInfo.InvariantCulture);
            var query = new Dictionary<string, string> { ["action"] = "ncPopupDeepLink", ["mid"] = id, ["popupSeen"] = "true", ["type"] = message.MessageType ?? "" };
            var open = nc.OpenWithoutAnimation(query, id, Size, hasHeader: false, "popup");
            using var inTime = new CancellationTokenSource();
            await Task.WhenAny(open, Task.Delay(loadTime, App.Clock, inTime.Token));
            inTime.Cancel();
            // A load that fails closes the window itself, which sets isClosed through Note, so no
            // second close follows.
            if (isClosed || nc.IsDestroyed) return;
            nc.Closed -= Note;
            // WhenAny doesn't throw for a faulted load; this test sorts out that case and a load
            // still running, so Result neither blocks nor throws.
            if (open.IsCompletedSuccessfully && WebPages.HasBrowser)
            {
                log.Log("popup message opened");
                open.Result.Execute();
                return;
            }
            log.LogWarning(WebPages.HasBrowser ? "popup message timed out" : "popup message needs a browser, and the one that was found doesn't work");
            await nc.Close(); // Whoever waits for it goes on.

            // Frees the flag as soon as the window closes, even while the wait above goes on.
            void Note()
            {
                nc.Closed -= Note;
                _isOpeningPopupMessage = false;
                isClosed = true;
            }
        }
        catch (Exception e)
        {
            log.Log(e, "NotificationCenterPopups:popup");
        }
        finally
        {
            _isOpeningPopupMessage = false;
        }
    }
}
