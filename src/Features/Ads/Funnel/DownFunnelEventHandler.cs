/*
 * Carries a milestone from its tracker to the attribution service, with the buffer as the record
 * of what is still unconfirmed. Open must run first: it collects the known tokens, loads both
 * stored records, subscribes to the attribution events and only then starts the trackers.
 * SendEvent stores a new token in the buffer and sends it if attribution is ready. OnEventSuccess
 * moves the token to the sent list, while OnEventFailure leaves it in the buffer. Events that are
 * idle when attribution starts go through the delayed routines at the end.
 */
namespace TovraSDK;

/// <summary>
/// Sends each milestone of a player to the attribution service once, and keeps it until the service has confirmed it. The trackers
/// of the milestones lie below its object.
/// </summary>
public sealed class DownFunnelEventHandler : Singleton<DownFunnelEventHandler, DefaultFactory<DownFunnelEventHandler>>
{
    const string BufferKey = "DownFunnelEventBuffer", SentKey = "DownFunnelEvents_Sent", TokenParameter = "down_funnel_event_token";
    /// <summary>
    /// Seconds, and waited twice for a left-over event: 15 before the idle events are collected and
    /// 15 before each is sent, so about 30 pass between the start of attribution and the new
    /// attempt.
    /// </summary>
    const float kRETRY_DELAY = 15;
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<DownFunnelEventHandler>();

    readonly EventBuffer _eventBuffer = new();
    readonly SentEvents _persistent = new();
    /// <summary>
    /// Filled by Open. Until then it is empty, and SendEvent turns down every token with an error
    /// instead of buffering it.
    /// </summary>
    readonly HashSet<string> _recognizedEvents = [];

    /// <summary>Sends a milestone that was reached, unless that has happened before.</summary>
    public void SendEvent(string eventToken)
    {
        ArgumentNullException.ThrowIfNull(eventToken);
        try
        {
            // A token has to pass three checks: known, not waiting in the buffer, not confirmed
            // earlier. This keeps the buffer at one entry for each token, which GetEvent relies on
            // as it returns the first match.
            if (!_recognizedEvents.Contains(eventToken))
                Log.Error($"event {eventToken} not recognized, make sure you set it up correctly and aren't sending rando garbage to the down funnel event handler");
            else if (_eventBuffer.GetEvent(eventToken) is not null) log.LogWarning($"event '{eventToken}' already buffered, ignoring");
            else if (_persistent.sentEvents.Contains(eventToken)) log.LogError($"event '{eventToken}' was already sent! ignoring");
            else Add(new() { token = eventToken });
        }
        catch (Exception e)
        {
            log.LogError($"failed to send event '{eventToken}'");
            log.Log(e, nameof(SendEvent));
        }
    }

    protected override void Started() => Run(Open());

    protected override void OnObjectDestroyed()
    {
        // Removing a handler that was never added does nothing, so this also holds when the object
        // goes before Open has subscribed.
        AttributionHandler.OnAttributionStarted -= OnAttributionInitialized;
        AttributionHandler.OnEventSuccess -= OnEventSuccess;
        AttributionHandler.OnEventFailure -= OnEventFailure;
        base.OnObjectDestroyed();
    }

    IEnumerator<Wait> Open()
    {
        yield return Wait.NextFrame; // The first picture comes before all that is read here.
        var trackers = Object.GetAllInChildren<DownFunnelEvent>();
        // A tracker without a token for this game is left out here but still initialized below.
        // Only its token stays unknown.
        _recognizedEvents.UnionWith(trackers.Where(tracker => tracker.HaveTokenForCurrentGame()).Select(tracker => tracker.EventToken));
        Log.Info($"DownFunnelEventHandler found {trackers.Count} down funnel events that will be initialized");
        // Both records are loaded before the subscriptions, because OnEventSuccess saves both and
        // would otherwise overwrite the stored ones with nearly empty lists.
        Load(_eventBuffer, BufferKey);
        Load(_persistent, SentKey);
        AttributionHandler.OnAttributionStarted += OnAttributionInitialized;
        AttributionHandler.OnEventSuccess += OnEventSuccess;
        AttributionHandler.OnEventFailure += OnEventFailure;
        while (!CloudManager.IsReady(forceCreation: false)) yield return Wait.NextFrame;
        // The trackers come last, so that a milestone reported from here on finds its token known
        // and the buffer loaded.
        foreach (var tracker in trackers) tracker.OnEventHandlerInitialized();
    }

    /// <summary>
    /// Fills the given object in place, which is why T must be a class: a struct would be filled as
    /// a copy and lost. A failure is logged here, so one unreadable record stops neither the other
    /// nor the rest of Open.
    /// </summary>
    void Load<T>(T record, string key) where T : class, IStored<T>
    {
        try { record.LoadFromPrefs(key); }
        catch (Exception e) { log.Log(e, nameof(Open)); }
    }

    void Add(BufferedEvent added)
    {
        // Buffered and saved before anything is sent, so that an event whose confirmation never
        // arrives is found again by a later run.
        _eventBuffer.bufferedEvents.Add(added);
        _eventBuffer.SaveToPrefs(BufferKey);
        if (AttributionHandler.IsReady) SendEvent(added, retransmission: false);
        else log.Log($"attribution isn't ready yet, queued {added.token} for later transmission");
    }

    void SendEvent(BufferedEvent sent, bool retransmission)
    {
        // Takes the event out of IdleEvents. The flag isn't stored, so after a restart whatever is
        // still buffered counts as idle again.
        sent.TransmissionInProgress = true;
        log.Log($"tracking event {sent.token}...");
        AttributionHandler.TrackEvent(sent.token);
        Report(retransmission ? "retransmitted" : "transmitted", sent.token);
    }

    void OnEventSuccess(AttributionResult result)
    {
        var token = result.EventToken ?? "";
        if (!_recognizedEvents.Contains(token))
        {
            Log.Error($"DownFunnelEventHandler event success, but unrecognized event {token}");
            return;
        }
        // Leaving the buffer is also what stops a waiting retransmission: its routine looks the
        // token up after the pause and gives up when it is gone.
        _eventBuffer.RemoveEvent(token);
        _eventBuffer.SaveToPrefs(BufferKey);
        _persistent.sentEvents.Add(token);
        _persistent.SaveToPrefs(SentKey);
        log.Log($"successfully sent event {token}");
        Report("succeeded", token);
    }

    void OnEventFailure(AttributionResult result)
    {
        var token = result.EventToken ?? "";
        if (!_recognizedEvents.Contains(token))
        {
            Log.Error($"DownFunnelEventHandler event failure - unrecognized event {token}");
            return;
        }
        log.LogError($"failed to send event {token}: {result.Message}; Retry: {result.WillRetry}");
        Report("failed", token);
        if (_eventBuffer.GetEvent(token) is { } buffered)
        {
            if (result.WillRetry && !buffered.TransmissionInProgress) log.LogVerbose($"event '{token}' marked as in-progress due to retry");
            // If the service will retry, the event stays marked and is left to it. If not, it
            // becomes idle but stays buffered, and the next pass of RetransmitPendingEvents picks
            // it up. Nothing is sent from here.
            buffered.TransmissionInProgress = result.WillRetry;
        }
        else if (!result.WillRetry) log.LogError($"received failure for '{token}' but it's not found in buffer");
    }

    void Report(string what, string token) => log.LogEvent($"down_funnel_event_{what}", new AnalyticsParameter(TokenParameter, token));

    // How milestones are sent that an earlier run, or this one before the service had started, left behind: once a run.

    void OnAttributionInitialized()
    {
        if (_eventBuffer.IsEmpty()) return;
        log.Log($"found {_eventBuffer.IdleEvents.Count} idle events in buffer");
        Run(RetransmitPendingEvents());
    }

    IEnumerator<Wait> RetransmitPendingEvents()
    {
        yield return Wait.RealSeconds(kRETRY_DELAY);
        if (_eventBuffer.IsEmpty())
        {
            log.Log("attribution sent all idle events that were in queue, no idle events remaining");
            yield break;
        }
        // IdleEvents builds a new list on each call, so the loop isn't disturbed when the routines
        // it starts set flags or the buffer changes.
        var idle = _eventBuffer.IdleEvents;
        log.Log($"found {idle.Count} idle events, queuing for re-transmission");
        foreach (var waiting in idle) Run(WaitAndThenRetransmitEvent(waiting));
    }

    IEnumerator<Wait> WaitAndThenRetransmitEvent(BufferedEvent waiting)
    {
        waiting.TransmissionInProgress = true;
        yield return Wait.RealSeconds(kRETRY_DELAY);
        if (_eventBuffer.GetEvent(waiting.token) is null)
        {
            log.Log($"pending {waiting.token} was successfully sent, aborting retransmission");
            yield break;
        }
        log.Log($"re-transmitting {waiting.token}");
        SendEvent(waiting, retransmission: true);
    }
}
