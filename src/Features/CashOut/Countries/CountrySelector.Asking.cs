namespace TovraSDK;

// What the back end is asked and told. What it answers after the window was closed is dropped.
public sealed partial class CountrySelector
{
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
