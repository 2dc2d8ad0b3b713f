namespace TovraSDK;

/// <summary>
/// Takes the links that prove to the maker's community who somebody is. The code in them belongs to a signed-in account, so it is kept
/// until there is one.
/// </summary>
public sealed class CommunityVerificationLinkHandler : SequentialEventHandler<DeepLinkInfo>
{
    const string ActionName = "verifyCommunityCode", CodeKey = "community_verification";
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<CommunityVerificationLinkHandler>();

    static CommunityVerificationLinkHandler() => App.OnReset(() => WaitingToVerify = false);

    /// <summary>Whether a code is about to be redeemed.</summary>
    public static bool WaitingToVerify { get; private set; }

    public override Task<bool> Handle(DeepLinkInfo data, EventArgs? args)
    {
        ThreadDetect.ThrowIfNotMainThread();
        if (!data.AsksFor(ActionName)) return Task.FromResult(false);
        if (!data.TryGetCode(out var code))
        {
            log.LogVerbose($"not handling {data.LogText} because it did not have an verification token");
            return Task.FromResult(false);
        }
        Preferences.SetText(CodeKey, code);
        Preferences.Save();
        log.Log("received and stored a verification code");
        if (code is "") log.Log($"Failed to parse verification token from deep link: {data.LogText}");
        else SubmitPromoCode(code); // A guest's stays stored until the dashboard sees an account: the next link mustn't wait for that.
        return Task.FromResult(true);
    }

    /// <summary>Redeems the code that was kept for an account, if there is one.</summary>
    public static void SubmitStoredCode()
    {
        if (!WaitingToVerify && Preferences.GetText(CodeKey) is { Length: > 0 } code) SubmitPromoCode(code);
    }

    /// <summary>Redeems a code; that of a limited account stays where it is.</summary>
    public static async void SubmitPromoCode(string code)
    {
        if (Auth.User.IsLimitedAccount) return;
        WaitingToVerify = true;
        var overlay = BlockingOverlay.CreateBlockingOverlay(persistent: true);
        try
        {
            var reply = await PromoRedemptionManager.ResolveAsync(code);
            var link = reply.Success ? reply.Result.Action : null;
            Forget();
            if (reply.Success)
            {
                log.Log("Promo code submitted successfully");
                UserDataManager.Instance.UpdateUserRewardConfigFireAndForget(forceUpdate: true);
                var isPlain = reply.ResponseCode is PromoRedemptionManager.PromoResponseCode.Success && !string.IsNullOrEmpty(link);
                Tell("Success", PromoRedemptionManager.Thank(reply.Result, isVerification: !isPlain), link);
            }
            else
            {
                Tell("Error", PromoRedemptionManager.WhyLinkRefused(reply.ResponseCode));
                log.LogLong($"Promo code submission failed: {reply.ResponseCode}");
            }
        }
        catch (Exception e)
        {
            if (e.IsExit()) return;
            Forget();
            Tell("Error", PromoRedemptionManager.Failure);
            log.LogError($"Error: {e.Message}");
        }

        void Tell(string title, string message, string? link = null) => PromoRedemptionManager.Show(title, message, () =>
        {
            overlay.Alive()?.Destroy();
            PromoRedemptionManager.OpenAction(log, link);
        });
    }

    static void Forget()
    {
        log.Log("deleting the verification key");
        Preferences.Delete(CodeKey);
        Preferences.Save();
        WaitingToVerify = false;
    }
}
