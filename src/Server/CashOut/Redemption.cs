using System.Globalization;
using System.Security.Cryptography;

namespace Pelmora.Server;

/// <summary>Pays the caller's whole balance out, in play values. Who asks again finds the first cash-out, and pays nothing.</summary>
static class Redemption
{
    /// <summary>Pays at once where nothing is left to be confirmed.</summary>
    public static Fields Answer(Call call)
    {
        var order = Order.Read(call);
        if (Refusal(call) is { } refusal) return ActionReply.Of(refusal);
        var mine = CashOuts.Of(call);
        var email = order.Platform.IsLightning ? call.Caller.Email ?? "" : EmailAddress.Read(call.Text("email"));
        if (email is null) return ActionReply.Of("invalidEmail");
        if (mine.Country is null) return ActionReply.Of("countryVerification");
        if (order.Platform.IsLightning || mine.ConfirmedEmails.Contains(email)) return Pay(call, order, email);
        mine.AskedEmail = email;
        return Codes.Ask(call, order.Confirmation(email), email, "cashoutEmailVerification");
    }

    /// <summary>Pays to the address that was asked for, once its code is right.</summary>
    public static Fields Confirm(Call call)
    {
        var order = Order.Read(call);
        var mine = CashOuts.Of(call);
        if (mine.AskedEmail is not { } email) return ActionReply.Of("internalError");
        if (mine.NextAt(call.Now) is not null && order.IsPaidBy(mine.Last!, email)) return Created(mine.Last!); // It has been done, but the answer got lost.
        if (Codes.Refuse(call, order.Confirmation(email), email) is { } wrong) return wrong;
        mine.ConfirmedEmails.Add(email);
        return Refusal(call) is null ? Pay(call, order, email) : ActionReply.Of("internalError");
    }

    /// <summary>Gives the points back as long as no wallet has claimed the cash-out.</summary>
    public static Fields Cancel(Call call)
    {
        var mine = CashOuts.Of(call);
        if (mine.Last is not { } last || !last.IsClaimable(call.Now)) return new() { ["status"] = "NOTHING_PENDING" };
        call.Book($"Canceled: {last.Amount} {last.Currency}", last.Points);
        (mine.Last, mine.Previous) = (mine.Previous, null);
        return new() { ["status"] = "SUCCESS", ["refundedPoints"] = last.Points.ToString(CultureInfo.InvariantCulture) };
    }

    /// <summary>Why the caller can't have a cash-out now, if so.</summary>
    static string? Refusal(Call call) =>
        call.Caller.Device is not null ? "unavailable" // Whoever uses a guest's device is that guest.
        : CashOuts.Of(call).NextAt(call.Now) is not null ? "tooSoon"
        : call.Player.Points < Content.CashOutPoints ? "belowMinimumPoints" : null;

    static Fields Pay(Call call, Order order, string email)
    {
        var (mine, player) = (CashOuts.Of(call), call.Player);
        var paid = new CashOut
        {
            Id = Guid.NewGuid().ToString("N"),
            Points = player.Points,
            At = call.Now,
            Takes = order.Platform.Takes,
            Platform = order.Platform.Name,
            Currency = order.Currency.Name,
            Symbol = order.Currency.Symbol,
            Amount = order.Currency.AmountFor(player.Points),
            Email = email,
            Invoice = order.Platform.IsLightning ? "PELMORA-PLAY-INVOICE-" + RandomNumberGenerator.GetString("ABCDEFGHJKLMNPQRSTUVWXYZ23456789", 20) : "",
            WalletId = call.Text("walletId"),
        };
        call.Book($"Cash-out: {paid.Amount} {paid.Currency}", -player.Points);
        (mine.Last, mine.Previous) = (paid, mine.Last);
        if (!order.Platform.IsLightning) mine.LastEmails[order.Platform.Key] = email;
        return Created(paid);
    }

    static Fields Created(CashOut paid) => new(ActionReply.Of("cashoutCreated")) { ["lnurl"] = paid.Invoice };
}
