namespace TovraSDK;

/// <summary>
/// Lets the player choose the wallet for a cash-out by Lightning and hands the invoice to it; shows a cash-out that no wallet has
/// claimed yet, which can be cancelled.
/// </summary>
public sealed partial class LightningCashOut : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<LightningCashOut>();

    IReadOnlyList<LightningWallet> supportedWallets = [], recommendedWallets = [];
    IReadOnlyList<PromotedWallet> promotedWallets = [];
    UserRewardConfig? userRewardConfig;
    bool listenForInstalledWallets, listenForWithdraw;

    static LightningCashOut() => App.OnReset(() => OnLightningCashout = delegate { });

    public delegate void LightningCashoutEvent();

    /// <summary>The player has confirmed the wallet.</summary>
    public static event LightningCashoutEvent OnLightningCashout = delegate { };

    /// <summary>The wallet that the player has chosen.</summary>
    public LightningWallet? SelectedLightningWallet { get; set; }

    /// <summary>Opens the page with the wallets that the back end allows.</summary>
    public void Setup(IReadOnlyDictionary<string, object?>? supportedWalletsWhiteList, UserRewardConfig? userRewardConfig)
    {
        var allowed = supportedWalletsWhiteList ?? throw new InvalidDataException("It isn't known which wallets are allowed.");
        log.Log($"Setting up lightning cash out with {allowed.Count} wallets");
        (supportedWallets, recommendedWallets, promotedWallets) = ([.. GetSupportedWallets(allowed)], GetRecommendedWallets(allowed), GetPromotedWallets(allowed));
        (this.userRewardConfig, listenForInstalledWallets) = (userRewardConfig, true);
        cashOutSummary.Hide();
        cashOutAnimator.Set("Lightning", true);
        RebuildUI();
    }

    /// <summary>Closes the page and forgets the choice.</summary>
    public void Teardown()
    {
        (listenForInstalledWallets, supportedWallets, userRewardConfig, SelectedLightningWallet) = (false, [], null, null);
        cashOutAnimator.Set("Lightning", false);
    }

    /// <summary>Shows what the player has chosen, to be confirmed.</summary>
    public void OnWalletSelected(LightningWallet wallet)
    {
        log.Log($"Selected {wallet.DisplayName} as an option.");
        SelectedLightningWallet = wallet;
        cashOutSummary.Setup(wallet, userRewardConfig?.TovraPointsBTCValue, () => OnLightningCashout(), DetailsOf(wallet));
        cashOutSummary.Show();
    }

    /// <summary>Hands an invoice to a wallet; without one, to the chosen one.</summary>
    public void HandleLNURL(string lnurl, LightningWallet? wallet)
    {
        wallet ??= SelectedLightningWallet;
        log.Log($"{wallet?.DisplayName} ({wallet?.BundleId}) handles the invoice");
        if (wallet is null) log.LogError("Can't handle LNURL because wallet is null!");
        else listenForWithdraw = wallet.HandleUrl(lnurl);
    }

    /// <inheritdoc/>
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
        else if (listenForInstalledWallets) RebuildUI();
    }

    /// <summary>What shows the details of a wallet's offer, if it has one.</summary>
    Action? DetailsOf(LightningWallet wallet) => IsPromotedWallet(wallet, out var promoted, out _) ? CreatePromoOfferDetailAction(promoted, null) : null;

    Action? CreatePromoOfferDetailAction(PromotedWallet promoted, Action? offerClicked) => promoted.DetailUrls.Count == 0 ? null
        : () => promotedWalletOfferPopupTemplate.Spawn().Setup(promoted, LightningPromotedWalletOfferPopupDisplay.PopupContext.PreCashOut, offerClicked);
}
