using Pelmora.Accounts;
using Pelmora.Ads;
using Pelmora.Dashboard;
using Pelmora.Gallery;
using Pelmora.Game;
using Pelmora.Messages;
using Pelmora.Play;
using Pelmora.Referrals;
using Pelmora.Rewards;
using Pelmora.Start;
using Pelmora.Streaks;
using TovraSDK.Constants;

namespace Pelmora;

/// <summary>All scenes of the application; it begins with the first.</summary>
static class AppScenes
{
    public static readonly SceneRecipe[] All = [BootScene.Recipe, SplashScene.Recipe, LoadingScene.Recipe, DashboardScene.Recipe, GameScene.Recipe, GalleryScene.Recipe];

    public static string First => All[0].Name;

    /// <summary>Makes everything ready for <see cref="Scenes.Load"/>.</summary>
    public static void AddAll()
    {
        Register();
        Begin();
    }

    /// <summary>Tells where everything is found, and reads the app's settings. It needs no window, so another thread can do it while one opens.</summary>
    public static void Register()
    {
        Assets.Register(TemplatePaths.ALERT, AlertWindow.Template);
        Assets.Register(TemplatePaths.REWARDS_OVERLAY, RewardsOverlay.Template);
        Assets.Register(DialogController.TemplatePath, DialogWindow.Controller);
        Assets.Register(BrowserWindow.TemplatePath, ContinueInBrowser.Template);
        Assets.Register(OnScreenKeyboard.TemplatePath, KeyboardWindow.Template);
        Assets.Register(PageNotice.TemplatePath, PageNoticeWindow.Template);
        Assets.Register("Prefabs/Terms Agreement", TermsWindow.Template);
        Assets.Register("Blocking Overlay", new BlockingOverlay { loadingOverlay = WaitingWindow.Template, blurOverlay = BlurredWindow.Template });
        Assets.Register(AttributionHandlerFactory.TemplatePath, AttributionHandlerFactory.Template);
        Tiers.Register();
        StreakResults.Register();
        Assets.Register("Event Config/Deep Link Event Processor Config", new DeepLinkEventProcessorConfig { handlers = [new IgnoreLinksInTestLoopHandler(), new CommunityVerificationLinkHandler(), new ReferralLinkHandler(), new OpenNonSelfLinksHandler()] });
        Assets.Register("Event Config/Referral Event Processor Config", new ReferralEventProcessorConfig { handlers = [new ReferralShareHandler()] });
        Assets.Register(ShareSheet.TemplatePath, ShareWindow.Template);
        Assets.Register("SerializedGameConfig", new SerializedGameConfig { adQualityApiKeyAndroid = "house" }); // Our own ads need no real key.
        HouseAds.Register();
        MessageActions.Register();
        GameConfig.InitData();
        RootSingleton.IncludeServicesOf(typeof(UserDataManager).Assembly, typeof(GamePlayManager).Assembly);
    }

    /// <summary>Adds the scenes, and what has to be there before the first one.</summary>
    public static void Begin()
    {
        Prefs.SetFirstRunValue();
        Button.PlayClick = InterfaceSounds.PlayClick;
        TimeEx.Install();
        Scenes.Loaded += (_, _) => ThreadHelper.Poller.EnsureCreated();
        foreach (var recipe in All) Scenes.Add(recipe);
    }
}
