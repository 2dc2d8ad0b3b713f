/*
 * Fills the wallet list section by section from the promoted, supported and recommended wallets.
 * RebuildUI clears the old rows and runs the builders in the order in which their sections appear.
 * A builder first has Begin move its heading to the end, then has Add put the rows below it. What
 * the installed and recommended builders find is handed on and decides what the later sections
 * show.
 */
namespace TovraSDK;

// The list, in which the wallets that suit the player best come first.
public sealed partial class LightningCashOut
{
    /// <summary>Builds the list anew, because a wallet may have been installed.</summary>
    public void RebuildUI()
    {
        walletListContainer.DestroyDynamicChildren();
        BuildPromotedWalletUI();
        BuildInstalledWalletUI(out var installed);
        BuildRecommendedWalletUI(installed.Count > 0, out var recommended);
        BuildSupportedWalletUI(recommended);
        BuildPseudoWalletUI();
    }

    /// <summary>Makes a row for a wallet.</summary>
    internal static void BuildWalletOptionDisplay(Template<LightningWalletOptionDisplay> template, SceneObject container, LightningWalletOptionDisplay.Config config)
    {
        log.Log("Building wallet option display for: " + config.Wallet.DisplayName);
        template.Spawn(container, set: row =>
        {
            // The tag lets DestroyDynamicChildren remove the row at the next rebuild while the
            // untagged headings stay.
            row.Object.Tag = Tags.Dynamic;
            row.Setup(config);
        });
    }

    void BuildPromotedWalletUI()
    {
        Begin(promotionTitleLabel.Object, promotedWallets.Count > 0);
        foreach (var it in promotedWallets)
        {
            var isInstalled = it.Wallet.IsInstalled();
            // The same action serves the row and the popup with the offer's details, so both lead
            // to the summary or both to the store.
            var choose = isInstalled ? Choose(it.Wallet) : GoToStore(it.Wallet);
            Add(new("Promoted", it.Wallet, choose, isInstalled ? "" : "GET", BannerUrls: it.BannerUrls, Shine: true,
                PromoText: it.PromoOfferText, PromoTextBgColor: it.PromoOfferTextBgColor, PromoCallback: CreatePromoOfferDetailAction(it, choose)));
        }
    }

    void BuildInstalledWalletUI(out List<LightningWallet> installedWallets)
    {
        installedWallets = [.. supportedWallets.Where(it => !IsPromoted(it) && it.IsInstalled())];
        Begin(installedWalletHeader, installedWallets.Count > 0);
        foreach (var wallet in installedWallets) Add(new("Installed", wallet, Choose(wallet)));
    }

    void BuildRecommendedWalletUI(bool haveInstalledWallets, out List<LightningWallet> shownWallets)
    {
        // With a wallet installed this stays empty, so a recommended wallet that isn't installed
        // moves to the supported section instead of vanishing. A promoted wallet doesn't count as
        // installed here, because the installed section leaves it out.
        shownWallets = haveInstalledWallets ? [] : [.. recommendedWallets.Where(it => !IsPromoted(it))];
        Begin(recommendedWalletHeader, shownWallets.Count > 0);
        Begin(recommendedWalletBodyText, !haveInstalledWallets);
        foreach (var wallet in shownWallets) Add(new("Recommended", wallet, GoToStore(wallet), "DOWNLOAD"));
    }

    void BuildSupportedWalletUI(List<LightningWallet> shownWallets)
    {
        // Leaves out what an earlier section has shown, so that no wallet gets a second row.
        List<LightningWallet> others = [.. supportedWallets.Where(it => !IsPromoted(it) && !shownWallets.Contains(it) && !it.IsInstalled())];
        Begin(supportedWalletHeader, others.Count > 0);
        foreach (var wallet in others) Add(new("Supported", wallet, GoToStore(wallet), "DOWNLOAD"));
    }

    void BuildPseudoWalletUI()
    {
        // Passing its own state keeps the heading shown or hidden as it was; the call only moves
        // it to the end.
        Begin(advancedWalletHeader, advancedWalletHeader.Active);
        Add(new("Pseudo", manualInvoiceWallet, Choose(manualInvoiceWallet), "GENERATE"));
    }

    // The headings outlast the rows, which are made at the end of the list.
    static void Begin(SceneObject heading, bool isShown) => (heading.Place, heading.Active) = (int.MaxValue, isShown);

    void Add(LightningWalletOptionDisplay.Config config) => BuildWalletOptionDisplay(config.Wallet.DisplayTemplate, walletListContainer, config);

    bool IsPromoted(LightningWallet wallet) => promotedWallets.Any(it => it.Wallet == wallet);

    Action Choose(LightningWallet wallet) => () => OnWalletSelected(wallet);

    Action GoToStore(LightningWallet wallet) => () =>
    {
        // Looked up on the click, not when the row is built, so it reflects the offer at that
        // moment.
        var promoted = IsPromotedWallet(wallet, out _, out var recommended);
        AnalyticsEvents.SendLnWalletStoreClick(wallet, promoted, recommended);
        Pelmora.Engine.Links.Open(wallet.StoreUrl);
    };
}
