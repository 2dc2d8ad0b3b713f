namespace TovraSDK;

/// <summary>How much the player has, and what that becomes.</summary>
public sealed record PayoutValue
{
    /// <summary>The balance.</summary>
    public required Label PointsAmount { get; init; }

    /// <summary>What the balance becomes, between the two lines that explain it.</summary>
    public required Label BitcoinAmount { get; init; }

    public required Label TopLabel { get; init; }
    public required Label BottomLabel { get; init; }

    /// <summary>Shows what the balance is worth in bitcoins.</summary>
    public void ShowBitcoins(string? amount) => (TopLabel.Text, BitcoinAmount.Text, BottomLabel.Text) = ("VALUE", $"{amount ?? "0"} BTC", "BITCOIN");

    /// <summary>Shows what the balance becomes, as far as that is known.</summary>
    public void Show(CashOut.CashoutCurrency currency) => (TopLabel.Text, BitcoinAmount.Text, BottomLabel.Text) =
        ("CONVERT TO", currency.Worth.ToUpperInvariant(), currency.amount == "" ? "CONVERSION RATE MAY VARY" : "FOR ALL YOUR POINTS");
}
