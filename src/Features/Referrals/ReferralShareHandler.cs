/*
 * Handles the shareReferralUrl message by reading the link from its JSON and passing it, inside a
 * fixed invitation text, to the share sheet.
 */
using System.Text.Json.Nodes;

namespace TovraSDK;

/// <summary>Lets the player send the link to friends.</summary>
public sealed class ReferralShareHandler : ReferralBaseHandler
{
    const string kREFERRAL_URL_KEY = "referralUrl";
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<ReferralShareHandler>();

    public override string ActionName => "shareReferralUrl";

    public override Task<bool> HandleAction(string? rawJsMessage, JsonNode message, ReferralHandler.ReferralArgs args)
    {
        if (message.Text(kREFERRAL_URL_KEY) is { } link) ShareReferralUrl(link);
        else log.LogError("missing valid referralUrl key");
        // The result is true even when the link is missing; that case shows only in the error log.
        return Task.FromResult(true);
    }

    static void ShareReferralUrl(string referralUrl)
    {
        // The log gets the link through WithMaskedCode, while the share text below carries it as
        // it came.
        log.LogLong($"ShareReferralUrl called with referralUrl: {referralUrl.WithMaskedCode}");
        if (referralUrl is "") return;
        SoundEffects.PlayClick();
        ShareSheet.Show("Tovra Referral Link", $"Come and play with me on Tovra and collect rewards! Here is my referral link: {referralUrl}");
    }
}
