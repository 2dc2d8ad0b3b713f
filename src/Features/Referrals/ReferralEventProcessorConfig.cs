namespace TovraSDK;

/// <summary>Takes what the pages of the referral panel post to what answers it.</summary>
[ResourceLocation("Event Config/Referral Event Processor Config")]
public sealed class ReferralEventProcessorConfig : PageMessageProcessorConfig<ReferralBaseHandler, ReferralHandler.ReferralArgs, ReferralEventProcessorConfig>
{
    public override string ProcessorDescription => "ReferralEventProcessor";
}
