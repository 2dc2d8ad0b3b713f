namespace Pelmora.Play;

/// <summary>Tells the player that the app is still at it, when the way to the next screen takes unusually long.</summary>
sealed class LongWait : Component
{
    const float Patience = 7, Fade = 0.3f;

    Routine? patience;

    public static SceneObject Build() => new("Long wait")
    {
        Area = Area.Bottom(90, 760, 88),
        Alpha = 0,
        Components = [new Image { Box = Looks.Card with { Radius = 44 }, TakesPointer = false }, new LongWait()],
        Children = [Looks.Body.Label("This takes longer than usual…", Area.Fill())],
    };

    protected override void Enabled() => LoadingHandler.OnLoadingScreenTransitionOut += Leave;

    protected override void Disabled() => LoadingHandler.OnLoadingScreenTransitionOut -= Leave;

    // Whoever still reads the terms isn't waiting.
    protected override void Started() => TermsAgreement.Instance.AgreedImmediate += Begin;

    void Begin()
    {
        if (!IsDestroyed) patience = After(Patience, () => Object.FadeTo(1, Fade).Play());
    }

    void Leave(bool isFirst)
    {
        patience?.Stop();
        Object.FadeTo(0, Fade).Play();
    }
}
