namespace Pelmora.Server;

/// <summary>Whether the caller may cash out, and how.</summary>
static class CashOut
{
    public static Fields Answer(Call call)
    {
        var enough = call.Player.Points >= Content.CashOutPoints;
        return new()
        {
            ["isCashoutAvailable"] = enough,
            ["unavailableCashoutCode"] = enough ? "NONE" : "BELOW_MINIMUM_POINTS",
            ["nextCashoutAvailableAt"] = 0,
            ["minRequiredPoints"] = Content.CashOutPoints,
            ["exchangeRate"] = 1.0,
            ["bitcoinExchangeRate"] = 1.0,
            ["platforms"] = Content.Platforms,
            ["currencies"] = Content.Currencies,
            ["lastCashoutEmails"] = new Fields(),
            ["lightningWalletWhitelist"] = new Fields(),
            ["pendingReviewMessage"] = "Your cash-out is being looked at. Please come back a little later.",
            ["lastCashout"] = new Fields(),
        };
    }
}
