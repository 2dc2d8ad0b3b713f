namespace TovraSDK;

/// <summary>Lists the wallets under headings; those that suit the player best come first.</summary>
public sealed record WalletList
{
    WalletOffer offer = null!;
    Action<LightningWallet> choose = delegate { };

    /// <summary>Holds the wallets and the headings between them.</summary>
    public required SceneObject walletListContainer { get; init; }

    public required Label promotionTitleLabel { get; init; }
    public required SceneObject installedWalletHeader { get; init; }
    public required SceneObject recommendedWalletHeader { get; init; }

    /// <summary>Says what to do as long as no wallet is installed.</summary>
    public required SceneObject recommendedWalletBodyText { get; init; }

    public required SceneObject supportedWalletHeader { get; init; }
    public required SceneObject advancedWalletHeader { get; init; }

    /// <summary>Takes the invoice by hand; always offered.</summary>
    public required LightningWallet manualInvoiceWallet { get; init; }

    /// <summary>Builds the list anew.</summary>
    /// <param name="offer">What is on offer.</param>
    /// <param name="choose">Takes a wallet.</param>
    /// <param name="detailsOf">What tells more of a promoted wallet, and then does what a press on the wallet does.</param>
    internal void RebuildUI(WalletOffer offer, Action<LightningWallet> choose, Func<LightningCashOut.PromotedWallet, Action, Action?> detailsOf)
    {
        (this.offer, this.choose) = (offer, choose);
        walletListContainer.DestroyDynamicChildren();
        BuildPromotedWalletUI(detailsOf);
        BuildInstalledWalletUI(out var installed);
        BuildRecommendedWalletUI(installed.Count > 0, out var recommended);
        BuildSupportedWalletUI(installed, recommended);
        BuildPseudoWalletUI();
    }

    void BuildPromotedWalletUI(Func<LightningCashOut.PromotedWallet, Action, Action?> detailsOf)
    {
        Begin(promotionTitleLabel.Object, offer.PromotedWallets.Count > 0);
        foreach (var it in offer.PromotedWallets)
        {
            var isInstalled = it.Wallet.IsInstalled();
            var press = isInstalled ? Choose(it.Wallet) : GoToStore(it.Wallet);
            Add(new("Promoted", it.Wallet, press, isInstalled ? "" : "GET", BannerUrls: it.BannerUrls, Shine: true,
                PromoText: it.PromoOfferText, PromoTextBgColor: it.PromoOfferTextBgColor, PromoCallback: detailsOf(it, press)));
        }
    }

    void BuildInstalledWalletUI(out List<LightningWallet> installedWallets)
    {
        installedWallets = [.. offer.SupportedWallets.Where(it => !IsPromoted(it) && it.IsInstalled())];
        Begin(installedWalletHeader, installedWallets.Count > 0);
        foreach (var wallet in installedWallets) Add(new("Installed", wallet, Choose(wallet)));
    }

    void BuildRecommendedWalletUI(bool haveInstalledWallets, out List<LightningWallet> recommendedWallets)
    {
        recommendedWallets = haveInstalledWallets ? [] : [.. offer.RecommendedWallets.Where(it => !IsPromoted(it))];
        Begin(recommendedWalletHeader, recommendedWallets.Count > 0);
        Begin(recommendedWalletBodyText, !haveInstalledWallets);
        foreach (var wallet in recommendedWallets) Add(new("Recommended", wallet, GoToStore(wallet), "DOWNLOAD"));
    }

    void BuildSupportedWalletUI(List<LightningWallet> installedWallets, List<LightningWallet> recommendedWallets)
    {
        List<LightningWallet> others = [.. offer.SupportedWallets.Except(installedWallets).Except(recommendedWallets).Where(it => !IsPromoted(it))];
        Begin(supportedWalletHeader, others.Count > 0);
        foreach (var wallet in others) Add(new("Supported", wallet, GoToStore(wallet), "DOWNLOAD"));
    }

    void BuildPseudoWalletUI()
    {
        Begin(advancedWalletHeader, advancedWalletHeader.Active);
        Add(new("Pseudo", manualInvoiceWallet, Choose(manualInvoiceWallet), "GENERATE"));
    }

    bool IsPromoted(LightningWallet wallet) => offer.IsPromoted(wallet.WalletID, out _, out _);

    Action Choose(LightningWallet wallet) => () => choose(wallet);

    Action GoToStore(LightningWallet wallet) => () =>
    {
        var promoted = offer.IsPromoted(wallet.WalletID, out _, out var recommended);
        AnalyticsEvents.SendLnWalletStoreClick(wallet, promoted, recommended);
        Pelmora.Engine.Links.Open(wallet.StoreUrl);
    };

    // The headings outlast the rows, which are made at the end of the list.
    static void Begin(SceneObject heading, bool isShown) => (heading.Place, heading.Active) = (int.MaxValue, isShown);

    void Add(LightningWalletOptionDisplay.Config config) => LightningWalletOptionDisplay.BuildWalletOptionDisplay(config.Wallet.DisplayTemplate, walletListContainer, config);
}
