using Pelmora.Accounts;
using Pelmora.CashOut;
using Pelmora.Menus;
using Pelmora.Messages;
using Pelmora.Promotion;
using Pelmora.Referrals;
using Pelmora.Streaks;
using TovraSDK.Constants;

namespace Pelmora.Dashboard;

/// <summary>The screen between two games: what the player has, what is still to be earned, and the way into the next game.</summary>
static class DashboardScene
{
    const string Music = "music/dashboard.wav";

    static readonly WallLight light = new(new(0.5f, 0.72f), 0.35f);

    public static readonly SceneRecipe Recipe = new("dashboard", Build,
        () => [Backdrop.Logo, Music, .. MenuLayer.Files, .. GiftScreen.Pictures],
        () => Wall.Ahead(light) + PointsCard.Prepare);

    static IEnumerable<SceneObject> Build()
    {
        var loader = new SceneLoader { SceneName = "loading", Mode = SceneMode.Added };
        var (camera, gift) = (Backdrop.Camera(), GiftScreen.Build());
        UIView background = new() { ShownBy = "dashboard" }, view = new() { ShownBy = "dashboard" };
        var wall = new Wall { Light = light };
        SceneObject account = AccountScreen.Build(wall), signIn = SignInScreen.Build(wall), code = CodeScreen.Build(wall), payout = CashOutScreen.Build(wall);
        var views = new UIController
        {
            Dashboard = view, Background = background,
            Account = account.Get<UIView>(), Auth = signIn.Get<UIView>(), Verification = code.Get<UIView>(), CashOut = payout.Get<UIView>(),
        };
        var inbox = new InboxButton();
        var streak = StreakResults.Loader();
        var games = MoreGames.Build(out var moreGames, out var gamesHandler);
        var balance = PointsCard.Build(CashOutArea.Build(out var cashOut), out var points);
        var follow = FollowOffer.Build(points, ReferralPanel.Gap, out var followWindows);
        var referrals = ReferralPanel.Build(out var waysOfPoints, follow);
        return
        [
            camera,
            new("Screen")
            {
                Components = [new Canvas { FillsWindow = true }, new ViewGroup()],
                Children =
                [
                    new("Background") { Area = Area.Fill(), Components = [background, wall] },
                    new("Dashboard")
                    {
                        Area = Area.Fill(),
                        Components = [view, new Column { StretchesWidth = true }],
                        Children =
                        [
                            TopBar.Build(left: [AccountButton.Build(out var avatar)], right: [inbox.Object]),
                            CardColumn.Build(wall,
                                balance,
                                PartyPowerBar.Build(out var power),
                                StreakPlace.Build(streak),
                                waysOfPoints),
                            Dock.Build(
                                Carousel.Build(out var carousel),
                                PlayArea.Build(out var play),
                                MenuStrip.Build(gift, moreGames),
                                AppLine.Build(out var version, out var staging)),
                        ],
                    },
                    account, signIn, payout, code,
                ],
            },
            new("Manager")
            {
                Components =
                [
                    loader,
                    streak, // Here, since a message opens it over any view.
                    new DashboardManager
                    {
                        PointsView = points, CashOutView = cashOut, PartyPowerView = power, PlayView = play, Loader = loader,
                        VersionText = version, StagingLabel = staging, settingsButtonAvatar = avatar,
                        tovraGamesHandler = gamesHandler, crossPromotionContainerScript = carousel,
                    },
                    new SceneUnloader { On = Events.ON_UNLOAD_DASHBOARD, Answer = Events.ON_DASHBOARD_UNLOADED },
                    views, new WebpageBrowser(),
                    new DashboardReferences
                    {
                        TovraPointsDisplay = points.LoyaltyPointsTotal, DashboardCamera = camera.Get<Camera>(), MultiplierBadge = points.Multiplier,
                    },
                ],
            },
            AccountServices.Build(views),
            InterfaceSounds.Build(),
            new("Music") { Components = [new DashboardMusic { Clip = () => Assets.Sound(Music) }] },
            .. MenuLayer.Build(gift),
            games, InboxWindow.Build(inbox), referrals, .. followWindows,
        ];
    }
}
