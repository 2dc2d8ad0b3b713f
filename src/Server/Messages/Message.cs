namespace Pelmora.Server;

/// <summary>Something that the game tells each player at some time.</summary>
/// <param name="Id">What it is known by, for good.</param>
/// <param name="Type">"gift", "multiplier", "streak", "cashOut", "link" or "news": what its button does.</param>
/// <param name="Icon">The picture beside it.</param>
/// <param name="Title">What it is about.</param>
/// <param name="Text">A sentence or two.</param>
/// <param name="Button">What its button says; without one there is nothing to do about it.</param>
/// <param name="Arrives">Whether it is time for it.</param>
sealed record Message(int Id, string Type, string Icon, string Title, string Text, string Button, Func<Call, bool> Arrives)
{
    /// <summary>The gift or multiplier that it brings.</summary>
    public string Offer { get; init; } = "";

    /// <summary>Where a link leads on this back end.</summary>
    public string Path { get; init; } = "";

    /// <summary>Whether it also pops up by itself after a game.</summary>
    public bool PopsUp { get; init; }

    public static readonly Message[] All =
    [
        new(1, "gift", "gift", "A gift to begin with", "Welcome to the kitchen! Here are your first points.", "Open the gift", _ => true) { Offer = "welcome" },
        new(2, "streak", "crown", "Your streak has begun", "Fill a reward bar every day. Your streak stays, and with it the bonus on all you win.", "See my streak", After(1)),
        new(3, "link", "browser", "Good to know", "Points, party power, quests: the help page tells how it all fits together.", "Read on", After(3)) { Path = "/help-center/android" },
        new(4, "multiplier", "party-power", "Double points!", "For the next 30 minutes, each reward bar brings twice as many points.", "Start now", After(5)) { Offer = "double", PopsUp = true },
        new(5, "news", "mail", "A code for you", "Type SLICE where your account asks for a promo code, and see what happens.", "", After(10)),
        new(6, "link", "dice", "Next from our kitchen", "Tavilo: drop pancake after pancake and build a tower that never ends.", "Have a look", After(15)) { Path = PromotedGame.Tavilo.Path },
        new(7, "gift", "gift", "25 bars filled!", "You are a regular now, and regulars get something extra.", "Open the gift", After(25)) { Offer = "regular", PopsUp = true },
        new(8, "multiplier", "party-power", "Triple points!", "A short one: ten minutes in which each reward bar counts three times.", "Start now", After(60)) { Offer = "triple", PopsUp = true },
        new(9, "cashOut", "cash-out", "Time to cash out", "You have enough points for your first cash-out.", "Cash out", call => call.Player.Points >= Content.CashOutPoints),
        new(10, "news", "profile", "A friend has joined", $"Your link has brought somebody new: {Content.ReferralPoints} points for each of you.", "", call => call.Get<Referral>().Friends > 0),
    ];

    /// <summary>What an account remembers once it has taken what the message brings.</summary>
    public string Thing => $"{Type} {Offer}";

    /// <summary>Whether the caller has had what the message brings, or done what it proposes.</summary>
    public bool IsTaken(Call call) => Type is "cashOut" ? HasCashedOut(call) : Offer is not "" && call.Get<Once>().Has(Thing);

    /// <summary>What its page asks the game to do when the button is pressed.</summary>
    public Fields Action(Call call) => Type switch
    {
        "gift" => new() { ["action"] = "redeemTovraPointsGift", ["giftId"] = Offer },
        "multiplier" => new() { ["action"] = "activateMultiplier", ["multiplierId"] = Offer },
        "streak" => new() { ["action"] = "openStreakWindow" },
        "cashOut" => new() { ["action"] = "launchSequence", ["auth"] = true, ["goToCashOut"] = true },
        _ => new() { ["action"] = "openExternal", ["link"] = call.AddressOf(Path) },
    };

    static bool HasCashedOut(Call call) => call.Get<CashOuts>().Last is not null;

    /// <summary>Once the player has filled so many reward bars.</summary>
    static Func<Call, bool> After(int bars) => call => call.Player.AllLevels >= bars;
}
