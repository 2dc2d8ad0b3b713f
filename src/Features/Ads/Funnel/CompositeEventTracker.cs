using System.Text.Json.Serialization.Metadata;

namespace TovraSDK;

/// <summary>Tells when several other milestones were all reached, the last of them while this one watched.</summary>
public sealed class CompositeEventTracker : DownFunnelEvent
{
    PersistentData _persistent;

    internal struct PersistentData : IStored<PersistentData>
    {
        public bool triggered;

        public static JsonTypeInfo<PersistentData> Format => FunnelFormat.Default.CompositeEventTracker;
    }

    /// <summary>The trackers of the other milestones.</summary>
    public required IReadOnlyList<DownFunnelEvent> tracked { get; init; }

    public override bool HasTriggered => _persistent.triggered;

    IEnumerable<DownFunnelEvent> Missing => tracked.Where(tracker => !tracker.HasTriggered);

    public override void OnEventHandlerInitialized() => Run(WaitForOtherEventsToInit());

    protected override void ReadRecord() => _persistent.LoadStructFromPrefs(PrefsKey);

    protected override void Watch()
    {
        foreach (var tracker in Missing) tracker.OnTriggered += OnEventTriggered;
    }

    // By the end of the frame all others have read their records.
    IEnumerator<Wait> WaitForOtherEventsToInit()
    {
        yield return Wait.EndOfFrame;
        Begin(nameof(WaitForOtherEventsToInit));
    }

    void OnEventTriggered(DownFunnelEvent tracker)
    {
        try
        {
            Log.LogVerbose($"Event '{tracker.Description}' detected");
            tracker.OnTriggered -= OnEventTriggered;
            if (HasTriggered) Log.LogVerbose("already triggered, ignoring");
            else if (Missing.Any()) Log.LogVerbose($"now waiting on {string.Join(",", Missing.Select(missing => missing.EventToken))}");
            else
            {
                _persistent.triggered = true;
                _persistent.SaveStructToPrefs(PrefsKey);
                Trigger();
            }
        }
        catch (Exception e)
        {
            Log.Log(e, nameof(OnEventTriggered));
        }
    }
}
