namespace Pelmora.Start;

/// <summary>Asks the player to agree to the terms, at the first start and when they have changed.</summary>
static class TermsWindow
{
    // The title makes room first.
    const float Delay = 0.2f;

    static readonly string[] Text =
    [
        "The points you win in Pelmora are play points. You can cash them out for play values. None of it is money, and nobody can turn it into any.",
        "Your account and your points stay on this computer. The game notes beside them how it is used and what goes wrong. Nothing of that leaves this computer.",
    ];

    public static readonly Template<TermsAgreement> Template = new(Build);

    static SceneObject Build()
    {
        TermsAgreement terms = null!;
        var window = Popup.Over("Window",
        [
            Looks.Title.Label("Before you play", Popup.Line(100)),
            .. Text.Select(text => Popup.Text("Text", new(Looks.Body) { Text = text })),
            Popup.Room(10),
            Looks.GoButton.Button("I agree", Popup.Line(132), () => terms.OnTermsAgreedButtonPressed()),
            Looks.QuietButton.Button("Read the full terms", Popup.Line(104), () => Links.Open(GameConfig.TermsURL)),
        ]);
        var coming = window.Get<PopIn>()!;
        coming.Delay = Delay;
        var area = coming.Panel.Area!;
        (area.AnchorMin, area.AnchorMax, area.Pivot, area.Position) = (Align.Bottom, Align.Bottom, Align.Bottom, new(0, 60));
        window.Get<Image>()!.Box = new(Color.Clear); // The title above it stays bright.
        terms = new() { tovraTermsWindow = window };
        var place = new SceneObject("Place") { Area = Area.Fill(), Children = [window] };
        return new("Terms Agreement") { Layer = Layers.Terms, Components = [new Canvas(), terms, NotBeforeTitle(place)], Children = [place] };
    }

    // The services may ask for the window while the title is still coming.
    static ConditionallyActive NotBeforeTitle(SceneObject place) => new()
    {
        condition = new ConditionallyActive.SceneCheckerCondition { sceneMustBeActive = true, inBootScene = true, inSplashScene = true },
        conditionNotMetTargets = [place],
    };
}
