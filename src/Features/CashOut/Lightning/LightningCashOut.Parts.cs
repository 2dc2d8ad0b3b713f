namespace TovraSDK;

// What the scene gives to the page.
public sealed partial class LightningCashOut
{
    /// <summary>Leads to the page at "Lightning".</summary>
    public required Animator cashOutAnimator { get; init; }

    /// <summary>The wallets that can be on offer, in this order.</summary>
    public required LightningWalletsConfig lightningConfig { get; init; }

    /// <summary>The wallets that this app knows, be it from a cash-out that was begun elsewhere. No other is offered.</summary>
    public required LightningWalletsConfig walletConfig { get; init; }

    /// <summary>Takes the invoice by hand; always offered.</summary>
    public required LightningWallet manualInvoiceWallet { get; init; }

    /// <summary>Holds the wallets and the headings between them.</summary>
    public required SceneObject walletListContainer { get; init; }

    public required Label promotionTitleLabel { get; init; }
    public required SceneObject installedWalletHeader { get; init; }
    public required SceneObject recommendedWalletHeader { get; init; }

    /// <summary>Says what to do as long as no wallet is installed.</summary>
    public required SceneObject recommendedWalletBodyText { get; init; }

    public required SceneObject supportedWalletHeader { get; init; }
    public required SceneObject advancedWalletHeader { get; init; }

    /// <summary>Shows the chosen wallet.</summary>
    public required LightningCashOutSummary cashOutSummary { get; init; }

    /// <summary>Holds the wallet for which a cash-out waits.</summary>
    public required SceneObject pendingWalletContainer { get; init; }

    /// <summary>Hands the invoice of the pending cash-out to its wallet again.</summary>
    public required Button pendingButton { get; init; }

    public required Template<LightningPromotedWalletOfferPopupDisplay> promotedWalletOfferPopupTemplate { get; init; }

    public CashOut cashOutScript { get; set; } = null!;

    public CashOutUI cashOutUI { get; set; } = null!;
}
