/*
 * Builds the window that asks for agreement and joins it to a TermsAgreement. The window and that
 * component need each other, so the buttons reach the component through a variable that is filled
 * after the window is built.
 */
using Pelmora.Game;

namespace Pelmora.Windows;

/// <summary>Asks the player to agree to the terms, at the first start and when they have changed.</summary>
static class TermsWindow
{
    // The title comes first.
    const float Delay = 1.5f;

    /// <summary>
    /// Each entry becomes a paragraph of its own that wraps, so another one needs no change to the
    /// layout.
    /// </summary>
    static readonly string[] Text =
    [
        "The points you win in Pelmora are play points: fun to collect, but not money, and nobody can turn them into any.",
        "Your account and your points stay on this computer. The game notes beside them how it is used and what goes wrong. Nothing of that leaves this computer.",
    ];

    public static readonly Template<TermsAgreement> Template = new(Build);

    static SceneObject Build()
    {
        // The button's lambda reads this variable only when pressed, and by then it is set.
        // Passing the method itself instead of a lambda would fail while building, as the variable
        // is still null there.
        TermsAgreement terms = null!;
        var window = Popups.Over("Window",
        [
            Looks.Title.Label("Before you play", Area.Center(740, 100)),
            .. Text.Select(text => new SceneObject("Text")
            {
                Area = Area.Center(740, 100),
                Components = [new Label(Looks.Body) { Text = text, Wraps = true }, new FitToContent()],
            }),
            new("Room") { Area = Area.Center(740, 10) },
            Looks.GoButton.Button("I agree", Area.Center(680, 132), () => terms.OnTermsAgreedButtonPressed()),
            Looks.QuietButton.Button("Read the full terms", Area.Center(680, 104), () => Links.Open(GameConfig.TermsURL)),
        ]);
        // PopIn is expected on what Popups.Over returns; without it this line throws.
        window.Get<PopIn>()!.Delay = Delay;
        terms = new() { tovraTermsWindow = window };
        return new("Terms Agreement") { Layer = Layers.Terms, Components = [new Canvas(), terms], Children = [window] };
    }
}
