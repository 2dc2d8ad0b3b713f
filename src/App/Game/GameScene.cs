using Pelmora.Accounts;
using Pelmora.Dashboard;
using Pelmora.Menus;
using Pelmora.Rewards;
using TovraSDK.Constants;

namespace Pelmora.Game;

/// <summary>The scene in which knives are thrown.</summary>
static class GameScene
{
    static readonly Vector2 targetPlace = new(0, 0.8f), knifePlace = new(0, -3.2f), light = new(0.5f, 0.58f);

    public static readonly SceneRecipe Recipe = new("game", Build, () =>
    [
        .. KnifeTable.Pictures, .. Bits.Pictures, .. AppleTree.Pictures, .. Light.Pictures,
        .. Popups.Pictures, BossBanner.Picture, BossLight.Picture, RewardBar.Picture, .. Sounds.Files, .. MenuLayer.Files, .. RewardsOverlay.Pictures,
    ], () => Wall.Ahead(new(light)) + BossLight.Prepare);

    static IEnumerable<SceneObject> Build()
    {
        Physics.Order("Knife", "Wood");
        var (target, knife) = (new SceneObject("Target") { LocalPosition = targetPlace, Components = [new TargetEntrance()] }, new SceneObject("Knife") { LocalPosition = knifePlace });
        var (hud, timer, banner) = (new Hud(), new TimeLeft(), BossBanner.Build(light));
        var (offer, next, end) = (Popups.Offer(timer), Popups.Win(), Popups.End());
        var (play, loading) = (new PlayHandler(), new SceneLoader { SceneName = "loading", Mode = SceneMode.Added });
        var handler = new GameHandler { playHandler = play, LoadingScreen = loading };
        Button[] ways = [.. next.View.GetAllInChildren<Button>(inactiveToo: true), .. end.View.GetAllInChildren<Button>(inactiveToo: true)];
        return
        [
            new("Camera") { LocalDepth = -10, Components = [new Camera { Background = Looks.Below, Near = 0.05f, Far = 200 }, new Shake()] },
            Wall.Build(new(light)), BossLight.Build(targetPlace), target, Light.Build(), knife,
            new("Game")
            {
                Components =
                [
                    new PlatformGameManager(), play, loading, handler, new SignInFlow { gameHandler = handler }, new CashOutFlow { gameHandler = handler },
                    new SceneUnloader { On = Events.ON_UNLOAD_GAME, Answer = Events.ON_GAME_UNLOADED }, new ButtonManager { list = ways }, new AdSkipHandler { buttonsToEnable = ways },
                    new ShowRewards(),
                    new GamePlayManager
                    {
                        circleTemplates = TargetTable.All, foods = FoodTable.All, BossTemplates = BossTable.All,
                        circleSpawnPoint = target, KnifeSpawnPoint = knife, knifeTemplate = KnifeTable.All[0], AppleTemplate = AppleTree.Apple,
                        lblScore = hud.Score, lblStage = hud.Stage, stageIcons = hud.StagesToBoss,
                        stageIconActiveColor = Looks.Accent, stageIconNormalColor = Color.White.WithAlpha(0.35f),
                        bossFightStart = banner, bossFightStartSounds = [Sounds.Boss1, Sounds.Boss2, Sounds.Boss2],
                        adsShowView = offer, adTimerImage = timer.Bar, continueView = next, gameOverView = end,
                    },
                ],
            },
            FirstRunSignIn.Build(),
            new("Interface") { Components = [new Canvas()], Children = [hud.Build(), LevelSign.Build(light, hud.Stage), banner, offer, next.View, end.View, FunQuestion.Build()] },
            InterfaceSounds.Build(),
            .. MenuLayer.Build(),
        ];
    }
}
