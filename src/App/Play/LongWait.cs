using Pelmora.Start;

namespace Pelmora.Play;

/// <summary>Tells the player that the app is still at it, when the way to the next screen takes unusually long.</summary>
sealed class LongWait : Component
{
    const float Patience = 7, Fade = 0.3f;

    float waited;
    bool isTelling, isOver;

    public static SceneObject Build() => new("Long wait")
    {
        Area = Area.Bottom(90, 760, 88),
        Alpha = 0,
        Components = [new Image { Box = Looks.Card with { Radius = 44 }, TakesPointer = false }, new LongWait()],
        Children = [Looks.Body.Label("This takes longer than usual…", Area.Fill())],
    };

    protected override void Enabled() => LoadingHandler.OnLoadingScreenTransitionOut += End;

    protected override void Disabled() => LoadingHandler.OnLoadingScreenTransitionOut -= End;

    protected override void Step()
    {
        // Whoever reads the terms isn't waiting.
        var isWaiting = !isOver && !RoomForTerms.AreTermsOpen;
        waited = isWaiting ? waited + Time.Delta : 0;
        if (isTelling == waited > Patience) return;
        isTelling = !isTelling;
        Object.FadeTo(isTelling ? 1 : 0, Fade).Play();
    }

    void End(bool isFirst) => isOver = true;
}
