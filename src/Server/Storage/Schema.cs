using Microsoft.Data.Sqlite;

namespace Pelmora.Server;

/// <summary>What the database looks like. To change it, add a step: a file remembers how many it has taken.</summary>
static class Schema
{
    static readonly string[] steps =
    [
        """
        CREATE TABLE account (
            uid TEXT PRIMARY KEY COLLATE NOCASE,
            device TEXT UNIQUE,                 -- of a guest: where it lives
            email TEXT UNIQUE COLLATE NOCASE,
            name TEXT,
            password TEXT,                      -- salted and slowly hashed
            generation INTEGER NOT NULL,        -- tokens of an earlier one are void
            player TEXT                         -- what it has earned, as JSON
        );
        CREATE TABLE provider (                 -- ways into an account besides its password
            id TEXT NOT NULL,
            subject TEXT NOT NULL,
            uid TEXT NOT NULL REFERENCES account ON DELETE CASCADE,
            email TEXT,
            PRIMARY KEY (id, subject)
        );
        CREATE TABLE payment (                  -- answers that gave something, for when they are asked for again
            uid TEXT NOT NULL REFERENCES account ON DELETE CASCADE,
            sig TEXT NOT NULL,
            answer BLOB NOT NULL,
            PRIMARY KEY (uid, sig)
        ) WITHOUT ROWID;
        """,
    ];

    public static void Prepare(SqliteConnection connection)
    {
        // Full: a commit has reached the disk when it returns.
        Run(connection, "PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA foreign_keys = ON");
        if (Taken(connection) >= steps.Length) return;
        using var transaction = connection.BeginTransaction();
        for (var step = Taken(connection); step < steps.Length; step++) Run(connection, steps[step]);
        Run(connection, $"PRAGMA user_version = {steps.Length}");
        transaction.Commit();
    }

    static int Taken(SqliteConnection connection)
    {
        using var command = connection.CreateCommand();
        command.CommandText = "PRAGMA user_version";
        return Convert.ToInt32(command.ExecuteScalar());
    }

    static void Run(SqliteConnection connection, string text)
    {
        using var command = connection.CreateCommand();
        command.CommandText = text;
        command.ExecuteNonQuery();
    }
}
