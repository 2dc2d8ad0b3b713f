/*
 * Redeems a referral token through PromoRedemptionManager and tells the player the outcome. The
 * token comes from the caller of AutoReferUser or, after a sign-in, from Preferences by way of
 * RedeemWaitingToken. A blocking overlay covers the whole course, from before the request until
 * the alert has been read.
 */
namespace TovraSDK;

// What the link of another player brings.
public sealed partial class ReferralHandler
{
    const string TokenKey = "referral_token";

    /// <summary>Redeems what the link of another player carries, and ends when the player has read what became of it.</summary>
    public static async Task AutoReferUser(string token)
    {
        if (string.IsNullOrEmpty(token))
        {
            Log.Log("No referral token found.");
            return;
        }
        var overlay = BlockingOverlay.CreateBlockingOverlay(persistent: true);
        try
        {
            var reply = await PromoRedemptionManager.ResolveAsync(token);
            // Any answer, even a refusal, uses up the saved token. If ResolveAsync throws, this is
            // skipped and a saved token stays for the next sign-in.
            Preferences.Delete(TokenKey);
            Preferences.Save();
            if (reply.Success)
            {
                var link = reply.Result.Action;
                UserDataManager.Instance.UpdateUserRewardConfigFireAndForget(forceUpdate: true);
                Log.LogLong($"Code ({token}) submission succeeded, redirecting to: {link?.WithMaskedCode}");
                await Tell("Success", PromoRedemptionManager.Thank(reply.Result));
                // Comes after the awaited alert, so the address opens only once the player has
                // read the message.
                PromoRedemptionManager.OpenAction(Log, link);
            }
            else
            {
                await Tell("Error", PromoRedemptionManager.WhyLinkRefused(reply.ResponseCode));
                Log.LogLong($"Promo code submission failed: {reply.ResponseCode}");
            }
        }
        catch (Exception e)
        {
            if (!e.IsExit()) Log.LogError($"Error: {e.Message}");
        }
        finally
        {
            overlay.Alive()?.Destroy();
        }

        static Task Tell(string title, string message)
        {
            // Turns the alert's callback into a task that can be awaited; TrySetResult tolerates a
            // second call.
            var read = MainThread.Completion<bool>();
            PromoRedemptionManager.Show(title, message, () => read.TrySetResult(true));
            return read.Task;
        }
    }

    /// <summary>A token that waited for a sign-in is redeemed now.</summary>
    static void RedeemWaitingToken()
    {
        var token = Preferences.GetText(TokenKey);
        if (token == "") return;
        Log.LogLong($"found saved referral token '{token}'");
        AutoReferUser(token).FireAndForget();
    }
}
