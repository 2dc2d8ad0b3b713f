/*
 * Builds the opening scene and the single animation that plays in it. The animator rests in
 * Waiting until "Splash" is triggered through the handler that holds it; the timeline then moves
 * the title, glow and stars, and ends by telling the loading animation that it is done.
 */
namespace Pelmora.Start;

/// <summary>The title, which is there already, draws back and springs forward into the light.</summary>
static class SplashScene
{
    const string Fanfare = "sound/splash.wav";

    public static readonly SceneRecipe Recipe = new("splash", Build, () => [.. Backdrop.Pictures, .. Gathering.Pictures, Fanfare]);

    static IEnumerable<SceneObject> Build()
    {
        var done = new LoadingAnimation();
        SceneObject title = Backdrop.Title(), glow = Backdrop.Glow(), stars = Gathering.Build();
        // The glow's fade begins 0.22 seconds into the timeline, so without this it would shine
        // all through Waiting.
        glow.Alpha = 0;
        var splash = new Animator { States = [new State("Waiting").To("Splash", "Splash"), new State("Splash", Appear(title, glow, stars, done))] };
        return
        [
            Backdrop.Camera(),
            Rehearsal.Build(),
            Backdrop.Ground(glow, stars, title),
            new("Splash") { Components = [splash, done, new SplashHandler { SplashAnimator = splash }] },
        ];
    }

    /// <summary>
    /// The title takes 0.22 seconds to shrink, and light, stars and fanfare start as it springs
    /// back.
    /// </summary>
    static Timeline Appear(SceneObject title, SceneObject glow, SceneObject stars, LoadingAnimation done) => new Timeline()
        .At(0, title.ScaleTo(0.88f, 0.22f, Ease.InOutQuad, from: 1))
        .At(0.22f, title.ScaleTo(1, 0.4f, Ease.OutBack, from: 0.88f))
        .At(0.22f, glow.FadeTo(1, 0.45f, from: 0))
        .At(0.22f, Gathering.Come(stars))
        .At(0.3f, title.PunchAngle(4, 0.5f, vibrato: 5))
        .At(0.22f, () => SoundEffects.Group.Play(Assets.Sound(Fanfare)))
        .At(1.2f, done.SplashAnimationDone);
}
