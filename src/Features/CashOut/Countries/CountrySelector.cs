namespace TovraSDK;

/// <summary>Asks where the player lives. Each opening asks the back end for the countries anew.</summary>
public sealed partial class CountrySelector : Component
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

    /// <inheritdoc/>
    protected override void Enabled()
    {
        (_selectedCountry, selectedCountry.Text, errorText.Text) = (new("", ""), "Select your Country", "");
        CreateUI();
    }

    /// <inheritdoc/>
    protected override void Disabled()
    {
        openings++;
        countryOptionsContainer.DestroyAllChildren();
        _countryOptionsList.Clear();
        countryListWindow.Active = false;
        Object.Active = false;
    }
}
