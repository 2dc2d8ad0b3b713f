using Pelmora.CashOut;
using Pelmora.Menus;
using TovraSDK.Constants;

namespace Pelmora.Dashboard;

/// <summary>The screen between two games: what the player has, what is still to be earned, and the way into the next game.</summary>
static class DashboardScene
{
    // Height of the canvas; a taller window spreads the elements evenly.
    const float Height = 1920, LightAt = 0.67f;

    public static readonly SceneRecipe Recipe = new("dashboard", Build,
        () => [Backdrop.Logo, .. Wall.Pictures, .. MenuLayer.Files, .. GiftScreen.Pictures, .. PointsCard.Pictures]);

    static IEnumerable<SceneObject> Build()
    {
        DashboardManager dashboard = null!;
        var loader = new SceneLoader { SceneName = "loading", Mode = SceneMode.Added };
        var (camera, gift) = (Backdrop.Camera(), GiftScreen.Build());
        UIView background = new() { ShownBy = "dashboard" }, view = new() { ShownBy = "dashboard" };
        var cashOut = new CashOutArea(() => dashboard.OnCashoutButtonPressed());
        var points = new PointsCard(At(1276, 980, 590), cashOut);
        var power = new PartyPowerBar(At(878, 760, 84));
        var play = new PlayArea(At(668, 760, 228), () => dashboard.OnPlayButtonPressed());
        var (version, staging) = (new Label(Looks.Caption with { Size = 26 }), Looks.Caption.Label("", Area.Top(-24, 600, 36)));
        dashboard = new()
        {
            LoyaltyPoints = points.Balance, LoyaltyPointsTotal = points.Total,
            StaminaBar = power.Object, StaminaTotal = power.Total, StaminaFill = power.Fill,
            Multiplier = points.Multiplier, MultiplierAmount = points.MultiplierAmount, MultiplierTimer = points.MultiplierTimer,
            CashOutButtonContainer = cashOut.Ways, SignedOutButtonContainer = cashOut.Guest, CashOutGoal = cashOut.Goal, CashOutProgress = cashOut.Progress,
            CashOutButtons = [cashOut.Available], CashOutUnavailableButtons = [cashOut.Unavailable],
            CashOutNotEnoughPoints = [cashOut.NotEnough], CashOutProcessing = [cashOut.Processing], CashOutComplete = [cashOut.Complete],
            CashOutTimers = [cashOut.Later], CashOutResetTime = [cashOut.Time],
            CashOutGreenBG = Looks.GoButton.Box, CashOutGrayBG = Looks.QuietButton.Box,
            PlayButtonAd = play.WithAd, PlayButtonFree = play.Free, PlayResetTimer = play.Locked, TimerText = play.Time, Loader = loader,
            VersionText = version, StagingLabel = staging,
        };
        return
        [
            camera,
            new("Screen")
            {
                Components = [new Canvas(), new ViewGroup()],
                Children =
                [
                    new("Background") { Area = Area.Fill(), Components = [background, new Wall { Light = new(0.5f, LightAt) }] },
                    new("Dashboard")
                    {
                        Area = Area.Fill(),
                        Components = [view, new Entrance { Parts = [points.Object, power.Object, play.Object] }],
                        Children =
                        [
                            new("Title") { Area = At(1744, 700, 280), Components = [new Still { Sprite = Assets.Sprite(Backdrop.Logo), TakesPointer = false }] },
                            points.Object, power.Object, play.Object,
                            MenuStrip.Build(At(318, 980, 220), gift),
                            new("Version") { Area = Area.Bottom(56, 600, 40), Components = [version] },
                            staging,
                        ],
                    },
                ],
            },
            new("Manager")
            {
                Components =
                [
                    loader, dashboard,
                    new SceneUnloader { On = Events.ON_UNLOAD_DASHBOARD, Answer = Events.ON_DASHBOARD_UNLOADED },
                    new UIController { Dashboard = view, Background = background },
                    new DashboardReferences { TovraPointsDisplay = points.Counter, DashboardCamera = camera.Get<Camera>(), MultiplierBadge = points.Multiplier },
                ],
            },
            InterfaceSounds.Build(),
            .. MenuLayer.Build(gift),
        ];
    }

    // By the middle's height above the lower edge.
    static Area At(float y, float width, float height) => Area.At(new(0.5f, y / Height), Align.Center, width, height);
}
