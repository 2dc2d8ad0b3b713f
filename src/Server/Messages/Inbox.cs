namespace Pelmora.Server;

/// <summary>The messages that an account has got. Each stays for some time, and so does what it brings.</summary>
sealed class Inbox() : AccountRecord<Inbox>("inbox")
{
    static readonly TimeSpan life = TimeSpan.FromDays(Content.MessageDays);

    /// <summary>When each message came, by its id.</summary>
    public Dictionary<int, DateTimeOffset> Arrived { get; set; } = [];

    public HashSet<int> Read { get; set; } = [];

    /// <summary>The caller's messages, the newest first, with those for which it is time now. What can't be had any more doesn't come.</summary>
    public static List<Message> Open(Call call)
    {
        var arrived = call.Get<Inbox>().Arrived;
        foreach (var message in Message.All.Where(message => !arrived.ContainsKey(message.Id) && message.Arrives(call) && !message.IsTaken(call))) arrived.Add(message.Id, call.Now);
        return [.. Message.All.Where(message => arrived.TryGetValue(message.Id, out var at) && call.Now - at < life)
            .OrderByDescending(message => arrived[message.Id]).ThenByDescending(message => message.Id)];
    }

    /// <summary>Whether the caller hasn't seen a message yet, and could still make use of it.</summary>
    public static bool IsNew(Call call, Message message) => !call.Get<Inbox>().Read.Contains(message.Id) && !message.IsTaken(call);

    /// <summary>Takes what a message brings: true the first time, false when the caller has it already, null when there is no such message any more.</summary>
    public static bool? Take(Call call, string type, string offer) =>
        Open(call).Find(message => message.Type == type && message.Offer == offer) is { } message ? call.Get<Once>().Take(message.Thing) : null;

    /// <summary>Adds to a reply how many messages are new, and which of them pop up.</summary>
    public static Fields AddTo(Fields reply, Call call)
    {
        var unread = Open(call).FindAll(message => IsNew(call, message));
        reply["newMessages"] = unread.Count > 0;
        reply["notificationCenter"] = new Fields
        {
            ["newMessages"] = unread.Count,
            ["popupMessages"] = unread.Where(message => message.PopsUp)
                .ToDictionary(message => $"{message.Id}", message => new Fields { ["mid"] = message.Id, ["type"] = message.Type }),
        };
        return reply;
    }

    /// <summary>What a guest has read isn't new to its account, but to whoever plays as the guest next.</summary>
    public override void TakeFrom(Inbox guest)
    {
        foreach (var (id, at) in guest.Arrived) if (!Arrived.TryGetValue(id, out var first) || at < first) Arrived[id] = at;
        Read.UnionWith(guest.Read);
        guest.Arrived.Clear();
        guest.Read.Clear();
    }
}
