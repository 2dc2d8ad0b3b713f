namespace TovraSDK;

/// <summary>Where the player types a code that brings something.</summary>
public sealed class PromoRedemptionManager : SingleInstance<PromoRedemptionManager>
{
    /// <summary>What the player reads when nobody knows what became of a code.</summary>
    internal const string Failure = "An error occurred while trying to redeem code.";

    const string PROMO_REDEMPTION_FUNC = "tovrasdk-resolveBuid";

    // Each computer has its own accounts, so nobody knows here who has invited the player on another one.
    const string Unclear = "Your redemption code was not redeemed successfully.", OnlyHere = "\nA friend's invitation only works on the friend's own computer.";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<PromoRedemptionManager>();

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
                log.LogLong($"Promo code submission failed: {reply.ResponseCode}");
            }
        }
        catch (Exception e)
        {
            if (e.IsExit()) return;
            Tell("Error", Failure);
            log.LogError($"Error: {e.Message}");
        }
    }

    protected override void Enabled() => promoCodeInputField.Text = "";

    protected override void Step() => submitButton.Interactable = promoCodeInputField.Text != "";

    void TellSuccess(IServerResponse<PromoResult, PromoResponseCode> reply)
    {
        var link = reply.Result.Action;
        if (!string.IsNullOrEmpty(link)) log.Log($"Code submission succeeded, redirecting to: {link.WithMaskedCode}");
        Tell("Success", Thank(reply.Result, isVerification: reply.ResponseCode is PromoResponseCode.CommunityVerificationSuccess), () =>
        {
            promoCodeInputField.Text = "";
            OpenAction(log, link);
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
        new Alert(title, message, cancelable: true).SetPositiveButton("Okay", read).Show();

    /// <summary>Opens the address that came with a code, if there is one.</summary>
    internal static void OpenAction(ICustomLogger log, string? link)
    {
        if (string.IsNullOrEmpty(link)) return;
        log.Log("Code submitted successfully. Opening action link");
        Links.Open(link);
    }

    // What the back end says to a code, and what the player reads about it.

    /// <summary>What became of a code.</summary>
    public enum PromoResponseCode
    {
        SelfRefer, Unknown, ReferralNotFound, AlreadyActivated, AlreadyReferred, UnknownError, DeadlineExceeded,
        CommunityIDNotFound, TovraEmailAlreadyVerified, TovraEmailNotFound, BuidNotFound, Success, CommunityVerificationSuccess,
    }

    /// <summary>What comes with a code that was redeemed.</summary>
    /// <param name="Action">An address to open afterwards.</param>
    /// <param name="Code">The outcome as the back end names it.</param>
    /// <param name="Message">What the back end would say; players read the app's own words.</param>
    /// <param name="Points">How many points the code has brought.</param>
    public readonly record struct PromoResult(string? Action, string? Code, string? Message, int Points);

    /// <summary>Reads the answer.</summary>
    public sealed class PromoResponse : ServerResponse<PromoResult, PromoResponseCode>
    {
        public PromoResponse()
        {
            AddResponseMapping("BUID_NOT_FOUND", PromoResponseCode.BuidNotFound);
            AddResponseMapping("SELF_REFER", PromoResponseCode.SelfRefer);
            AddResponseMapping("REFERRAL_NOT_FOUND", PromoResponseCode.ReferralNotFound);
            AddResponseMapping("ALREADY_ACTIVATED", PromoResponseCode.AlreadyActivated);
            AddResponseMapping("ALREADY_REFERRED", PromoResponseCode.AlreadyReferred);
            AddResponseMapping("UNKNOWN_ERROR", PromoResponseCode.UnknownError);
            AddResponseMapping("DEADLINE_EXCEEDED", PromoResponseCode.DeadlineExceeded);
            AddResponseMapping("SUCCESS", PromoResponseCode.Success);
            AddResponseMapping("COMMUNITY_VERIFICATION_SUCCESS", PromoResponseCode.CommunityVerificationSuccess);
            AddResponseMapping("COMMUNITY_ID_NOT_FOUND", PromoResponseCode.CommunityIDNotFound);
            AddResponseMapping("TOVRA_EMAIL_ALREADY_VERIFIED", PromoResponseCode.TovraEmailAlreadyVerified);
            AddResponseMapping("TOVRA_EMAIL_NOT_FOUND", PromoResponseCode.TovraEmailNotFound);
        }

        public override bool Success => ResponseCode is PromoResponseCode.Success or PromoResponseCode.CommunityVerificationSuccess;

        protected override string ResultCodeKeyName => "code";

        protected override PromoResult ParseResultFrom(IReadOnlyDictionary<string, object?> data) =>
            new(data.Text("action"), data.Text("code"), data.Text("message"), data.Int("points"));
    }

    /// <summary>Redeems a code of any kind: one that the player has typed, or what a link carries.</summary>
    internal static Task<IServerResponse<PromoResult, PromoResponseCode>> ResolveAsync(string code) =>
        CloudFunctions.CallHttpsFunctionAsync<PromoResponse, PromoResult, PromoResponseCode>(
            PROMO_REDEMPTION_FUNC, new() { ["buid"] = code }, CloudFunctions.Paying);

    /// <summary>What the player reads about a code that was redeemed, and what it has brought.</summary>
    internal static string Thank(PromoResult result, bool isVerification = false) =>
        $"Your {(isVerification ? "verification code" : "code")} was redeemed successfully."
        + (result.Points > 0 ? $"\nIt brought you {Formatting.FormatTovraPoints(result.Points)} points!" : "");

    /// <summary>Why a link's code was refused.</summary>
    internal static string WhyLinkRefused(PromoResponseCode code) => code is PromoResponseCode.BuidNotFound ? "This referral code was not found." + OnlyHere : WhyRefused(code);

    /// <summary>Why a typed code was refused.</summary>
    static string WhyRefused(PromoResponseCode code) => code switch
    {
        PromoResponseCode.SelfRefer => "You cannot refer yourself.",
        PromoResponseCode.ReferralNotFound => "This referral code was not found.",
        PromoResponseCode.AlreadyActivated => "This code has already been redeemed.",
        PromoResponseCode.AlreadyReferred => "You have already been referred.",
        PromoResponseCode.UnknownError => "An unknown error occurred.",
        PromoResponseCode.DeadlineExceeded => "This code has expired.",
        PromoResponseCode.CommunityIDNotFound => "Your community ID was not found.",
        PromoResponseCode.BuidNotFound => Unclear + OnlyHere,
        _ => Unclear,
    };
}
