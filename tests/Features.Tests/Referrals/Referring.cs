/*
 * Builds the smallest scenes and assets with which the code for promo codes and referrals can run
 * in a test. Register supplies the assets under the paths by which they are looked up and comes
 * before the panels are used, while Promo and Panel each add a new object to the active scene and
 * return the component to be driven.
 */
namespace Features.Tests;

/// <summary>What codes and invitations need besides the back end, without its looks.</summary>
static class Referring
{
    /// <summary>What keeps the player's presses from the screen just now.</summary>
    public static IEnumerable<SceneObject> Covers => Scenes.All.Append(Scenes.Kept).SelectMany(scene => scene.Roots).Where(root => root.Name == "Cover").Distinct();

    public static void Register()
    {
        // The loading overlay yields an object named "Cover", the name by which Covers finds it.
        // The blur has no substitute, so building one throws instead of passing unnoticed.
        Assets.Register("Blocking Overlay", new BlockingOverlay { loadingOverlay = new(() => new("Cover")), blurOverlay = new(() => throw new NotSupportedException()) });
        Assets.Register("Event Config/Deep Link Event Processor Config",
            new DeepLinkEventProcessorConfig { handlers = [new CommunityVerificationLinkHandler(), new ReferralLinkHandler(), new OpenNonSelfLinksHandler()] });
        Assets.Register("Event Config/Referral Event Processor Config", new ReferralEventProcessorConfig { handlers = [new ReferralShareHandler()] });
        // The template runs its factory for each sheet, so no two sheets share their labels.
        Assets.Register(ShareSheet.TemplatePath, new Template<ShareSheet>(() => new("Share") { Components = [new ShareSheet { titleLabel = new(), textLabel = new() }] }));
    }

    public static PromoRedemptionManager Promo()
    {
        // The waiting screen starts inactive, so a test can tell that a submission has switched it
        // on.
        var promo = new PromoRedemptionManager { promoCodeInputField = new(), submitButton = new(), loadingScreen = new("Waiting") { Active = false } };
        Scenes.Active.Add(new("Promo") { Components = [new Canvas(), promo] });
        return promo;
    }

    public static ReferralHandler Panel()
    {
        // One flag, "Visible", drives both ways: true leads from Away to In and false leads back.
        var overlay = new Animator { States = [new State("Away").To("In", "Visible"), new State("In").To("Away", "Visible", false)] };
        // The same "Pages" object is the web view's container and a child of the overlay, so pages
        // put into it vanish with the overlay.
        SceneObject pages = new("Pages"), line = new("Line"), details = Button(), ledger = Button(), close = Button();
        var view = new WebViewAdapter { webViewContainer = pages };
        var panel = new ReferralHandler
        {
            webView = view, referralWebViewOverlay = overlay, closeButton = close.Get<Button>()!, expandingLine = line,
            referralDetailsButton = details.Get<Button>()!, referralLedgerButton = ledger.Get<Button>()!, webviewHeaderText = new(),
        };
        // The panel's fields are filled before it joins the scene. The overlay starts inactive, as
        // the tests take its activity as the sign of an open panel.
        Scenes.Active.Add(new("Referrals")
        {
            Components = [new Canvas(), panel],
            Children = [new("Overlay") { Active = false, Area = Area.Fill(), Components = [overlay, view], Children = [pages] }, line, details, ledger, close],
        });
        return panel;

        // Each button sits on an object of its own, so hiding one leaves the others alone.
        static SceneObject Button() => new("Button") { Area = Area.Fill(), Components = [new Button()] };
    }
}
