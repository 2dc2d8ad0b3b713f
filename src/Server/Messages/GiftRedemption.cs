namespace Pelmora.Server;

/// <summary>Points that come with a message.</summary>
sealed record Gift(string Id, int Points);

/// <summary>The caller opens a gift: once.</summary>
static class GiftRedemption
{
    public static Fields Answer(Call call)
    {
        if (Array.Find(Content.Gifts, gift => gift.Id == call.Text("giftId")) is not { } gift) return Refusal("Expired");
        if (Inbox.Take(call, "gift", gift.Id) is not true and var before) return Refusal(before is null ? "Expired" : "AlreadyRedeemed");
        call.Book("Gifts", gift.Points);
        return new() { ["action"] = "Redeemed", ["tovraPoints"] = gift.Points };
    }

    static Fields Refusal(string why) => new() { ["action"] = why };
}
