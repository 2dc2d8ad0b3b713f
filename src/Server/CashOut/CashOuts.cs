namespace Pelmora.Server;

/// <summary>What an account has cashed out, and what it takes to do so again.</summary>
sealed class CashOuts() : AccountRecord<CashOuts>("cash-outs")
{
    public CashOut? Last { get; set; }

    /// <summary>The one before, which is the last again if that is cancelled.</summary>
    public CashOut? Previous { get; set; }

    /// <summary>The address to which the player wants the next one, while a code is to confirm it.</summary>
    public string? AskedEmail { get; set; }

    /// <summary>The addresses that the player has confirmed.</summary>
    public HashSet<string> ConfirmedEmails { get; set; } = [];

    /// <summary>The last address on each platform, by the platform's key.</summary>
    public Dictionary<string, string> LastEmails { get; set; } = [];

    /// <summary>The code of the country where the player lives.</summary>
    public string? Country { get; set; }

    /// <summary>Those of the caller. The first call that finds the last one complete makes its mail leave.</summary>
    public static CashOuts Of(Call call)
    {
        var mine = call.Get<CashOuts>();
        if (mine.Last is { IsMailed: false } last && last.IsComplete(call.Now))
        {
            last.IsMailed = true;
            if (last.Email is not "") call.Mails.Add(CompletionMail.About(last, call));
        }
        return mine;
    }

    /// <summary>A time that lies ahead comes from a wrong clock, and counts as now, so that nobody waits for years.</summary>
    internal override void Arrive(DateTimeOffset now)
    {
        if (Last?.At > now) Last.At = now;
    }

    /// <summary>Guests can't cash out.</summary>
    public override void TakeFrom(CashOuts guest) { }

    /// <summary>When the next one becomes possible; null when it is.</summary>
    public DateTimeOffset? NextAt(DateTimeOffset now) => Last?.At + Content.CashOutWait is { } next && next > now ? next : null;
}
