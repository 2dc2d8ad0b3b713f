/*
 * Builds a popup that runs through one timeline from appearing to its own end. The timeline moves
 * panel, shade and texts itself, and calls the popup window twice: to begin the dissolve and to
 * report that the fading is over. The picture's dissolve is a separate tween that the window
 * holds, so the lengths of the two have to fit together.
 */
namespace Pelmora.Streaks;

/// <summary>Tells that the streak is safe for today. It asks for nothing, lets presses through and dissolves by itself.</summary>
static class KeptStreakPopup
{
    // First one sees what the rewards have done to the tokens.
    const float Width = 760, Height = 836, Landing = 0.6f, Reading = 1.9f;

    public static readonly Template<KeptStreakPopupWindow> Template = new(() =>
    {
        var canvas = new Canvas();
        var picture = new Image { Sprite = Assets.Sprite("art/streak/kept.png"), Material = Materials.Dissolving(), TakesPointer = false };
        // Stays off until the popup begins the dissolve. The end value is kept when it turns off,
        // since going back would show the whole picture again.
        var dissolve = new FloatTweenForImage
        {
            Active = false, target = picture, propertyName = "_Dissolve", setFromValue = true, toValue = 1, effectDuration = 0.8f, loopCount = 0, timeIndependent = true,
            restoreInitialValueWhenTurnedOff = false,
        };
        // The dissolving material is on the picture alone, so the texts need a parent of their own
        // that can fade.
        var texts = new SceneObject("Texts")
        {
            Area = Area.Fill(),
            Children =
            [
                Looks.Title.Label("Streak kept!", Area.Bottom(290, Width - 100, 90)),
                new("Tomorrow")
                {
                    Area = Area.Bottom(160, Width - 130, 150),
                    Components = [new Label(Looks.Body) { Text = "Your tokens are safe for today. New quests bring more tomorrow.", Wraps = true }],
                },
            ],
        };
        var paper = Confetti.Burst(36, (700, 1700));
        // Invisible from the start, because the timeline first waits out Landing.
        var panel = new SceneObject("Panel")
        {
            Area = Area.Center(Width, Height, 0, 60), Alpha = 0, Components = [picture, dissolve],
            Children = [texts],
        };
        var shade = new SceneObject("Shade") { Area = Area.Fill(), Alpha = 0, Components = [new Image { Box = new(Looks.Below.WithAlpha(0.6f)), TakesPointer = false }] };
        var popup = new KeptStreakPopupWindow { sortingModifier = new() { targetCanvas = canvas, sortingOrderModifier = 2 }, dissolveEffect = dissolve };
        // The dissolve begins at 0.6 + 0.4 + 1.9 = 2.9 seconds and takes 0.8. The shade's 0.7 and
        // the wait of 0.2 put the finish at 3.8, just after it; a longer dissolve needs a longer
        // wait.
        var shown = new Timeline().Wait(Landing)
            .Then(panel.ScaleTo(1, 0.4f, Ease.OutBack, from: 0.3f).At(0, panel.FadeTo(1, 0.15f)).At(0, shade.FadeTo(1, 0.25f)).At(0.15f, paper.Play))
            .Wait(Reading).Then(popup.BeginDissolve).Then(texts.FadeTo(0, 0.25f).At(0, shade.FadeTo(0, 0.7f))).Wait(0.2f).Then(popup.FadeOutFinished);
        return new("Kept streak")
        {
            Area = Area.Fill(),
            Components = [canvas, new CanvasGroup { TakesPointer = false }, popup.sortingModifier, popup, Animator.InRealTime(new State("Shown", shown))],
            Children = [shade, panel, new("Paper") { Area = Area.Center(100, 100, 0, 100), Components = [paper] }],
        };
    });
}
