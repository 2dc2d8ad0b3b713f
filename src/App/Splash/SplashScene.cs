namespace Pelmora.Splash;

/// <summary>The title comes in, a knife hits it, and the game goes on.</summary>
static class SplashScene
{
    const string Logo = "art/scene/logo.png";

    public static readonly SceneRecipe Recipe = new("splash", Build, Logo);

    static IEnumerable<SceneObject> Build()
    {
        var done = new LoadingAnimation();
        SceneObject title = Title(), glow = Glow();
        var splash = new Animator { States = [new State("Waiting").To("Splash", "Splash"), new State("Splash", Appear(title, glow, done))] };
        return
        [
            Backdrop.Camera(),
            Backdrop.Ground(glow, title),
            new("Splash") { Components = [splash, done, new SplashHandler { SplashAnimator = splash }] },
        ];
    }

    static Timeline Appear(SceneObject title, SceneObject glow, LoadingAnimation done) => new Timeline()
        .At(0, title.ScaleTo(1, 0.45f, Ease.OutBack, from: 0.2f))
        .At(0, title.FadeTo(1, 0.15f, from: 0))
        .At(0.25f, glow.FadeTo(0.5f, 0.5f, from: 0))
        .At(0.55f, title.PunchAngle(4, 0.5f, vibrato: 5))
        .At(1.5f, done.SplashAnimationDone);

    static SceneObject Title() => new("Title")
    {
        Alpha = 0,
        Area = Area.Center(860, 620, y: 120),
        Components = [new Image { Sprite = new(Assets.Texture(Logo)), KeepsAspect = true, TakesPointer = false }],
    };

    static SceneObject Glow() => new("Glow")
    {
        Alpha = 0,
        Area = Area.Center(1300, 1300, y: 120),
        Components = [new Image { Sprite = new(Assets.Texture("art/scene/spot.png")), Color = Looks.Edge, TakesPointer = false }],
    };
}
