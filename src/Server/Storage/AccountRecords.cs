using System.Text.Json;
using System.Text.Json.Serialization;

namespace Pelmora.Server;

/// <summary>The records that a call has read, and their way back into the database.</summary>
sealed class AccountRecords(Sql sql, DateTimeOffset now)
{
    static readonly JsonSerializerOptions format = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
    };

    readonly Dictionary<(string Uid, Type Type), (AccountRecord Record, string? Stored)> read = [];

    /// <summary>The record of an account; an empty one when nothing has been stored yet.</summary>
    public T Get<T>(string uid) where T : AccountRecord, new()
    {
        if (read.TryGetValue((uid, typeof(T)), out var known)) return (T)known.Record;
        var record = new T();
        var stored = sql.First($"SELECT content FROM record WHERE uid = {uid} AND name = {record.Name}", row => (string)row["content"]);
        if (stored is not null) record = JsonSerializer.Deserialize<T>(stored, format)!;
        record.Arrive(now);
        read.Add((uid, typeof(T)), (record, stored));
        return record;
    }

    /// <summary>Forgets the records of an account that is gone.</summary>
    public void Forget(string uid)
    {
        foreach (var key in read.Keys.Where(key => key.Uid == uid).ToArray()) read.Remove(key);
    }

    /// <summary>Stores what has changed.</summary>
    public void Keep()
    {
        foreach (var ((uid, type), (record, stored)) in read)
        {
            var content = JsonSerializer.Serialize(record, type, format);
            if (content != stored) sql.Run($"REPLACE INTO record (uid, name, content) VALUES ({uid}, {record.Name}, {content})");
        }
    }
}
