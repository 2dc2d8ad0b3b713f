namespace TovraSDK;

/// <summary>Asks where the player lives. Each opening asks the back end for the countries anew.</summary>
public sealed class CountrySelector : Component
{
    static readonly ITovraCustomLogger log = ULogPrefixer.Get<CountrySelector>();

    readonly List<CountryOption> _countryOptionsList = [];
    Country _selectedCountry = new("", "");
    int openings;

    static CountrySelector() => App.OnReset(() => OnCountrySubmitted = OnCancelled = delegate { });

    /// <summary>The back end knows the country now.</summary>
    public static event Action OnCountrySubmitted = delegate { };

    /// <summary>The player doesn't want to say.</summary>
    public static event Action OnCancelled = delegate { };

    /// <summary>Names the chosen country.</summary>
    public required Label selectedCountry { get; init; }

    public required Label errorText { get; init; }

    /// <summary>Opens over the question, for the player to choose.</summary>
    public required SceneObject countryListWindow { get; init; }

    public required SceneObject countryOptionsContainer { get; init; }

    /// <summary>Leaves only the countries in the list that go with what is typed.</summary>
    public required TextInput filterInputField { get; init; }

    public required Template<CountryOption> countryOptionTemplate { get; init; }

    /// <summary>Covers the window while the player has to wait.</summary>
    public required SceneObject loading { get; init; }

    /// <summary>Shows the list.</summary>
    public void OnOpenCountryListButtonPressed()
    {
        filterInputField.Text = errorText.Text = "";
        countryListWindow.Active = true;
    }

    /// <summary>Leaves the countries that go with a text.</summary>
    public void OnFilterValueChanged(string input)
    {
        foreach (var option in _countryOptionsList) option.Object.Active = option.MatchesInput(input);
    }

    /// <summary>Takes the country if no other goes with what is typed.</summary>
    public void OnFilterSubmitted()
    {
        if (_countryOptionsList.FindAll(option => option.Object.Active) is [var only]) only.OnButtonPressed();
    }

    /// <summary>Takes a country, and closes the list.</summary>
    public void OnCountrySelected(Country country)
    {
        _selectedCountry = country;
        selectedCountry.Text = country.name;
        countryListWindow.Active = false;
    }

    /// <summary>Tells the back end, if a country is chosen.</summary>
    public void OnSubmitCountryButtonPressed()
    {
        if (IsValidSubmit()) SubmitCountry(_selectedCountry);
    }

    /// <summary>Whether a country is chosen; if not, the player reads that.</summary>
    public bool IsValidSubmit()
    {
        var isValid = _selectedCountry is { name: not "", code: not "" };
        errorText.Text = isValid ? "" : "Invalid selection.";
        return isValid;
    }

    /// <summary>Closes the list, or leaves without an answer.</summary>
    public void OnBackButtonPressed()
    {
        if (countryListWindow.Active) countryListWindow.Active = false;
        else OnCancelled();
    }

    protected override void Enabled()
    {
        (_selectedCountry, selectedCountry.Text, errorText.Text) = (new("", ""), "Select your Country", "");
        CreateUI();
    }

    protected override void Disabled()
    {
        openings++;
        countryOptionsContainer.DestroyAllChildren();
        _countryOptionsList.Clear();
        countryListWindow.Active = false;
        Object.Active = false;
    }

    // What the back end is asked and told. What it answers after the window was closed is dropped.

    /// <summary>A country, by its name and the code that the back end takes.</summary>
    public readonly record struct Country(string name, string code);

    /// <summary>The names of all countries by their codes, and the code that the player chose before.</summary>
    public readonly record struct CountryResponse(IReadOnlyDictionary<string, object?> CountryList, string? LastCountryCode);

    /// <summary>Reads the back end's answer.</summary>
    public static CountryResponse ParseResultFrom(IReadOnlyDictionary<string, object?> data) => new(
        data.Dictionary("countryDictionary") ?? throw new ArgumentException("'countryDictionary' was missing from the data."), data.Text("lastCountryCode"));

    /// <summary>Fills the list, and chooses the country that the player chose before.</summary>
    public async void CreateUI()
    {
        var opening = openings;
        loading.Active = true;
        try
        {
            var reply = await CloudFunctions.CallHttpsFunctionAsync("tovrasdk-getCountries");
            if (opening != openings) return;
            var (countries, last) = ParseResultFrom(reply.Values);
            foreach (var (code, name) in countries.OrderBy(entry => $"{entry.Value}", StringComparer.CurrentCulture)) AddOption(new($"{name}", code));
            if (!string.IsNullOrEmpty(last)) OnCountrySelected(new($"{countries[last]}", last));
            loading.Active = false;
        }
        catch (Exception e)
        {
            Fail($"Something went wrong with creating country UI: {e}", opening);
        }
    }

    /// <summary>Tells the back end.</summary>
    public async void SubmitCountry(Country country)
    {
        var opening = openings;
        log.Log("Submitted country " + country.name);
        loading.Active = true;
        try
        {
            await CloudFunctions.CallHttpsFunctionAsync("tovrasdk-submitCountry", new() { ["countryCode"] = country.code });
            if (opening != openings) return;
            loading.Active = false;
            OnCountrySubmitted();
        }
        catch (Exception e)
        {
            Fail($"Something went wrong with submitting country code: {e}", opening);
        }
    }

    void AddOption(Country country) => _countryOptionsList.Add(countryOptionTemplate.Spawn(countryOptionsContainer, set: option => option.Setup(country, () => OnCountrySelected(country))));

    void Fail(string reason, int opening)
    {
        if (opening != openings) return;
        log.LogError(reason);
        loading.Active = false;
        Alert.SomethingWentWrong().Show();
    }
}
