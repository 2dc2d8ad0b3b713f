/*
 * Drives the referral panel from a click to a shared link, with a fake web page in place of a
 * browser and a back end whose replies the tests can replace. The constructor starts the run first
 * and then registers the assets and the page, and each test builds its own panel through
 * Referring. From there a test presses a button, pumps frames until the page, an alert or the
 * overlay reaches the wanted state, and then reads the result. Messages posted to the page stand
 * for what its script would send.
 */
namespace Features.Tests;

public sealed class ReferralPanelTests : IDisposable
{
    /// <summary>
    /// Replies by function name. The run gets a delegate bound to this very dictionary, so an entry
    /// that a test adds later still counts, and a name without an entry yields null.
    /// </summary>
    readonly Dictionary<string, Dictionary<string, object?>> answers = [];
    readonly CloudRun run;

    public ReferralPanelTests()
    {
        run = new CloudRun(instead: answers.GetValueOrDefault).Ready();
        Referring.Register();
        FakeWebPage.Register();
    }

    public void Dispose() => run.Dispose();

    [Fact]
    public void APlayerSharesTheLinkThatThePageGives()
    {
        // The panel is built while the player is still a guest, so the sign-in below also checks
        // that an existing panel reacts to a change of user.
        var panel = Referring.Panel();
        run.App.Until(() => RemoteConfig.IsReady);
        run.App.Step(3);
        Assert.False(panel.referralDetailsButton.Object.Active); // A guest can't bring anybody.
        run.App.End(Auth.User.CreateUserWithEmailAndPasswordAsync("ann@example.com", "secret"), frame: 0.02);
        Assert.True(panel.referralDetailsButton.Object.Active && panel.expandingLine.Active);

        panel.OnReferralDetailsButtonClicked();
        Assert.False(panel.referralDetailsButton.Interactable);
        // The pattern holds only when there is exactly one page and it is shown, so a second page
        // opened by mistake would keep the wait from ending.
        run.App.Until(() => FakeWebPage.All is [{ IsShown: true }], frame: 0.02);
        var page = FakeWebPage.All[0];
        // The blank address is asked for just before the real one, hence the last but one entry.
        Assert.Equal("about:blank", page.Asked[^2]);
        // The port differs from run to run, so it is matched as digits. The inner address must
        // arrive escaped, with "://" as %3a%2f%2f and "?" as %3f, or its own query would mix with
        // the outer one.
        Assert.Matches("^http://127.0.0.1:[0-9]+/referral/[?]appId=.*&referralUrl=comtovrapelmora%3a%2f%2freferral%3ftovra_action%3dredeemReferralCode", page.Asked[^1]);
        Assert.Equal("Referral Details", panel.webviewHeaderText.Text);
        Assert.True(panel.referralDetailsButton.Interactable);

        // None of these may open the sheet: a link that is a number, an empty link, another
        // action, an array instead of an object, and text that is not JSON. They go to the same
        // page as the good message below, so they must not stop it from listening either.
        foreach (var message in new[] { """{"action":"shareReferralUrl","referralUrl":7}""", """{"action":"shareReferralUrl","referralUrl":""}""", """{"action":"close"}""", "[1]", "<" }) page.Post(message);
        run.App.Step(3);
        Assert.Null(Scenes.Find<ShareSheet>());
        // The odd capitals show that the action's name is compared without regard to case. The
        // link holds "&" and "=" to show that it reaches the clipboard unchanged.
        page.Post("""{"action":"SHARErEFERRALuRL","referralUrl":"app://x?a=1&b=2"}""");
        run.App.Step(3);
        var sheet = Scenes.Find<ShareSheet>()!;
        sheet.Copy();
        Assert.Equal("Come and play with me on Tovra and collect rewards! Here is my referral link: app://x?a=1&b=2", Clipboard.Text);
        sheet.Mail();
        // The body is the copied text once more, escaped, so that the link's "&" does not end the
        // body. Single also fails if a second address was opened.
        Assert.Equal("mailto:?subject=Tovra%20Referral%20Link&body=" + Uri.EscapeDataString(Clipboard.Text), run.App.OpenedAddresses.Single());

        panel.OnCloseReferralWebviewButtonPressed();
        // Closing is animated, so the overlay goes only after some frames, and the close button is
        // checked two frames later still.
        run.App.Until(() => !panel.referralWebViewOverlay.Object.Active);
        run.App.Step(2);
        Assert.True(panel.closeButton.Interactable);
    }

    [Fact]
    public void WithoutALinkThePanelSaysSoAndClosesAndThePlayerCanTryAgain()
    {
        run.App.End(Auth.User.CreateUserWithEmailAndPasswordAsync("ann@example.com", "secret"), frame: 0.02);
        var panel = Referring.Panel();
        // An empty reply is a successful call without a link, so this takes the path of missing
        // data and not that of a failed call.
        answers["tovrasdk-createReferral"] = [];
        panel.OnReferralDetailsButtonClicked();
        run.App.Until(() => BareWindows.AlertTitle is not null);
        Assert.Equal("Something went wrong! Please try again later.", BareWindows.AlertMessage);
        // The overlay is awaited only after the alert has been pressed; then the button must work
        // again for another try.
        BareWindows.PressAlert();
        run.App.Until(() => !panel.referralWebViewOverlay.Object.Active);
        Assert.True(panel.referralDetailsButton.Interactable);
    }

    [Fact]
    public void ThePointsHistoryIsThereForAllAndAFailureClosesThePanel()
    {
        var panel = Referring.Panel();
        // Nobody has signed in here, unlike in the other tests: the history must open for a guest
        // too.
        panel.OpenLedger();
        run.App.Until(() => FakeWebPage.All is [{ IsShown: true }], frame: 0.02);
        Assert.Contains("/points-history/?appId=", FakeWebPage.All[0].Asked[^1]);
        Assert.Equal("Points History", panel.webviewHeaderText.Text);

        // From now on a load stays open until EndLoad, which lets the test choose the moment of
        // the failure.
        FakeWebPage.All[0].LoadsAtOnce = false;
        panel.OpenLedger();
        // The last address was that of the history, so this turns true only once the second
        // opening has asked for the blank page. That is the load which is then refused.
        run.App.Until(() => FakeWebPage.All[0].Asked[^1] == "about:blank", frame: 0.02);
        FakeWebPage.All[0].EndLoad(refused: "500");
        run.App.Until(() => BareWindows.AlertTitle is not null);
        Assert.Equal("Something went wrong! Please try again later.", BareWindows.AlertMessage);
        BareWindows.PressAlert();
        run.App.Until(() => !panel.referralWebViewOverlay.Object.Active);
    }
}
