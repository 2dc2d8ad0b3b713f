using System.Globalization;

namespace Pelmora.Server;

/// <summary>A cash-out, with all that the app shows of it, since names and rates may change later.</summary>
sealed class CashOut : Kept
{
    public string Id { get; set; } = "";

    /// <summary>What it took from the balance.</summary>
    public int Points { get; set; }

    public DateTimeOffset At { get; set; }

    /// <summary>How long it is on its way.</summary>
    public TimeSpan Takes { get; set; }

    public string Platform { get; set; } = "";

    public string Currency { get; set; } = "";

    public string Symbol { get; set; } = "";

    public string Amount { get; set; } = "";

    /// <summary>Who hears of it: the owner of the platform's account or, with Lightning, of this one.</summary>
    public string Email { get; set; } = "";

    /// <summary>With Lightning, what a wallet claims it by.</summary>
    public string Invoice { get; set; } = "";

    /// <summary>With Lightning, the wallet that the player chose.</summary>
    public string WalletId { get; set; } = "";

    /// <summary>Whether the mail about its completion has been sent.</summary>
    public bool IsMailed { get; set; }

    /// <summary>Whether the player has seen in the app that it is complete.</summary>
    public bool IsSeen { get; set; }

    /// <summary>Whether it has arrived. Once somebody has been told so, a clock that is set back changes nothing.</summary>
    public bool IsComplete(DateTimeOffset now) => IsMailed || now >= At + Takes;

    /// <summary>Whether a wallet can still claim it, so that the player can cancel it, too.</summary>
    public bool IsClaimable(DateTimeOffset now) => Invoice is not "" && !IsComplete(now);

    /// <summary>What the app reads: texts only, but for the last one.</summary>
    public Fields Describe(DateTimeOffset now) => new()
    {
        ["cashoutId"] = Id,
        ["status"] = IsComplete(now) ? "COMPLETE" : IsClaimable(now) ? "PENDING_LIGHTNING" : "PENDING",
        ["cashoutEmail"] = Email,
        ["amountBtc"] = "0",
        ["fundsSentAt"] = At.ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture),
        ["cryptoName"] = Currency,
        ["cryptoSymbol"] = Symbol,
        ["cryptoAmount"] = Amount,
        ["transferVia"] = Platform,
        ["lnurl"] = Invoice,
        ["walletId"] = WalletId,
        ["userInAppNotified"] = IsSeen,
    };
}
