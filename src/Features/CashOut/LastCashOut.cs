using System.Globalization;

namespace TovraSDK;

/// <summary>
/// The player's last cash-out. It has no text form, because whoever holds its <see cref="CashOutLnUrl"/> can take the money.
/// </summary>
public sealed class LastCashOut(string? cashOutEmail, string? status, string? cryptoName, string? cryptoSymbol, string? cryptoAmount,
    string? amountBTC, DateTime date, string? cashOutID, bool userNotified, string? platform, string? cashOutLnUrl, string? walletId)
{
    /// <summary>There was none.</summary>
    public static LastCashOut Empty { get; } = new("", "", "", "", "", "", DateTime.UnixEpoch, "", false, "", "", "");

    /// <summary>Where it went.</summary>
    public string? CashOutEmail => cashOutEmail;

    /// <summary>PENDING, PENDING_LIGHTNING, or anything else when it is processed.</summary>
    public string? Status => status;

    /// <summary>Whether it hasn't arrived yet.</summary>
    public bool IsOnItsWay => status is "PENDING" || WaitsForWallet;

    /// <summary>Whether it hasn't arrived because a Lightning wallet still has to claim it.</summary>
    public bool WaitsForWallet => status is "PENDING_LIGHTNING";

    public string? AmountBTC => amountBTC;

    /// <summary>When the funds were sent, in local time.</summary>
    public DateTime Date => date;

    public string? CashOutID => cashOutID;

    /// <summary>Whether the player has been told in the app.</summary>
    public bool UserNotified => userNotified;

    public string? CryptoName => cryptoName;

    public string? CryptoSymbol => cryptoSymbol;

    public string? CryptoAmount => cryptoAmount;

    /// <summary>The way of payment.</summary>
    public string? Platform => platform;

    /// <summary>Whether it went to a wallet and not to an account.</summary>
    public bool IsLightning => platform == CashOut.CashoutPlatform.Lightning;

    /// <summary>With it a Lightning wallet takes the money; never to be logged.</summary>
    public string? CashOutLnUrl => cashOutLnUrl;

    /// <summary>The Lightning wallet that the player chose.</summary>
    public string? WalletId => walletId;

    /// <summary>Reads the last cash-out; no entries mean there was none.</summary>
    public static LastCashOut From(IReadOnlyDictionary<string, object?>? data)
    {
        if (data is null or { Count: 0 }) return Empty;
        var sentAt = long.Parse(data.Text("fundsSentAt") ?? "0", CultureInfo.InvariantCulture);
        var last = new LastCashOut(data.Text("cashoutEmail"), data.Text("status"), data.Text("cryptoName"), data.Text("cryptoSymbol"),
            data.Text("cryptoAmount"), data.Text("amountBtc"), App.LocalTime(DateTimeOffset.FromUnixTimeMilliseconds(sentAt)), data.Text("cashoutId"),
            data.GetValueOrDefault("userInAppNotified") is not null && data.RequiredFlag("userInAppNotified"),
            data.Text("transferVia"), data.Text("lnurl"), data.Text("walletId"));
        Log.Info($"LastCashOut: {last.Status}, {last.CryptoAmount} {last.CryptoName} ({last.CryptoSymbol}) via {last.Platform} on {last.Date:d}");
        return last;
    }
}
