using Pelmora.Menus;

namespace Pelmora.Game;

/// <summary>The scene in which knives are thrown.</summary>
static class GameScene
{
    public static readonly SceneRecipe Recipe = new("game", Build, [.. FoodTable.Pictures, .. MenuLayer.Files]);

    static IEnumerable<SceneObject> Build()
    {
        Physics.Order("Knife", "Wood");
        var hud = new Hud();
        var (target, hand) = (new SceneObject("Target place") { LocalPosition = new(0, 0.8f) }, new SceneObject("Knife place") { LocalPosition = new(0, -3.2f) });
        GamePlayManager game = null!;
        PlatformGameManager bridge = new();

        var timer = new Image { Box = new(Looks.Accent) { Radius = 20 } };
        var offer = Popups.Over("Offer", 640,
            Looks.Title.Label("Continue?", Area.Top(-100, 780, 90)),
            new("Timer") { Area = Area.Top(-210, 700, 40), Components = [new Image { Box = new(Looks.Ink) { Radius = 20 } }], Children = [new("Left") { Area = Area.Fill(), Components = [timer] }] },
            Looks.GoButton.Button("Continue", Area.Bottom(260, 660, 120), () => game.ExtraLifeUse()),
            Looks.QuietButton.Button("No thanks", Area.Bottom(110, 660, 120), () => game.CancleAdsShow()));
        var next = Popups.Result("Boss defeated", "Boss defeated!", Looks.GoButton.Button("Continue", Area.Bottom(110, 660, 120), bridge.GameContinue));
        var end = Popups.Result("Game over", "Game over", Looks.GoButton.Button("Play again", Area.Bottom(110, 660, 120), bridge.GameContinue));
        var banner = new SceneObject("Boss banner")
        {
            Active = false,
            Area = Area.Center(1500, 260),
            Components = [new Image { Box = new(Looks.Danger), TakesPointer = false }],
            Children = [Looks.Number.Label("BOSS FIGHT!", Area.Fill())],
        };
        game = new()
        {
            circleTemplates = TargetTable.All, foods = FoodTable.All, BossTemplates = BossTable.All,
            circleSpawnPoint = target, KnifeSpawnPoint = hand, knifeTemplate = KnifeTable.All[0], AppleTemplate = Apples.Apple,
            lblScore = hud.Score, lblStage = hud.Stage, stageIcons = hud.Icons, stageIconActiveColor = hud.Reached, stageIconNormalColor = hud.Ahead,
            bossFightStart = banner, bossFightStartSounds = [Sounds.Boss1, Sounds.Boss2, Sounds.Boss2],
            adsShowView = offer, adTimerImage = timer, continueView = next, gameOverView = end,
        };
        var play = new PlayHandler();
        return
        [
            new("Camera") { LocalDepth = -10, Components = [new Camera { Background = Looks.Above, Near = 0.05f, Far = 200 }] },
            target, hand,
            new("Game") { Components = [bridge, game, play, new GameHandler { playHandler = play }] },
            new("Interface") { Components = [new Canvas()], Children = [.. hud.Build(), banner, offer, next.View, end.View] },
            .. MenuLayer.Build(),
        ];
    }
}
