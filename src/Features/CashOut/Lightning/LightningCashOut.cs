using System.Diagnostics.CodeAnalysis;

namespace TovraSDK;

/// <summary>
/// Lets the player choose the wallet for a cash-out by Lightning and hands the invoice to it; shows a cash-out that no wallet has
/// claimed yet, which can be cancelled.
/// </summary>
public sealed class LightningCashOut : Component
{
    const string kCANCEL_CASHOUT_FUNCTION = "tovrasdk-cancelLightningCashOut";

    static readonly ITovraCustomLogger log = ULogPrefixer.Get<LightningCashOut>();

    WalletOffer? offer;
    (string? Amount, string Currency) payout;
    bool listenForWithdraw;

    static LightningCashOut() => App.OnReset(() => OnLightningCashout = delegate { });

    public delegate void LightningCashoutEvent();

    /// <summary>The player has confirmed the wallet.</summary>
    public static event LightningCashoutEvent OnLightningCashout = delegate { };

    /// <summary>What is offered with a wallet.</summary>
    /// <param name="Wallet">The wallet.</param>
    /// <param name="PromoOfferText">Says it in a few words; may be empty.</param>
    /// <param name="PromoOfferTextBgColor">The ground of that text.</param>
    /// <param name="BannerUrls">Pictures in the wallet's row.</param>
    /// <param name="DetailUrls">Pictures that tell more before the cash-out.</param>
    /// <param name="CashoutUrls">Pictures that tell more after the cash-out.</param>
    public sealed record PromotedWallet(
        LightningWallet Wallet, string PromoOfferText, IOptional<Color> PromoOfferTextBgColor,
        IReadOnlyList<string> BannerUrls, IReadOnlyList<string> DetailUrls, IReadOnlyList<string> CashoutUrls);

    /// <summary>Leads to the page at "Lightning".</summary>
    public required Animator cashOutAnimator { get; init; }

    /// <summary>The wallets that can be on offer, in this order.</summary>
    public required LightningWalletsConfig lightningConfig { get; init; }

    /// <summary>The wallets that this app knows, be it from a cash-out that was begun elsewhere. No other is offered.</summary>
    public required LightningWalletsConfig walletConfig { get; init; }

    public required WalletList Wallets { get; init; }

    /// <summary>Shows the chosen wallet.</summary>
    public required LightningCashOutSummary cashOutSummary { get; init; }

    /// <summary>Holds the wallet for which a cash-out waits.</summary>
    public required SceneObject pendingWalletContainer { get; init; }

    /// <summary>Hands the invoice of the pending cash-out to its wallet again.</summary>
    public required Button pendingButton { get; init; }

    public required Template<LightningPromotedWalletOfferPopupDisplay> promotedWalletOfferPopupTemplate { get; init; }

    public CashOut cashOutScript { get; set; } = null!;

    public CashOutUI cashOutUI { get; set; } = null!;

    /// <summary>The wallet that the player has chosen.</summary>
    public LightningWallet? SelectedLightningWallet { get; set; }

    /// <summary>Opens the page with the wallets that the back end allows.</summary>
    /// <param name="supportedWalletsWhiteList">What the back end says of each.</param>
    /// <param name="userRewardConfig">Knows what the balance is worth in bitcoins.</param>
    /// <param name="currency">What is paid in place of bitcoins.</param>
    public void Setup(IReadOnlyDictionary<string, object?>? supportedWalletsWhiteList, UserRewardConfig? userRewardConfig, CashOut.CashoutCurrency currency = default)
    {
        var allowed = supportedWalletsWhiteList ?? throw new InvalidDataException("It isn't known which wallets are allowed.");
        log.Log($"Setting up lightning cash out with {allowed.Count} wallets");
        offer = new(lightningConfig, walletConfig, allowed);
        payout = string.IsNullOrEmpty(currency.amount) ? (userRewardConfig?.TovraPointsBTCValue, "Bitcoin") : (currency.amount, currency.name);
        cashOutSummary.Hide();
        cashOutAnimator.Set("Lightning", true);
        RebuildUI();
    }

    /// <summary>Closes the page and forgets the choice.</summary>
    public void Teardown()
    {
        (offer, SelectedLightningWallet) = (null, null);
        cashOutAnimator.Set("Lightning", false);
    }

    /// <summary>Builds the list anew, because a wallet may have been installed.</summary>
    public void RebuildUI() => Wallets.RebuildUI(offer!, OnWalletSelected, CreatePromoOfferDetailAction);

    /// <summary>Shows what the player has chosen, to be confirmed.</summary>
    public void OnWalletSelected(LightningWallet wallet)
    {
        log.Log($"Selected {wallet.DisplayName} as an option.");
        SelectedLightningWallet = wallet;
        cashOutSummary.Setup(wallet, payout.Amount, () => OnLightningCashout(), DetailsOf(wallet), payout.Currency);
        cashOutSummary.Show();
    }

    /// <summary>Whether a wallet is promoted, and with what. The page has to be open.</summary>
    public bool IsPromotedWallet(LightningWallet? wallet, [NotNullWhen(true)] out PromotedWallet? promotedWalletDetails, out bool recommended)
    {
        (promotedWalletDetails, recommended) = (null, false);
        if (wallet is { IsPseudoWallet: true }) return false; // It is there also when the back end allows no others.
        if (offer is { SupportedWallets.Count: > 0 }) return wallet is not null && offer.IsPromoted(wallet.WalletID, out promotedWalletDetails, out recommended);
        log.LogError("IsPromotedWallet called with no supported wallets. This method can only be called if Setup was used to initialize the LightningCashOut. Use the other IsPromotedWallet method");
        return false;
    }

    /// <summary>Whether a wallet is promoted, and with what, by what the back end allows.</summary>
    public bool IsPromotedWalletNoAssumeSetup(
        string walletId, IReadOnlyDictionary<string, object?> supportedWallets, [NotNullWhen(true)] out PromotedWallet? promotedWalletDetails, out bool recommended) =>
        new WalletOffer(lightningConfig, walletConfig, supportedWallets).IsPromoted(walletId, out promotedWalletDetails, out recommended);

    /// <summary>Hands an invoice to a wallet; without one, to the chosen one.</summary>
    public void HandleLNURL(string lnurl, LightningWallet? wallet)
    {
        wallet ??= SelectedLightningWallet;
        log.Log($"{wallet?.DisplayName} ({wallet?.BundleId}) handles the invoice");
        if (wallet is null) log.LogError("Can't handle LNURL because wallet is null!");
        else listenForWithdraw = wallet.HandleUrl(lnurl);
    }

    /// <summary>Shows the cash-out that waits for its wallet; the page has to be open.</summary>
    public void BuildPendingUI()
    {
        pendingWalletContainer.DestroyDynamicChildren();
        pendingButton.Clicked.Clear();
        var last = UserDataManager.Instance.LastUserCashoutConfig!.LastCashOut!;
        log.Log($"pending: wallet {last.WalletId}, {last.AmountBTC} BTC");
        if (walletConfig.SupportedWallets.LastOrDefault(it => it.WalletID == last.WalletId) is not { } wallet)
        {
            log.LogError("No wallet found with id " + last.WalletId);
            return;
        }
        LightningWalletOptionDisplay.BuildWalletOptionDisplay(wallet.PendingTemplate, pendingWalletContainer,
            new("Pending", wallet, Launch, "CONFIRM", last.CryptoName, last.CryptoAmount, DetailsOf(wallet)));
        pendingButton.Clicked.Add(() =>
        {
            Launch();
            var promoted = IsPromotedWallet(wallet, out _, out var recommended);
            AnalyticsEvents.SendLnWalletLaunched(wallet, promoted, recommended, cashoutIsPending: true);
        });

        void Launch() => HandleLNURL(last.CashOutLnUrl!, wallet);
    }

    /// <summary>Asks whether the player wants the points back.</summary>
    public void Cancel() =>
        new Alert("Are you sure?", "Your points will be immediately refunded, and you can initiate a new cash out at any time.", cancelable: true)
            .SetPositiveButton("Yes", CancelCashOut).SetNegativeButton("No").Show();

    /// <summary>Takes the cash-out back.</summary>
    public async void CancelCashOut()
    {
        log.Log("cancelling the cash-out");
        cashOutScript.ToggleLoading(true);
        try
        {
            var reply = (await CloudFunctions.CallHttpsFunctionAsync(kCANCEL_CASHOUT_FUNCTION, options: CloudFunctions.Paying)).Values;
            if (reply.TextIfAny("status") != "SUCCESS") throw new InvalidOperationException("Backend returned failure status.");
            await UserDataManager.Instance.UpdateUserRewardConfig(forceUpdate: true);
            Tell("Cancellation Confirmed",
                $"Your cash out request has been successfully cancelled, and your {reply.TextIfAny("refundedPoints")} points have been refunded.");
        }
        catch (Exception e)
        {
            log.Log(e, nameof(CancelCashOut));
            Tell("Oops!", "Something went wrong while trying to cancel your cash out. Please try again later.");
        }
    }

    protected override void Disabled() => Teardown();

    /// <summary>The player may have claimed the cash-out meanwhile, or installed a wallet.</summary>
    protected override void AppFocused(bool focused)
    {
        if (!focused) return;
        if (listenForWithdraw)
        {
            listenForWithdraw = false;
            cashOutScript.RefreshUI();
        }
        else if (offer is not null) RebuildUI();
    }

    /// <summary>What shows the details of a wallet's offer, if it has one.</summary>
    Action? DetailsOf(LightningWallet wallet) => IsPromotedWallet(wallet, out var promoted, out _) ? CreatePromoOfferDetailAction(promoted, null) : null;

    Action? CreatePromoOfferDetailAction(PromotedWallet promoted, Action? offerClicked) => promoted.DetailUrls.Count == 0 ? null
        : () => promotedWalletOfferPopupTemplate.Spawn().Setup(promoted, LightningPromotedWalletOfferPopupDisplay.PopupContext.PreCashOut, offerClicked);

    void Tell(string title, string message)
    {
        if (IsDestroyed) return;
        new Alert(title, message, cancelable: true).SetPositiveButton("Okay!", () =>
        {
            cashOutScript.ToggleLoading(false);
            cashOutUI.ToDashboardScene();
        }).Show();
    }
}
