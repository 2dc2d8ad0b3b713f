namespace TovraSDK;

/// <summary>Takes each message and link of a page of the notification centre to what answers it.</summary>
[ResourceLocation("Event Config/Notification Center Event Processor Config")]
public sealed class NotificationCenterEventProcessorConfig :
    PageMessageProcessorConfig<NotificationCenterBaseHandler, NotificationCenterManager.NotificationCenterArgs, NotificationCenterEventProcessorConfig>
{
    public override string ProcessorDescription => "NotificationCenterEventProcessor";
}
