namespace TovraSDK;

/// <summary>One country to choose.</summary>
public sealed class CountryOption : Component
{
    Action onClick = delegate { };

    public required Label countryName { get; init; }
    public required Label countryCode { get; init; }

    /// <summary>Shows a country.</summary>
    public void Setup(CountrySelector.Country country, Action onClick)
    {
        (countryName.Text, countryCode.Text, this.onClick) = (country.name, country.code, onClick);
    }

    /// <summary>Whether a text is part of the name or the code, in capitals or not.</summary>
    public bool MatchesInput(string input) =>
        countryName.Text.Contains(input, StringComparison.OrdinalIgnoreCase) || countryCode.Text.Contains(input, StringComparison.OrdinalIgnoreCase);

    /// <summary>The player chooses it.</summary>
    public void OnButtonPressed() => onClick();
}
