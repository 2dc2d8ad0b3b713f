using System.Globalization;

namespace Pelmora.Server;

/// <summary>What the player wants for the points.</summary>
sealed record Order(Platform Platform, Currency Currency)
{
    const CompareOptions AnyCase = CompareOptions.IgnoreCase | CompareOptions.IgnoreNonSpace;

    /// <summary>What a code confirms that was asked for with this order, and with no other.</summary>
    public CodeUse Confirmation(string email) => new($"cash-out {Platform.Name} {Currency.Name}", $"It confirms your cash-out to {email}.");

    /// <summary>Reads what a call names; fails when it isn't on offer.</summary>
    public static Order Read(Call call)
    {
        // The app sends the name in capitals, and in Turkish those of "i" have a dot.
        var platform = Content.Platforms.FirstOrDefault(platform => string.Compare(platform.Name, call.Text("transferVia"), CultureInfo.InvariantCulture, AnyCase) == 0);
        return platform?.Currencies.FirstOrDefault(currency => currency.Symbol == call.Text("currency")) is { } currency
            ? new(platform, currency) : throw new CallFailed(FunctionError.InvalidArgument, "No cash-out is paid this way.");
    }

    /// <summary>Whether a cash-out is what was ordered.</summary>
    public bool IsPaidBy(CashOut paid, string email) => (paid.Platform, paid.Currency, paid.Email) == (Platform.Name, Currency.Name, email);
}
