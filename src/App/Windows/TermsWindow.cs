namespace Pelmora.Windows;

/// <summary>Asks the player to agree to the terms, at the first start and when they have changed.</summary>
static class TermsWindow
{
    const string Text = """
        Pelmora is a game, and the points you win in it are play points. They are fun to collect, but they are not money and can't be turned into any.

        Your account and your points stay on this computer. The game also notes there how it is used and what goes wrong, so that it can be made better. Nothing of it leaves this computer.
        """;

    public static readonly Template<TermsAgreement> Template = new(Build);

    static SceneObject Build()
    {
        var text = Looks.Body.Label(Text, Area.Fill(70, 190, 70, 330));
        text.Get<Label>()!.Wraps = true;
        var window = new SceneObject("Window") { Area = Area.Fill(), Active = false };
        var terms = new TermsAgreement { tovraTermsWindow = window };
        window.Add(new Image { Box = new(Looks.Ink.WithAlpha(0.7f)) });
        window.Add(new SceneObject("Card")
        {
            Area = Area.Center(900, 1120),
            Components = [new Image { Box = Looks.Card }],
            Children =
            [
                Looks.Title.Label("Before you play", Area.Top(-110, 780, 90)),
                text,
                Looks.GoButton.Button("I agree", Area.Bottom(240, 620, 130), terms.OnTermsAgreedButtonPressed),
                Looks.QuietButton.Button("Read the full terms", Area.Bottom(95, 620, 100), () => Links.Open(GameConfig.TermsURL)),
            ],
        });
        return new("Terms Agreement") { Layer = Layers.Terms, Components = [new Canvas(), terms], Children = [window] };
    }
}
