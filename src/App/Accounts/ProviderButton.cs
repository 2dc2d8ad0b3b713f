namespace Pelmora.Accounts;

/// <summary>A way to sign in: a sign, and who it is.</summary>
static class ProviderButton
{
    public static SceneObject Email(Action clicked) => Build(new(Looks.GoButton.Caption) { Text = "Continue with email" }, Looks.GoButton, clicked, EmailSign());

    public static SceneObject Google(Action clicked) => Build(new(Looks.QuietButton.Caption) { Text = "Continue with Google" }, Looks.QuietButton, clicked, GoogleSign());

    public static SceneObject Facebook(Action clicked) => Build(new(Looks.QuietButton.Caption) { Text = "Continue with Facebook" }, Looks.QuietButton, clicked, FacebookSign());

    public static SceneObject EmailSign() => Icons.Icon("mail", Place());

    public static SceneObject GoogleSign() => Letter("G", Color.Parse("#4285F4"), Color.White);

    public static SceneObject FacebookSign() => Letter("f", Color.White, Color.Parse("#1877F2"));

    /// <summary>A button with one sign, or with several of which one is seen.</summary>
    public static SceneObject Build(Label text, ButtonStyle style, Action clicked, params SceneObject[] signs)
    {
        text.SmallestSize = text.Size / 2;
        return new(text.Text)
        {
            Area = Popup.Line(140),
            Components = [new Image { Box = style.Box }, new Button { Look = style.Look, TakesEnter = style.TakesEnter, Clicked = new(clicked) }],
            Children = [new("Caption") { Area = Area.Fill(150, 8, 50, 8), Components = [text] }, .. signs],
        };
    }

    static Area Place() => Area.At(Align.Left, Align.Left, 88, 88, 40);

    static SceneObject Letter(string letter, Color color, Color ground) => new(letter)
    {
        Area = Place(),
        Components = [new Image { Box = new(ground) { Radius = 44 }, TakesPointer = false }],
        Children = [new("Letter") { Area = Area.Fill(), Components = [new Label(new(60, color) { Bold = true }) { Text = letter }] }],
    };
}
