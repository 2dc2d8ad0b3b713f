using System.Globalization;

namespace Pelmora.Server;

/// <summary>A call of a function while it is answered: who calls, what was sent, and what is kept of people.</summary>
sealed class Call(Sql sql, Account? caller, Fields data, DateTimeOffset now, Tokens tokens, Uri address)
{
    readonly AccountRecords records = new(sql, now);

    public Sql Sql => sql;

    public DateTimeOffset Now => now;

    public Tokens Tokens => tokens;

    /// <summary>The places for ads in the apps.</summary>
    public Fields AdUnits { get; init; } = Content.NoAdUnits;

    /// <summary>A path of this back end as the address that leads there until it ends: the port changes with each start.</summary>
    public string AddressOf(string path) => new Uri(address, path).AbsoluteUri;

    /// <summary>What is sent once all changes are stored.</summary>
    public List<Mail> Mails { get; } = [];

    /// <summary>Whether the caller's account was deleted, whose mails then go, too.</summary>
    public bool HasDeletedCaller { get; private set; }

    /// <summary>Who calls, as their token says. What the data says about it proves nothing.</summary>
    public Account Caller => caller ?? throw new CallFailed(FunctionError.Unauthenticated, "Nobody is signed in.");

    /// <summary>What the caller has earned. Changes are kept.</summary>
    public Player Player
    {
        get
        {
            var player = Get<Player>();
            if (UtcOffset is { } offset) player.Travel(offset, now);
            return player;
        }
    }

    /// <summary>What a feature keeps of the caller. Changes are kept.</summary>
    public T Get<T>() where T : AccountRecord => Get<T>(Caller);

    /// <summary>What a feature keeps of somebody. Changes are kept.</summary>
    public T Get<T>(Account account) where T : AccountRecord => records.Get<T>(account.Uid);

    /// <summary>A text that was sent; empty when there is none.</summary>
    public string Text(string key) => data.GetValueOrDefault(key) as string ?? "";

    /// <summary>A number that was sent; 0 when there is none.</summary>
    public double Number(string key) => data.GetValueOrDefault(key) switch { long whole => whole, double number => number, _ => 0 };

    /// <summary>A number that was sent as a text, in the way in which the caller's country writes it; null when it is none.</summary>
    public double? WrittenNumber(string key)
    {
        // Where one writes from the right, there are signs of direction in it.
        var plain = Text(key).Where(letter => char.GetUnicodeCategory(letter) is not UnicodeCategory.Format)
            .Select(letter => letter switch { ',' or '\u066b' => '.', '\u2212' => '-', _ => letter });
        return double.TryParse([.. plain], NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;
    }

    /// <summary>Refuses a call that names another account than the caller's.</summary>
    public void RefuseOther(string uid)
    {
        if (Caller.Uid is var own && uid is not "" && uid != own) throw new CallFailed(FunctionError.PermissionDenied, "This is another account.");
    }

    /// <summary>Moves what a guest has into the caller's account, as each record says.</summary>
    public void TakeFrom(Account guest)
    {
        _ = Player; // By now the caller's day is the one where they are.
        records.Move(guest.Uid, Caller.Uid);
    }

    /// <summary>Deletes the caller's account with all that was kept of it.</summary>
    public void DeleteCaller()
    {
        sql.Delete(Caller);
        records.Forget(Caller.Uid);
        HasDeletedCaller = true;
    }

    public void Keep() => records.Keep();

    /// <summary>What the caller's clock shows more than UTC; none when nothing was sent that is so anywhere.</summary>
    TimeSpan? UtcOffset => WrittenNumber("timezoneoffset") is >= -12 and <= 14 and var hours && hours % 0.25 is 0 ? TimeSpan.FromHours(hours) : null;
}
