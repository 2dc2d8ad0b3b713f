namespace Pelmora.CashOut;

/// <summary>Asks where the player lives, with a list of all countries that can be searched.</summary>
static class CountryWindow
{
    const float ListHeight = 980, RowHeight = 100, Fade = 90;

    // The colour of the panel where the list ends.
    static readonly Color ground = Color.Mix(Looks.Card.Fill, Looks.Panel, 0.85f);

    static readonly Template<CountryOption> row = new(() =>
    {
        CountryOption it = new()
        {
            countryName = new(Looks.Strong) { Align = Align.Left, SmallestSize = 26 },
            countryCode = new(Looks.Caption with { Bold = true }) { Align = Align.Right },
        };
        return new("Country")
        {
            Area = Popup.Line(RowHeight),
            Components = [new Image { Box = Looks.QuietButton.Box }, new Button { Clicked = new(it.OnButtonPressed) }, it],
            Children =
            [
                new("Name") { Area = Area.Fill(34, 0, 110, 0), Components = [it.countryName] },
                new("Code") { Area = Area.Fill(0, 0, 34, 0), Components = [it.countryCode] },
            ],
        };
    });

    /// <summary>The window, closed. It asks the back end as soon as it opens.</summary>
    public static SceneObject Build()
    {
        CountrySelector it = null!;
        Label chosen = new(Looks.Strong) { Align = Align.Left, SmallestSize = 26 }, error = new(Looks.Wrong);
        var none = Looks.Body.Label("No country has that in its name.", Area.Top(-50, Popup.Inner, 60));
        none.Active = false;
        var options = new SceneObject("Countries")
        {
            Area = new() { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One, Pivot = Align.Top, Extra = default },
            Components = [new Column { Spacing = 16, Padding = new(0, 0, 0, Fade / 2), Align = Align.Top }, new FitToContent()],
        };
        var filter = new TextInput
        {
            Style = Looks.Input, Placeholder = "Search",
            Changed = new(text => it.OnFilterValueChanged(text), _ => none.Active = options.Children.All(country => !country.Active)),
            Submitted = new(() => it.OnFilterSubmitted()),
        };
        var list = Popup.Over("Country list",
            new("Search") { Area = Popup.Line(112), Components = [filter] },
            new("View") { Area = Popup.Line(ListHeight), Components = [new ScrollView { Content = options }], Children = [options, End(), none] },
            Looks.QuietButton.Button("Back", Popup.Line(120), () => it.OnBackButtonPressed()).OnEscape());
        var window = Popup.Over("Country",
            Icons.Icon("globe", Popup.Line(150)),
            Popup.Text("Title", new(Looks.Title) { Text = "Where do you live?" }),
            Popup.Text("Text", new(Looks.Body) { Text = "We ask this only once." }),
            new("Choose")
            {
                Area = Popup.Line(120),
                Components = [new Image { Box = Looks.Input.Box }, new Button { Clicked = new(Open) }],
                Children = [new("Chosen") { Area = Area.Fill(36, 0, 110, 0), Components = [chosen] }, Icons.Arrow(turn: 90)],
            },
            new("Error") { Area = Popup.Line(40), Components = [error] },
            Sheet.Next("Continue", GoOn),
            Looks.QuietButton.Button("Cancel", Popup.Line(120), () => it.OnBackButtonPressed()).OnEscape());
        var waiting = WaitingWindow.Build();
        it = new()
        {
            selectedCountry = chosen, errorText = error, countryListWindow = list, countryOptionsContainer = options, filterInputField = filter,
            countryOptionTemplate = row, loading = waiting,
        };
        window.Add(it);
        window.Add(list);
        window.Add(waiting);
        return window;

        void Open()
        {
            it.OnOpenCountryListButtonPressed();
            Focus.Set(filter);
        }

        void GoOn()
        {
            if (it.IsValidSubmit()) it.OnSubmitCountryButtonPressed();
            else Open(); // No country is chosen yet.
        }
    }

    /// <summary>Lets the list fade at its lower edge: there is more.</summary>
    static SceneObject End() => new("End")
    {
        Area = Area.Bottom(Fade / 2, Popup.Inner, Fade),
        Components = [new Image { Box = new(ground.WithAlpha(0)) { FillBelow = ground }, TakesPointer = false }],
    };
}
