namespace Pelmora.Server;

/// <summary>A word that brings points.</summary>
sealed record PromoCode(string Word, int Points);

/// <summary>The caller redeems a code: a word that we have told players, or what the link of another player carries.</summary>
static class CodeRedemption
{
    public static Fields Answer(Call call)
    {
        var code = call.Text("buid").Trim().ToUpperInvariant();
        return Array.Find(Content.PromoCodes, promo => promo.Word == code) is { } promo ? Redeem(call, promo) : Refer(call, code);
    }

    static Fields Redeem(Call call, PromoCode promo)
    {
        if (!call.Get<Once>().Take("code " + promo.Word)) return Refuse(call, "code " + promo.Word, "ALREADY_ACTIVATED");
        call.Book("Promo codes", promo.Points);
        return Reply("SUCCESS", promo.Points);
    }

    /// <summary>Pays both players, once for each new one.</summary>
    static Fields Refer(Call call, string token)
    {
        if (Referral.Owner(call, token) is not { } friend) return Reply("BUID_NOT_FOUND");
        if (friend.Uid == call.Caller.Uid || friend.Uid == call.Player.MovedTo) return Reply("SELF_REFER");
        if (!call.Get<Once>().Take("referral")) return Refuse(call, "referral", "ALREADY_REFERRED");
        call.Book("Invitations", Content.ReferralPoints);
        call.Book(friend, "Invitations", Content.ReferralPoints);
        call.Get<Referral>(friend).Friends++;
        return Reply("SUCCESS", Content.ReferralPoints);
    }

    /// <summary>Nobody reads that they have had what they never had: a guest whose account took over is refused that, too.</summary>
    static Fields Refuse(Call call, string thing, string reason) => Reply(call.Get<Once>().Taken.Contains(thing) ? reason : "UNKNOWN");

    static Fields Reply(string code, int points = 0) => new() { ["code"] = code, ["points"] = points };
}
