namespace TovraSDK;

/// <summary>Takes each link that leads into the app to what answers it.</summary>
[ResourceLocation("Event Config/Deep Link Event Processor Config")]
public sealed class DeepLinkEventProcessorConfig : BaseEventProcessorConfig<DeepLinkInfo, SequentialEventHandler<DeepLinkInfo>, DeepLinkEventProcessorConfig>
{
    public override string ProcessorDescription => "DeepLinkEventProcessor";

    public override string GetEventDescription(DeepLinkInfo evt) => evt.LogText;
}
