/*
 * Builds the lightning cash-out page with bare objects and makes it readable as text. The
 * constructor creates the row template, the catalogue, the headings and the animator, links them
 * to the page and steps the app once. Tests then call Page, press buttons through Row and compare
 * Seen, which lists the visible objects in order, such as "Supported: C[DOWNLOAD]" for a heading
 * and a row with its button. Install decides which wallet apps the device has, by writing the file
 * of programs anew.
 */
using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Features.Tests;

/// <summary>The page on which the player chooses a wallet, without looks. The catalogue has the wallets A, B, C and D, and those without an app.</summary>
sealed class WalletPage : IDisposable
{
    /// <summary>
    /// One flag named "Lightning" moves between the two states: set it opens the page, cleared it
    /// closes it. The change needs a step of the app to show.
    /// </summary>
    readonly Animator pages = new() { States = [new State("Closed").To("Open", "Lightning"), new State("Open").To("Closed", "Lightning", false)] };
    readonly SceneObject list = new("List");

    public WalletPage()
    {
        BareWindows.Register();
        // Builds new objects for each row, so rows share no label. The button is a child object
        // and can be hidden while its row stays visible.
        Template<LightningWalletOptionDisplay> row = new(() =>
        {
            Label text = new();
            SceneObject button = new("Button") { Components = [text] };
            return new("Row") { Components = [new LightningWalletOptionDisplay { primaryButton = button, primaryButtonText = text }], Children = [button] };
        });
        // The bundle name is "app." plus the wallet's name, and Install writes the same form. The
        // first scheme is unusable on purpose, so that opening an invoice has to go on to "pay:".
        LightningWallet Wallet(string name) => new()
        {
            DisplayName = name, WalletID = name, BundleId = "app." + name, UrlSchemes = ["no scheme", "pay:"], DisplayTemplate = row, PendingTemplate = row, SummaryTemplate = row,
        };
        // Has neither a bundle nor schemes, as it stands for no app on the device.
        Manual = new() { DisplayName = "Manual", WalletID = "manual", DisplayTemplate = row, PendingTemplate = row, SummaryTemplate = row };
        Catalogue = new() { SupportedWallets = [Wallet("A"), Wallet("B"), Wallet("C"), Wallet("D"), Manual] };
        // Adds the heading to the list at once, so the order of these calls is the order on the
        // page. The promotion heading is added before Page is built and therefore comes first.
        SceneObject Heading(string name) => list.Add(new(name));
        var promotion = new Label();
        list.Add(new("Promotion:") { Components = [promotion] });
        SceneObject chosen = new("Chosen"), popup = new("Popup");
        Summary = new() { container = chosen };
        Page = new()
        {
            cashOutAnimator = pages, lightningConfig = Catalogue, walletConfig = Catalogue, cashOutSummary = Summary,
            Wallets = new()
            {
                manualInvoiceWallet = Manual, walletListContainer = list, promotionTitleLabel = promotion,
                installedWalletHeader = Heading("Installed:"), recommendedWalletHeader = Heading("Recommended:"), recommendedWalletBodyText = Heading("(text)"),
                supportedWalletHeader = Heading("Supported:"), advancedWalletHeader = Heading("Advanced:"),
            },
            pendingWalletContainer = new(), pendingButton = new(),
            promotedWalletOfferPopupTemplate = new(() => popup),
        };
        // Comes last, when page, summary and list are linked, since the step below already runs
        // them.
        Scenes.Kept.Add(new("Screen") { Components = [new Canvas(), pages, Page], Children = [list, new("Summary") { Components = [Summary], Children = [chosen] }] });
        App.Step();
    }

    /// <summary>
    /// Initialised before the body of the constructor runs, so the app exists when windows are
    /// registered and objects added.
    /// </summary>
    public Headless App { get; } = new();

    public LightningCashOut Page { get; }

    public LightningCashOutSummary Summary { get; }

    public LightningWalletsConfig Catalogue { get; }

    public ManualInvoiceWallet Manual { get; }

    public bool IsOpen => pages.StateName() == "Open";

    /// <summary>What the player sees: headings, and for each row what it is for, the wallet and the button.</summary>
    public string Seen => string.Join(' ', list.Children.Where(thing => thing.Active && !thing.IsDestroyed).Select(thing => thing.Get<LightningWalletOptionDisplay>() is { } row
        ? $"{thing.Name.Split(" - ")[1]}{(row.primaryButton!.Active ? $"[{row.primaryButtonText!.Text}]" : "")}" : thing.Name));

    /// <summary>
    /// Leaves "order" out when none is given, which is not the same as an entry whose order is
    /// null.
    /// </summary>
    public static Reply Entry(bool recommended, object? order = null, bool promoted = false)
    {
        Reply entry = new() { ["recommended"] = recommended, ["promoted"] = promoted };
        if (order is not null) entry["order"] = order;
        return entry;
    }

    /// <summary>Puts the apps of some wallets on the device, and takes all others away.</summary>
    public static void Install(params string[] wallets) => Storage.Write(Device.ProgramsFile,
        System.Text.Json.JsonSerializer.SerializeToUtf8Bytes(wallets.ToDictionary(wallet => "app." + wallet, object? (_) => Environment.ProcessPath), WireJson.Default.DictionaryStringObject));

    /// <summary>
    /// Throws for a name the catalogue does not have exactly once.
    /// </summary>
    public LightningWallet this[string name] => Catalogue.SupportedWallets.Single(wallet => wallet.WalletID == name);

    /// <summary>
    /// Looks for the name between two spaces, so that "A" does not match inside a longer word. It
    /// takes the last match, because rows of an earlier layout can still be in the list, and throws
    /// if there is none.
    /// </summary>
    public LightningWalletOptionDisplay Row(string wallet) => list.Children.Select(thing => thing.Get<LightningWalletOptionDisplay>()).Last(row => row?.Object.Name.Contains($" {wallet} ") == true)!;

    public void Dispose() => App.Dispose();
}
