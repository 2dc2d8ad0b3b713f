using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Pelmora.Server;

/// <summary>The records that a call has read, and their way back into the database.</summary>
sealed class AccountRecords(Sql sql, DateTimeOffset now)
{
    /// <summary>All kinds of records. One that isn't here can't be read.</summary>
    static readonly Dictionary<Type, JsonTypeInfo> kinds = new JsonTypeInfo[]
    {
        ServerJson.Default.CashOuts, ServerJson.Default.Feedback, ServerJson.Default.Follow, ServerJson.Default.History, ServerJson.Default.Inbox,
        ServerJson.Default.LastBattle, ServerJson.Default.MailedCode, ServerJson.Default.Once, ServerJson.Default.Player, ServerJson.Default.Profile,
        ServerJson.Default.Referral,
    }.ToDictionary(kind => kind.Type);

    readonly Dictionary<(string Uid, JsonTypeInfo Kind), (AccountRecord Record, string? Stored)> read = [];

    /// <summary>The record of an account; an empty one when nothing has been stored yet.</summary>
    public T Get<T>(string uid) where T : AccountRecord => (T)Get(uid, kinds[typeof(T)]);

    /// <summary>Moves what a guest has into another account, as each record says.</summary>
    public void Move(string guest, string uid)
    {
        foreach (var kind in kinds.Values) Get(uid, kind).TakeFrom(Get(guest, kind));
    }

    /// <summary>Forgets the records of an account that is gone.</summary>
    public void Forget(string uid)
    {
        foreach (var key in read.Keys.Where(key => key.Uid == uid).ToArray()) read.Remove(key);
    }

    /// <summary>Stores what has changed.</summary>
    public void Keep()
    {
        foreach (var ((uid, kind), (record, stored)) in read)
        {
            var content = JsonSerializer.Serialize(record, kind);
            if (content != stored) sql.Run($"REPLACE INTO record (uid, name, content) VALUES ({uid}, {record.Name}, {content})");
        }
    }

    AccountRecord Get(string uid, JsonTypeInfo kind)
    {
        if (read.TryGetValue((uid, kind), out var known)) return known.Record;
        var record = (AccountRecord)kind.CreateObject!();
        var stored = sql.First($"SELECT content FROM record WHERE uid = {uid} AND name = {record.Name}", row => (string)row["content"]);
        if (stored is not null) record = Read(stored, kind, record.Name);
        record.Arrive(now);
        read.Add((uid, kind), (record, stored));
        return record;
    }

    /// <summary>Reads a record. That it can't be read is no fault of what the app has sent.</summary>
    static AccountRecord Read(string stored, JsonTypeInfo kind, string name)
    {
        try { return (AccountRecord)JsonSerializer.Deserialize(stored, kind)!; }
        catch (JsonException e) { throw new InvalidDataException($"The record \"{name}\" can't be read.", e); }
    }
}
