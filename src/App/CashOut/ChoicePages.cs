namespace Pelmora.CashOut;

/// <summary>Where the points go, and then in what: a list each. The second one comes while the page behind it turns already.</summary>
sealed class ChoicePages
{
    const float RowWidth = 860, RowHeight = 156, Way = 220, Leaving = 0.07f;

    public ChoicePages()
    {
        Platforms = Choices();
        Currencies = Choices();
        Page = new("Platforms") { Active = false, Area = Area.Fill(), Children = [List(Looks.Title.Label("Where shall they go?", Popup.Line(92)), Platforms, Sheet.Note())] };
        Panel = new("Currencies")
        {
            Active = false,
            Area = Area.Column(Canvas.Reference.X),
            Children =
            [
                List(new("Title") { Area = Popup.Line(92), Components = [Platform] }, Looks.Body.Label("What shall your points become?", Popup.Line(50)), Currencies, Sheet.Note()),
                Back,
            ],
        };
    }

    public SceneObject Page { get; }

    public SceneObject Panel { get; }

    public SceneObject Platforms { get; }

    public SceneObject Currencies { get; }

    /// <summary>Names the platform above its currencies.</summary>
    public Label Platform { get; } = new(Looks.Title);

    public SceneObject Back { get; } = Sheet.Back();

    public static Template<TovraSDK.Platform> PlatformRow { get; } = new(() =>
    {
        var name = new Label(Looks.Strong with { Size = 46 }) { Align = Align.Left };
        return Row("Platform", "cash-out", name, new TovraSDK.Platform { platformName = name }, Line(name, 60));
    });

    public static Template<Currency> CurrencyRow { get; } = new(() =>
    {
        Label name = new(Looks.Strong with { Size = 46 }) { Align = Align.Left }, symbol = new(Looks.Caption with { Bold = true }) { Align = Align.Left },
            amount = new(Looks.Strong with { Size = 46, Color = Looks.Accent }) { Align = Align.Right }, note = new(Looks.Caption with { Size = 30 }) { Align = Align.Left };
        var it = new Currency { currencyName = name, currencySymbol = symbol, currencyAmount = amount, currencyNote = note };
        var worth = Line(name, 60);
        worth.Add(new("Amount") { Area = Area.Fill(), Components = [amount] });
        return Row("Currency", "coin", name, it, worth, Line(symbol, 38), Line(note, 40));
    });

    /// <summary>The platforms come one after the other.</summary>
    public Timeline Offer() => new Timeline().At(0, () => InTurn.Come(Platforms, after: 0.12f));

    /// <summary>Lets the currencies take the place of the pages, make way for them and return.</summary>
    /// <param name="pages">All other pages, which turn in the meantime.</param>
    /// <param name="becomes">Says what the points become; seen once that is chosen.</param>
    /// <param name="returned">Hears that the player thinks better of it.</param>
    public Animator Over(SceneObject pages, SceneObject becomes, Action returned) => Animator.InRealTime(
        new State("Closed").To("Open", "OpenCurrency"),
        new State("Open", Come(pages, from: Way)).To("Chosen", "NextPage"),
        new State("Chosen", Panel.FadeTo(0, Leaving).Then(Panel.SwitchTo(false)).At(0, becomes.SwitchTo(true))
            .At(Leaving, pages.FadeTo(1, 0.2f)).At(Leaving, pages.MoveToX(0, 0.3f, Ease.OutCubic, from: Way))).To("Open again", "Return").To("Open", "OpenCurrency"),
        new State("Open again", Come(pages, from: -Way).At(0, becomes.SwitchTo(false)).At(0, returned)).To("Chosen", "NextPage"));

    Timeline Come(SceneObject pages, float from) => pages.FadeTo(0, Leaving)
        .At(0, () => InTurn.Come(Currencies, after: Leaving)).At(Leaving, Panel.SwitchTo(true)).At(Leaving, Panel.FadeTo(1, 0.2f, from: 0)).At(Leaving, Panel.MoveToX(0, 0.3f, Ease.OutCubic, from: from));

    static SceneObject List(params SceneObject[] content) => new("List")
    {
        Area = Area.Fill(0, Sheet.Head, 0, 0),
        Components = [new Column { Spacing = 30, Align = Align.Top }],
        Children = content,
    };

    static SceneObject Choices() => new("Choices") { Area = Area.Center(RowWidth, 100), Components = [new Column { Spacing = 28 }, new FitToContent()] };

    static SceneObject Line(Label text, float height) => new("Line") { Area = Area.Center(100, height), Components = [text] };

    static SceneObject Row(string name, string icon, Label title, Component labels, params SceneObject[] lines)
    {
        var picture = Icons.Icon(icon, Area.At(Align.Left, Align.Center, 100, 100, 92));
        return new(name)
        {
            Area = Area.Center(RowWidth, RowHeight),
            Components = [new Image { Box = Looks.QuietButton.Box }, new Button(), labels, new NamedIcon { Name = title, Picture = picture.Get<Image>()! }],
            Children =
            [
                picture,
                new("Lines") { Area = Area.Fill(170, 0, 110, 0), Components = [new Column { StretchesWidth = true }], Children = lines },
                Icons.Arrow(),
            ],
        };
    }
}
