using System.Text.Json;

namespace Pelmora.Server;

/// <summary>A call of a function while it is answered: who calls, what was sent, and the player it is about.</summary>
sealed class Call(Sql sql, Caller? caller, Fields data, DateTimeOffset now, Tokens tokens)
{
    readonly Dictionary<string, Player> players = [];

    public Sql Sql => sql;

    public DateTimeOffset Now => now;

    public Tokens Tokens => tokens;

    /// <summary>Who calls, as their token says. What the data says about it proves nothing.</summary>
    public Account Caller => Session.Account;

    /// <summary>When the caller last proved who they are.</summary>
    public DateTimeOffset SignedInAt => Session.SignedInAt;

    /// <summary>What the caller has earned. Changes are kept.</summary>
    public Player Player => PlayerOf(Caller);

    Caller Session => caller ?? throw new CallFailed(FunctionError.Unauthenticated, "Nobody is signed in.");

    /// <summary>A text that was sent; empty when there is none.</summary>
    public string Text(string key) => data.GetValueOrDefault(key) as string ?? "";

    /// <summary>A number that was sent; 0 when there is none.</summary>
    public double Number(string key) => data.GetValueOrDefault(key) switch { long whole => whole, double number => number, _ => 0 };

    /// <summary>Refuses a call that names another account than the caller's.</summary>
    public void RefuseOther(string uid)
    {
        if (Caller.Uid is var own && uid is not "" && uid != own) throw new CallFailed(FunctionError.PermissionDenied, "This is another account.");
    }

    /// <summary>What somebody has earned, in the period that runs now. Changes are kept.</summary>
    public Player PlayerOf(Account account)
    {
        if (players.TryGetValue(account.Uid, out var player)) return player;
        var text = sql.First($"SELECT player FROM account WHERE uid = {account.Uid}", row => row["player"] as string);
        player = text is null ? new() : JsonSerializer.Deserialize(text, ServerJson.Default.Player)!;
        player.Arrive(now);
        return players[account.Uid] = player;
    }

    public void Keep()
    {
        foreach (var (uid, player) in players)
        {
            sql.Run($"UPDATE account SET player = {JsonSerializer.Serialize(player, ServerJson.Default.Player)} WHERE uid = {uid}");
        }
    }
}
