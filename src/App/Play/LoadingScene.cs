using Pelmora.Start;

namespace Pelmora.Play;

/// <summary>Covers the way from one main screen to the next.</summary>
static class LoadingScene
{
    public static readonly SceneRecipe Recipe = new("loading", Build, () =>
        LoadingHandler.IsFirstLoad ? [.. Backdrop.Pictures, .. Gathering.Pictures, .. Clouds.Files] : Clouds.Files);

    static IEnumerable<SceneObject> Build()
    {
        SceneObject left = Clouds.Bank(-1), right = Clouds.Bank(1), first = First(out var trivia);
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
                Components = [new Canvas { FillsWindow = true }],
                Children =
                [
                    new("View")
                    {
                        Area = Area.Fill(),
                        Components = [view, new Image { Color = Color.Clear }], // The clouds have gaps and leave, but a press must wait for their end.
                        Children = [first, new("Clouds") { Area = Area.Fill(), Components = [clouds], Children = [left, right] }, LongWait.Build()],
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
                        LoadingScreenTransition = trivia.OnLoadingScreenTransition,
                    },
                ],
            },
        ];
    }

    static SceneLoader Loader() => new() { Mode = SceneMode.Added, ActivateWhenLoaded = true };

    // What is seen before the first screen: it goes on from the last picture of the splash.
    static SceneObject First(out LoadingScreenTrivia trivia)
    {
        var rest = new SceneObject("Rest") { Area = Area.Fill(), Children = [Trivia.Build(out trivia), Working()] };
        return new("First")
        {
            Area = Area.Fill(),
            Components = [new Image { Box = Looks.Background }],
            Children =
            [
                new("Title") { Area = Area.Fill(), Components = [new RoomForTerms { Rest = rest }], Children = [Backdrop.Glow(), Gathering.Build(), Backdrop.Title()] },
                rest,
            ],
        };
    }

    static SceneObject Working()
    {
        var text = (Looks.WallCaption with { Size = 36 }).Label("Sharpening knives…", Area.Bottom(200, 800, 60));
        text.Add(new Animator { States = [new("Coming", text.FadeTo(1, 0.4f, from: 0))] });
        return text;
    }
}
