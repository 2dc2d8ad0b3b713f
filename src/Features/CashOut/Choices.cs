namespace TovraSDK;

/// <summary>One platform to choose.</summary>
public sealed class Platform : Component
{
    public required Label platformName { get; init; }

    public void SetPlatformName(string text) => platformName.Text = text;
}

/// <summary>One currency to choose, with what the balance becomes in it.</summary>
public sealed class Currency : Component
{
    public required Label currencyName { get; init; }
    public required Label currencySymbol { get; init; }
    public required Label currencyAmount { get; init; }

    /// <summary>Says how the currency differs from others.</summary>
    public required Label currencyNote { get; init; }

    public void SetCurrencyName(string text) => currencyName.Text = text;

    /// <summary>Sets the symbol, which is seen unless it only repeats the name.</summary>
    public void SetCurrencySymbol(string text)
    {
        currencySymbol.Text = text;
        currencySymbol.Object.Active = !text.Equals(currencyName.Text, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>Sets what the back end tells of the currency, if it does.</summary>
    public void SetWorth(string amount, string note)
    {
        (currencyAmount.Text, currencyNote.Text) = (amount, note);
        currencyNote.Object.Active = note != "";
    }
}
