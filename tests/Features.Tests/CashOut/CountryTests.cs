/*
 * Walks through the page on which a player picks a country: loading the list, filtering it,
 * choosing, submitting and leaving. Build assembles the page with a row template and puts it into
 * the kept scene, and CloudRun answers the request for countries with a dictionary the test holds
 * on to. Switching the page object off and on counts as closing and reopening it, which makes it
 * ask again.
 */
using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Features.Tests;

public class CountryTests
{
    /// <summary>
    /// Handed out as the same object at each call, so an entry added later is part of the next
    /// answer.
    /// </summary>
    readonly Reply answer = new() { ["countryDictionary"] = new Reply { ["DE"] = "Germany", ["AT"] = "Austria", ["SE"] = "Sweden" } };

    [Fact]
    public void ACountryIsFoundByItsNameOrItsCode()
    {
        using var run = new CloudRun(instead: name => name == "tovrasdk-getCountries" ? answer : null);
        var (it, list) = Build();
        // Closed and opened again before the first answer has come.
        it.Object.Active = false;
        it.Object.Active = true;
        run.App.Until(() => !it.loading.Active);
        // Leaves time for an answer to the first opening, which must not add the countries a
        // second time.
        run.App.Run(1);
        // Sorted by name, although the answer lists Germany first.
        Assert.Equal("Austria Germany Sweden", Seen());
        Assert.Equal("Select your Country", it.selectedCountry.Text);
        it.OnSubmitCountryButtonPressed();
        Assert.Equal("Invalid selection.", it.errorText.Text);

        it.OnOpenCountryListButtonPressed();
        // Case does not matter, and code or name may match: "de" finds Germany by its code and
        // Sweden by the letters inside its name. "AT" fits only the code of Austria, and an empty
        // text brings back all rows.
        foreach (var (typed, seen) in new[] { ("de", "Germany Sweden"), ("AT", "Austria"), ("x", ""), ("", "Austria Germany Sweden") })
        {
            it.OnFilterValueChanged(typed);
            Assert.Equal(seen, Seen());
        }
        var (sent, left) = (0, 0);
        CountrySelector.OnCountrySubmitted += () => sent++;
        CountrySelector.OnCancelled += () => left++;
        // With the list open, going back closes just the list. The same button leaves the page
        // further down, when the list is already closed.
        it.OnBackButtonPressed();
        Assert.Equal((false, 0), (it.countryListWindow.Active, left));
        // Choosing a row makes the submission valid that was refused above.
        list.Children[1].Get<CountryOption>()!.OnButtonPressed();
        it.OnSubmitCountryButtonPressed();
        run.App.Until(() => sent == 1);
        it.OnBackButtonPressed();
        Assert.Equal(1, left);

        // The back end remembers the country.
        answer["lastCountryCode"] = "DE";
        it.Object.Active = false;
        it.Object.Active = true;
        // The remembered country is selected as soon as the list has loaded, and can be submitted
        // without another choice.
        run.App.Until(() => it.selectedCountry.Text == "Germany");
        Assert.True(it.IsValidSubmit());

        // Skips inactive rows, since filtering hides rows and keeps them in the list.
        string Seen() => string.Join(' ', list.Children.Where(row => row.Active).Select(row => row.Get<CountryOption>()!.countryName.Text));
    }

    static (CountrySelector, SceneObject) Build()
    {
        SceneObject list = new("List"), loading = new("Loading");
        var it = new CountrySelector
        {
            selectedCountry = new(), errorText = new(), countryListWindow = new("Window") { Active = false }, countryOptionsContainer = list, filterInputField = new(), loading = loading,
            countryOptionTemplate = new(() => new("Row") { Components = [new CountryOption { countryName = new(), countryCode = new() }] }),
        };
        // Added after the fields are set, because the page starts loading as soon as the app
        // steps.
        Scenes.Kept.Add(new SceneObject("Country") { Components = [it], Children = [it.countryListWindow, list, loading] });
        return (it, list);
    }
}
