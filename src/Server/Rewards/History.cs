namespace Pelmora.Server;

/// <summary>Where an account's points have come from and gone to: the newest first, a line for each reason and day.</summary>
sealed class History() : AccountRecord<History>("history")
{
    const int Longest = 200;

    public List<HistoryLine> Lines { get; set; } = [];

    public void Add(DateOnly day, string reason, int points, int times = 1)
    {
        var line = Lines.Find(line => line.Day == day && line.Reason == reason);
        if (line is null)
        {
            line = new() { Day = day, Reason = reason };
            var place = Lines.FindIndex(other => other.Day <= day);
            Lines.Insert(place < 0 ? Lines.Count : place, line);
            if (Lines.Count > Longest) Lines.RemoveAt(Longest);
        }
        line.Points += points;
        line.Times += times;
    }

    public override void TakeFrom(History guest)
    {
        foreach (var line in guest.Lines) Add(line.Day, line.Reason, line.Points, line.Times);
        guest.Lines.Clear();
    }
}

/// <summary>What one reason has brought, or taken, on a day.</summary>
sealed class HistoryLine : Kept
{
    public DateOnly Day { get; set; }

    public string Reason { get; set; } = "";

    public int Points { get; set; }

    public int Times { get; set; }
}

/// <summary>The way in which every balance changes.</summary>
static class Bookings
{
    /// <summary>Gives the caller points, or takes them, for a reason that the points history tells.</summary>
    public static void Book(this Call call, string reason, int points) => call.Book(call.Caller, reason, points);

    /// <summary>Gives somebody points, or takes them.</summary>
    public static void Book(this Call call, Account account, string reason, int points)
    {
        if (points == 0) return;
        var player = call.Get<Player>(account);
        player.Points += points;
        player.IsMoved = false;
        call.Get<History>(account).Add(player.Day, reason, points);
    }
}
