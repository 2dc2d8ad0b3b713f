namespace Pelmora.CashOut;

/// <summary>Let the player choose the wallet for a cash-out by invoice, and take the invoice again, or the points back, while it waits.</summary>
sealed class LightningPages
{
    const float Row = 150, Gap = 26;

    readonly Wallets wallets = new();
    readonly SceneObject list, pending;
    readonly Label promotion = new(Looks.Strong) { Text = "On offer" };
    readonly SceneObject installed = Heading("On this device"), recommended = Heading("We recommend"), supported = Heading("More wallets"), byHand = Heading("For any wallet"),
        recommendation = Sheet.Text(new(Looks.Body) { Text = "Copy a play invoice.\nIt is worth play values only." });
    readonly LightningCashOutSummary summary;
    readonly SceneObject copy;

    public LightningPages(Func<LightningCashOut> flow)
    {
        list = new("Wallets")
        {
            Area = Popup.Line(Row),
            Components = [new Column { Spacing = Gap }, new FitToContent()],
            Children = [new("Promotion") { Area = Popup.Line(50), Components = [promotion] }, installed, recommended, recommendation, supported, byHand],
        };
        var chosen = new SceneObject("Wallet") { Area = Area.Top(-Row / 2, Popup.Inner, Row), Components = [new Column()] };
        summary = new() { container = chosen };
        var cashOut = Looks.GoButton.Button("Cash out", Area.Top(-Row - Gap - 66, Popup.Inner, 132), summary.OnButtonClicked);
        cashOut.Add(new KeyboardFirst());
        Choice = Sheet.Build("Lightning", Sheet.Head, Icons.Icon("lightning", Popup.Line(120)), Looks.Title.Label("Lightning", Popup.Line(92)), list,
            new("Room")
            {
                Area = Popup.Line(0),
                Components = [new Unfold { Height = Row + Gap + 132, Spacing = Gap }],
                Children =
                [
                    new("Chosen")
                    {
                        Active = false,
                        Area = Area.Fill(),
                        Components = [summary],
                        Children = [chosen, cashOut],
                    },
                ],
            });

        copy = Sheet.Next("Copy the invoice");
        pending = new("Wallet") { Area = Popup.Line(Row), Components = [new Column()] };
        Pending = Sheet.Build("Pending", Sheet.HighHead, Icons.Icon("clock", Popup.Line(150)), Sheet.Title(new(Looks.Title) { Text = "Waiting for your wallet" }),
            Sheet.Text(new(Looks.Body) { Text = "You can copy your play invoice once more. Until your play values have arrived, you can also cancel, and have your points back." }),
            pending, Popup.Room(4), copy, Looks.QuietButton.Button("Cancel this cash-out", Popup.Line(120), () => flow().Cancel()), Sheet.Note());
    }

    public SceneObject Choice { get; }

    public SceneObject Pending { get; }

    /// <summary>What moves both pages.</summary>
    /// <param name="pages">Leads from page to page.</param>
    public LightningCashOut Flow(Animator pages) => new()
    {
        cashOutAnimator = pages, lightningConfig = wallets.All, walletConfig = wallets.All, cashOutSummary = summary,
        Wallets = new()
        {
            manualInvoiceWallet = wallets.Manual, walletListContainer = list, promotionTitleLabel = promotion, installedWalletHeader = installed,
            recommendedWalletHeader = recommended, recommendedWalletBodyText = recommendation, supportedWalletHeader = supported, advancedWalletHeader = byHand,
        },
        pendingWalletContainer = pending, pendingButton = copy.Get<Button>()!, promotedWalletOfferPopupTemplate = OfferWindow.Template,
    };

    static SceneObject Heading(string text) => Looks.Strong.Label(text, Popup.Line(50));
}
