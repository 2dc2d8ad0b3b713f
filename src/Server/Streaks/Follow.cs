namespace Pelmora.Server;

/// <summary>A page of ours that brings points to whoever visits it. The app knows it by its name.</summary>
sealed record FollowOffer(string Network, int Points)
{
    /// <summary>What an account remembers of the reward.</summary>
    public string Thing => "page " + Network;

    public static FollowOffer? Find(string? network) => Array.Find(Content.FollowOffers, offer => offer.Network == network);
}

/// <summary>The thanks that an account is owed for a visit.</summary>
sealed class Follow() : AccountRecord<Follow>("follow")
{
    /// <summary>The page for whose reward the player hasn't been thanked yet.</summary>
    public string? Unannounced { get; set; }

    /// <summary>The caller has opened the page on offer, which pays once.</summary>
    public static Fields Reward(Call call)
    {
        var offer = FollowOffer.Find(call.Text("followNetwork")) ?? throw new CallFailed(FunctionError.InvalidArgument, "There is no such page.");
        if (call.Get<Once>().Take(offer.Thing))
        {
            call.Book("Visits to our pages", offer.Points);
            call.Get<Follow>().Unannounced = offer.Network;
        }
        return [];
    }

    /// <summary>The caller has been thanked.</summary>
    public static Fields Announce(Call call)
    {
        var follow = call.Get<Follow>();
        if (follow.Unannounced == call.Text("followNetwork")) follow.Unannounced = null;
        return [];
    }

    /// <summary>The points are in the account's balance by now, and nobody is thanked for them any more.</summary>
    public override void TakeFrom(Follow guest) => guest.Unannounced = null;

    /// <summary>Adds to a reply what is on offer and what is to be announced.</summary>
    public static Fields AddTo(Fields reply, Call call)
    {
        var offer = Array.Find(Content.FollowOffers, offer => !call.Get<Once>().Has(offer.Thing));
        var reward = FollowOffer.Find(call.Get<Follow>().Unannounced);
        reply["followNetwork"] = offer?.Network ?? "";
        reply["followTovraReward"] = offer?.Points ?? 0;
        reply["notifyRewardFollowNetwork"] = reward?.Network ?? "";
        reply["notifyRewardFollowTovraReward"] = reward?.Points ?? 0;
        return reply;
    }
}
