namespace Pelmora.CashOut;

/// <summary>The wallets that the app knows. A wallet app to be offered gets its place here, and in what the back end allows.</summary>
sealed class Wallets
{
    public Wallets()
    {
        Manual = new()
        {
            DisplayName = "Manual invoice", WalletID = "manual", Icon = Icons.Sprite("invoice"),
            DisplayTemplate = WalletRow.Of(isChoice: true, Explain), PendingTemplate = WalletRow.Of(isChoice: false, Explain), SummaryTemplate = WalletRow.Of(isChoice: false),
        };
        Web = new()
        {
            DisplayName = "Our website", WalletID = "web", Icon = Icons.Sprite("browser"),
            DisplayTemplate = WalletRow.Of(isChoice: true, ExplainWeb), PendingTemplate = WalletRow.Of(isChoice: false, ExplainWeb), SummaryTemplate = WalletRow.Of(isChoice: false),
        };
        All = new() { SupportedWallets = [Manual, Web] };
    }

    public ManualInvoiceWallet Manual { get; }

    public WebWallet Web { get; }

    public LightningWalletsConfig All { get; }

    void Explain() => Manual.ShowHelpAlert();

    void ExplainWeb() => Web.ShowWebHelpAlert();
}
