/*
 * Tells the app whether the caller can cash out, what the platforms pay in and how the last
 * cash-out stands, and notes when the player has seen it arrive. Both calls start from
 * CashOuts.Of, which may mark a finished cash-out as mailed, so even the one that reads can change
 * what is kept.
 */
namespace Pelmora.Server;

/// <summary>Whether and how the caller may cash out, and how the last cash-out stands.</summary>
static class CashOutConfig
{
    public static Fields Answer(Call call)
    {
        var mine = CashOuts.Of(call);
        var nextAt = mine.NextAt(call.Now);
        // The wait is named before the balance: a cash-out empties the balance, so right after it
        // both reasons can hold.
        var reason = nextAt is not null ? "TOO_SOON" : call.Player.Points < Content.CashOutPoints ? "BELOW_MINIMUM_POINTS" : "NONE";
        // Distinct compares whole records, so a currency on several platforms appears once; two
        // that differ but share a key would make ToDictionary throw.
        return new()
        {
            ["isCashoutAvailable"] = reason is "NONE",
            ["unavailableCashoutCode"] = reason,
            ["nextCashoutAvailableAt"] = nextAt?.ToUnixTimeMilliseconds() ?? 0,
            ["minRequiredPoints"] = Content.CashOutPoints,
            ["exchangeRate"] = 1.0,
            ["bitcoinExchangeRate"] = 1.0,
            ["platforms"] = Content.Platforms.ToDictionary(platform => platform.Key, Describe),
            ["currencies"] = Content.Platforms.SelectMany(platform => platform.Currencies).Distinct().ToDictionary(currency => currency.Key, currency => Describe(currency, call.Player.Points)),
            ["lastCashoutEmails"] = mine.LastEmails,
            ["lightningWalletWhitelist"] = new Fields(),
            ["pendingReviewMessage"] = "Your cash-out is being looked at. Please come back a little later.",
            ["lastCashout"] = mine.Last?.Describe(call.Now) ?? [],
        };
    }

    /// <summary>Remembers that the player has seen that a cash-out is complete.</summary>
    public static Fields MarkSeen(Call call)
    {
        if (CashOuts.Of(call).Last is { } last && last.Id == call.Text("cashoutId") && last.IsComplete(call.Now)) last.IsSeen = true;
        return [];
    }

    static Fields Describe(Platform platform) =>
        new() { ["name"] = platform.Name, ["currencies"] = platform.Currencies.Select(currency => currency.Key) };

    /// <summary>
    /// The amount is for the whole balance: 12345 points at 0.1 each become "1 234.5".
    /// </summary>
    static Fields Describe(Currency currency, int points) =>
        new() { ["name"] = currency.Name, ["symbol"] = currency.Symbol, ["amount"] = currency.AmountFor(points), ["note"] = currency.Note };
}
