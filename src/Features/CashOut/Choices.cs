namespace TovraSDK;

/// <summary>One platform to choose.</summary>
public sealed class Platform : Component
{
    public required Label platformName { get; init; }

    public void SetPlatformName(string text) => platformName.Text = text;
}

/// <summary>One currency to choose.</summary>
public sealed class Currency : Component
{
    public required Label currencyName { get; init; }
    public required Label currencySymbol { get; init; }

    public void SetCurrencyName(string text) => currencyName.Text = text;

    /// <summary>Sets the symbol, which is seen unless it only repeats the name.</summary>
    public void SetCurrencySymbol(string text)
    {
        currencySymbol.Text = text;
        currencySymbol.Object.Active = !text.Equals(currencyName.Text, StringComparison.OrdinalIgnoreCase);
    }
}
