namespace TovraSDK;

/// <summary>Where the player types a code that brings something.</summary>
public sealed partial class PromoRedemptionManager : SingleInstance<PromoRedemptionManager>
{
    static readonly ITovraCustomLogger Log = ULogPrefixer.Get<PromoRedemptionManager>();

    /// <summary>Takes the code.</summary>
    public required TextInput promoCodeInputField { get; init; }

    /// <summary>Covers the screen until the player has read what became of the code.</summary>
    public required SceneObject loadingScreen { get; init; }

    /// <summary>Redeems the code.</summary>
    public required Button submitButton { get; init; }

    /// <summary>Redeems a code; an empty one stands for what the player has typed.</summary>
    public async void SubmitPromoCode(string code)
    {
        loadingScreen.Active = true;
        try
        {
            var reply = await ResolveAsync(code is "" ? promoCodeInputField.Text : code);
            await UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true);
            if (reply.Success) TellSuccess(reply);
            else
            {
                Tell("Error", WhyRefused(reply.ResponseCode));
                Log.LogLong($"Promo code submission failed: {reply.ResponseCode}");
            }
        }
        catch (Exception e)
        {
            if (e.IsExit()) return;
            Tell("Error", "An error occurred while trying to redeem code.");
            Log.LogError($"Error: {e.Message}");
        }
    }

    /// <inheritdoc/>
    protected override void Enabled() => promoCodeInputField.Text = "";

    /// <inheritdoc/>
    protected override void Step() => submitButton.Interactable = promoCodeInputField.Text != "";

    void TellSuccess(IServerResponse<PromoResult, PromoResponseCode> reply)
    {
        var link = reply.Result.Action;
        var what = reply.ResponseCode is PromoResponseCode.CommunityVerificationSuccess ? "verification code" : "code";
        if (!string.IsNullOrEmpty(link)) Log.Log($"Code submission succeeded, redirecting to: {link.WithMaskedCode}");
        Tell("Success", $"Your {what} was redeemed successfully.", () =>
        {
            promoCodeInputField.Text = "";
            OpenAction(Log, link);
        });
    }

    void Tell(string title, string message, Action? pressed = null) => Show(title, message, () =>
    {
        if (IsDestroyed) return;
        pressed?.Invoke();
        loadingScreen.Active = false;
    });

    /// <summary>Tells the player what became of a code.</summary>
    internal static void Show(string title, string message, Action read) =>
        new Alert(title, message, cancelable: true).SetPositiveButton("Okay", read, dismissOnClick: true).Show();

    /// <summary>Opens the address that came with a code, if there is one.</summary>
    internal static void OpenAction(ICustomLogger log, string? link)
    {
        if (string.IsNullOrEmpty(link)) return;
        log.Log("Code submitted successfully. Opening action link");
        Links.Open(link);
    }
}
