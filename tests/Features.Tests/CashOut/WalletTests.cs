/*
 * Uses WalletPage to check how wallets are grouped and ordered, how offers are read and where an
 * invoice goes. The dictionary of allowed wallets stands for what the back end says; Setup
 * validates it, fills the list and opens the page, and Teardown closes it and drops the choice.
 * Tests change the installed apps and the focus of the window to imitate a visit to the store.
 * They also search the log, where an invoice must not appear.
 */
using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Features.Tests;

public sealed class WalletTests : IDisposable
{
    readonly WalletPage it = new();

    /// <summary>
    /// The orders are a whole number, a fraction and a text, which are all accepted. Wallet D is
    /// missing here and so stays off the page, and "unknown" has no wallet in the catalogue and is
    /// passed over, even with null.
    /// </summary>
    readonly Reply allowed = new()
    {
        ["A"] = WalletPage.Entry(recommended: true, order: 2L), ["B"] = WalletPage.Entry(recommended: false, order: 1.2, promoted: true),
        ["C"] = WalletPage.Entry(recommended: false, order: "1"), ["manual"] = WalletPage.Entry(recommended: true), ["unknown"] = null,
    };

    public void Dispose() => it.Dispose();

    [Fact]
    public void WalletsThatSuitThePlayerComeFirst()
    {
        // An empty dictionary is valid, unlike null: the manual wallet is offered without being
        // named in it.
        it.Page.Setup(new Reply(), null);
        Assert.Equal("(text) Advanced: Manual[GENERATE]", it.Seen);
        it.Row("Manual").OnPrimaryButtonClicked();
        Assert.Same(it.Manual, it.Page.SelectedLightningWallet);
        Assert.Empty(it.App.Said(LogLevel.Error));

        it.Page.Setup(allowed, null);
        it.App.Step();
        Assert.True(it.IsOpen);
        Assert.Equal("Promotion: B[GET] Recommended: (text) A[DOWNLOAD] Supported: C[DOWNLOAD] Advanced: Manual[GENERATE]", it.Seen);

        // Pressing DOWNLOAD opens an address at this host, so it must be set before the click.
        HostedApp.Connect(new("http://store.test"), "");
        // The player gets a wallet from the store and returns.
        it.Row("C").OnPrimaryButtonClicked();
        Assert.EndsWith("?id=app.C", it.App.OpenedAddresses[^1]);
        // Has to happen before the focus returns, as the page looks for installed apps again at
        // that moment.
        WalletPage.Install("C", "B");
        it.App.FocusWindow(false);
        it.App.FocusWindow(true);
        // An installed wallet changes the groups: C moves up and loses its button, B stays
        // promoted without one, and A drops from the recommended to the supported wallets.
        Assert.Equal("Promotion: B Installed: C Supported: A[DOWNLOAD] Advanced: Manual[GENERATE]", it.Seen);
        Assert.True(it["C"].IsRecentlyInstalled());
        // The same press that led to the store before now selects the wallet, because its app is
        // there.
        it.Row("C").OnPrimaryButtonClicked();
        Assert.Same(it["C"], it.Page.SelectedLightningWallet);

        it.Page.Teardown();
        it.App.Step();
        Assert.False(it.IsOpen);
        Assert.Null(it.Page.SelectedLightningWallet);
    }

    [Fact]
    public void WhatIsSaidOfTheWalletsMustBeReadable()
    {
        // No dictionary, an entry that is a text, one without "recommended" and one whose
        // "promoted" is a text: each makes Setup throw and leaves the page closed.
        foreach (var wrong in new Reply?[] { null, new() { ["A"] = "yes" }, new() { ["A"] = new Reply() }, new() { ["A"] = new Reply { ["recommended"] = true, ["promoted"] = "true" } } })
            Assert.Throws<InvalidDataException>(() => it.Page.Setup(wrong, null));
        it.App.Step();
        Assert.False(it.IsOpen);

        // An unreadable order is no error but ranks last, so B with -1 comes before A.
        it.Page.Setup(new Reply { ["A"] = WalletPage.Entry(false, order: "first"), ["B"] = WalletPage.Entry(false, order: -1L) }, null);
        Assert.StartsWith("(text) Supported: B[DOWNLOAD] A[DOWNLOAD]", it.Seen);
    }

    [Fact]
    public void AnOfferIsReadAsFarAsItIsReadable()
    {
        // The very object inside allowed, so the additions below reach the call that is given
        // allowed.
        var entry = (Reply)allowed["B"]!;
        (entry["promoOfferText"], entry["promoOfferTextBgColor"]) = ("Two for one", "Orange");
        (entry["promoBannerUrls"], entry["promoDetailUrls"]) = (new List<object?> { "a", "b" }, new List<object?> { "a", 5L });
        // Takes the dictionary as an argument and therefore works before Setup, unlike
        // IsPromotedWallet below.
        Assert.True(it.Page.IsPromotedWalletNoAssumeSetup("B", allowed, out var offer, out var recommended));
        Assert.False(recommended);
        Assert.Equal(("Two for one", Color.Parse("#FFA500")), (offer.PromoOfferText, offer.PromoOfferTextBgColor.Value));
        // One number among the detail addresses empties that list while the banner list is kept; a
        // missing list is read as empty.
        Assert.Equal((2, 0, 0), (offer.BannerUrls.Count, offer.DetailUrls.Count, offer.CashoutUrls.Count));
        // The result tells whether the wallet is promoted. The recommendation is handed out even
        // when that is false.
        Assert.False(it.Page.IsPromotedWalletNoAssumeSetup("A", allowed, out _, out recommended));
        Assert.True(recommended);

        // The page itself has to be open for that.
        Assert.False(it.Page.IsPromotedWallet(it["B"], out _, out _));
        Assert.Single(it.App.Said(LogLevel.Error), line => line.Contains("no supported wallets"));
        it.Page.Setup(allowed, null);
        Assert.True(it.Page.IsPromotedWallet(it["B"], out _, out _));
    }

    [Fact]
    public void AnInvoiceReachesItsWalletAndNobodyElse()
    {
        const string invoice = "LNURL1SECRET";
        // Returns false because the app of the wallet is not installed yet.
        Assert.False(it["A"].HandleUrl(invoice));
        WalletPage.Install("A");
        Assert.True(it["A"].HandleUrl(invoice)); // The first of its two addresses can't be opened.
        Assert.Equal(["pay:" + invoice], it.App.OpenedAddresses);

        // A call without a wallet is tolerated. The manual wallet has no app to open, so it copies
        // the invoice and says so.
        it.Page.HandleLNURL(invoice, null);
        it.Page.HandleLNURL(invoice, it.Manual);
        Assert.Equal(invoice, Clipboard.Text);
        Assert.Equal("Copied!", BareWindows.AlertTitle);
        // The first message has to be gone, or the check for no message after the failed copy
        // would find this one.
        BareWindows.PressAlert();
        it.App.Run(1);
        it.App.CanCopy = false;
        // Still true when the device can't copy, but no message claims that something was copied.
        Assert.True(it.Manual.HandleUrl(invoice));
        it.App.Step();
        Assert.Null(BareWindows.AlertTitle);
        Assert.DoesNotContain(it.App.Lines, line => line.Text.Contains("SECRET"));
    }
}
