namespace Pelmora.Loading;

/// <summary>Covers the way from one main screen to the next.</summary>
static class LoadingScene
{
    const string Logo = "art/scene/logo.png";

    public static readonly SceneRecipe Recipe = new("loading", Build, [Logo, .. Clouds.Pictures]);

    static IEnumerable<SceneObject> Build()
    {
        SceneObject left = Clouds.Bank(-1), right = Clouds.Bank(1), first = First();
        var view = new UIView();
        Timeline come = Clouds.Come(left, right), leave = Clouds.Leave(left, right);
        var clouds = new Animator
        {
            States = [new State("Waiting"), new State("Animation - Cloud In - Legacy", come), new State("Animation - Cloud Out - Legacy", leave)],
        };
        SceneLoader game = Loader(), dashboard = Loader();
        var play = new PlayHandler();
        return
        [
            new("Screen")
            {
                Layer = Layers.Loading,
                Components = [new Canvas()],
                Children =
                [
                    new("View")
                    {
                        Area = Area.Fill(),
                        Components = [view],
                        Children = [first, new("Clouds") { Area = Area.Fill(), Components = [clouds], Children = [left, right] }],
                    },
                ],
            },
            new("To Game") { Components = [game, new SceneLoadingHelper { scene = SceneLoadingHelper.Scene.Game }] },
            new("To Dashboard") { Components = [dashboard, new SceneLoadingHelper { scene = SceneLoadingHelper.Scene.Dashboard }] },
            new("Loading")
            {
                Components =
                [
                    play,
                    new LoadingHandler
                    {
                        GameLoader = game, DashboardLoader = dashboard, playHandler = play, Background = first, view = view,
                        CloudAnimation = clouds, cloudsInClip = come, cloudsOutClip = leave,
                    },
                ],
            },
        ];
    }

    static SceneLoader Loader() => new() { Mode = SceneMode.Added, ActivateWhenLoaded = true };

    // Goes on from the last picture of the splash.
    static SceneObject First() => new("First")
    {
        Area = Area.Fill(),
        Components = [new Image { Box = Looks.Background }],
        Children =
        [
            new("Title") { Area = Area.Center(860, 620, y: 120), Components = [new Image { Sprite = new(Assets.Texture(Logo)), KeepsAspect = true }] },
            Looks.Caption.Label("Sharpening knives…", Area.Bottom(200, 800, 60)),
        ],
    };
}
