/*
 * Redeems the referral code carried by a link that asks for the referral action. Handle answers
 * false for another action or when no code is found, which leaves the link to other handlers, and
 * true once a code was found, even an empty one, which is logged and not redeemed.
 */
namespace TovraSDK;

/// <summary>Takes the links by which players bring their friends.</summary>
public sealed class ReferralLinkHandler : SequentialEventHandler<DeepLinkInfo>
{
    const string kACTION_NAME = "redeemReferralCode";
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<ReferralLinkHandler>();

    public override async Task<bool> Handle(DeepLinkInfo data, EventArgs? args)
    {
        if (!data.AsksFor(kACTION_NAME)) return false;
        try
        {
            ThreadDetect.ThrowIfNotMainThread();
            if (!data.TryGetCode(out var token))
            {
                log.LogVerbose($"not handling {data.LogText} because it did not have an referral token");
                return false;
            }
            if (token is "") log.Log($"Failed to parse referral token from deep link: {data.LogText}");
            else
            {
                log.Log($"Attempting to redeem referral token: {token}");
                await ReferralHandler.AutoReferUser(token);
            }
        }
        catch (Exception e)
        {
            // A failure still leads to true below, so a link whose redeeming failed counts as
            // taken.
            log.Log(e, nameof(ReferralLinkHandler));
        }
        return true;
    }
}
