/*
 * Gives events that sit idle in the buffer a second chance once attribution has started.
 * RetransmitPendingEvents pauses first, so that the attribution service can deliver what it still
 * holds, and then starts one routine for each event that is left. That routine pauses again and
 * sends only if the buffer still has the event.
 */
namespace TovraSDK;

// How milestones are sent that an earlier run, or this one before the service had started, left behind: once a run.
public sealed partial class DownFunnelEventHandler
{
    const float kRETRY_DELAY = 15;

    void OnAttributionInitialized()
    {
        if (_eventBuffer.IsEmpty()) return;
        _log.Log($"found {_eventBuffer.IdleEvents.Count} idle events in buffer");
        Run(RetransmitPendingEvents());
    }

    IEnumerator<Wait> RetransmitPendingEvents()
    {
        yield return Wait.RealSeconds(kRETRY_DELAY);
        if (_eventBuffer.IsEmpty())
        {
            _log.Log("attribution sent all idle events that were in queue, no idle events remaining");
            yield break;
        }
        var idle = _eventBuffer.IdleEvents;
        _log.Log($"found {idle.Count} idle events, queuing for re-transmission");
        foreach (var waiting in idle) Run(WaitAndThenRetransmitEvent(waiting));
    }

    IEnumerator<Wait> WaitAndThenRetransmitEvent(BufferedEvent waiting)
    {
        // Marked before the pause, so that IdleEvents leaves out an event whose routine is already
        // waiting to send it.
        waiting.TransmissionInProgress = true;
        yield return Wait.RealSeconds(kRETRY_DELAY);
        if (_eventBuffer.GetEvent(waiting.token) is null)
        {
            _log.Log($"pending {waiting.token} was successfully sent, aborting retransmission");
            yield break;
        }
        _log.Log($"re-transmitting {waiting.token}");
        SendEvent(waiting, retransmission: true);
    }
}
