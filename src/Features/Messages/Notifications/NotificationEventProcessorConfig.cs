/*
 * Passes notification events to the base class through one static gate, so that a second event
 * waits until the first has ended or failed.
 */
namespace TovraSDK;

/// <summary>Takes each notification to what answers it: one at a time, with all that its handlers wait for.</summary>
[ResourceLocation("Event Config/Notification Event Processor Config")]
public sealed class NotificationEventProcessorConfig :
    BaseEventProcessorConfig<NotificationEventData, SequentialEventHandler<NotificationEventData>, NotificationEventProcessorConfig>
{
    static SemaphoreSlim HandleSemaphore = new(1, 1);

    static NotificationEventProcessorConfig() => App.OnReset(() => HandleSemaphore = new(1, 1));

    public override string ProcessorDescription => nameof(NotificationEventProcessorConfig);

    public override async Task<bool> Handle(NotificationEventData data, EventArgs? args, bool ignoreErrorReportFlag = false)
    {
        // The gate isn't re-entrant: a handler that awaits this method for another notification
        // would wait forever.
        await HandleSemaphore.WaitAsync();
        // Without the await here, the gate would open while handlers still run.
        try { return await base.Handle(data, args, ignoreErrorReportFlag); }
        finally { HandleSemaphore.Release(); }
    }

    /// <summary>
    /// Without data this gives "Notification: ; ".
    /// </summary>
    public override string GetEventDescription(NotificationEventData evt) => $"Notification: {evt.Data?.ID}; {evt.Data?.Title}";
}
