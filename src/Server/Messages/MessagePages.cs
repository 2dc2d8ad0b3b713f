namespace Pelmora.Server;

/// <summary>The pages of the notification centre. What a player has seen there is no longer new.</summary>
static class MessagePages
{
    /// <summary>Has the game ask for the number of new messages, which has changed.</summary>
    static readonly Fields update = new() { ["action"] = "updateUserRewardConfig" };

    /// <summary>Lets the game's back button lead from a single message to all of them.</summary>
    static readonly Fields back = new() { ["action"] = "setBackButton", ["visible"] = true, ["redirectToDashboard"] = true };

    /// <summary>All messages.</summary>
    public static Page All(Call call)
    {
        var messages = Inbox.Open(call);
        Html[] cards = [.. messages.Select((message, place) => Card(call, message, place))];
        call.Get<Inbox>().Read.UnionWith(messages.Select(message => message.Id));
        if (cards is not []) return GamePage.Of("Messages", Html.Of($"{cards}{GamePage.End("That's all for now")}"), messages: update);
        return GamePage.Of("Messages", Html.Of($"""
            {GamePage.Sign("mail")}
            <h1>All quiet</h1>
            <p>Gifts and news will be here as soon as there are some. Fill a few reward bars meanwhile!</p>
            """), isSingle: true);
    }

    /// <summary>The message that a notification is about; all of them when it is gone.</summary>
    public static Page Pushed(Call call, string id)
    {
        if (Find(call, id) is not { } message) return All(call);
        call.Get<Inbox>().Read.Add(message.Id);
        return GamePage.Of(message.Title, Single(call, message), isSingle: true, update, back);
    }

    /// <summary>A message that has popped up by itself; with "popupSeen" it won't again.</summary>
    public static Page Popup(Call call, string id)
    {
        if (Find(call, id) is not { } message)
        {
            return GamePage.Of("Gone", Html.Of($"<h1>Too late</h1><p>This message has ended.</p>{GamePage.Button("Go on", new() { ["action"] = "close" })}"), isSingle: true, update);
        }
        if (call.Text("popupSeen") is "true") call.Get<Inbox>().Read.Add(message.Id);
        return GamePage.Of(message.Title, Single(call, message), isSingle: true, update);
    }

    static Message? Find(Call call, string id) => Inbox.Open(call).Find(message => $"{message.Id}" == id);

    static Html Card(Call call, Message message, int place) => Html.Of($"""
        <section class="card message" style="--place:{place}">
        {GamePage.Icon(message.Icon)}
        <p class="quiet{(Inbox.IsNew(call, message) ? " new" : "")}">{Day.Name(call.Player.DayOf(call.Get<Inbox>().Arrived[message.Id]), call.Player.Day)}</p>
        <h2>{message.Title}</h2>
        <p>{message.Text}</p>
        <div>{Way(call, message, message.Offer is "" ? "second" : "")}</div>
        </section>
        """);

    static Html Single(Call call, Message message) => Html.Of($"""
        {GamePage.Sign(message.Icon)}
        <h1>{message.Title}</h1>
        <p>{message.Text}</p>
        {Way(call, message, "")}
        """);

    /// <summary>What the player can do about a message.</summary>
    static Html Way(Call call, Message message, string look) =>
        message.IsTaken(call) ? Html.Of($"""<p class="done">{message.Type switch { "gift" => "Opened", "cashOut" => "Done", _ => "Started" }}</p>""")
        : message.Button is "" ? default
        : GamePage.Button(message.Button, message.Action(call), look);
}
