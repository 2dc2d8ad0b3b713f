using Microsoft.Data.Sqlite;

namespace Pelmora.Server;

/// <summary>
/// What the database looks like. To change it, add a step: a file remembers how many it has taken. From then on older games on the machine refuse it
/// until they are updated, so a new <see cref="AccountRecord"/> is better wherever it does.
/// </summary>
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
        """
        CREATE TABLE record (                   -- what each feature keeps of an account, as JSON
            uid TEXT NOT NULL REFERENCES account ON DELETE CASCADE,
            name TEXT NOT NULL,
            content TEXT NOT NULL CHECK (json_valid(content)),
            PRIMARY KEY (uid, name)
        ) WITHOUT ROWID;
        INSERT INTO record (uid, name, content) SELECT uid, 'player', player FROM account WHERE player IS NOT NULL;
        ALTER TABLE account DROP COLUMN player;
        DROP TABLE payment;
        CREATE TABLE payment (                  -- answers that gave something, for when they are asked for again
            uid TEXT NOT NULL REFERENCES account ON DELETE CASCADE,
            at INTEGER NOT NULL,                -- when the app says it asked
            sig TEXT NOT NULL,
            answer BLOB NOT NULL,
            PRIMARY KEY (uid, at, sig)
        ) WITHOUT ROWID;
        """,
    ];

    /// <summary>Fails with an <see cref="OutdatedException"/> when a file has taken more steps than there are.</summary>
    public static void RefuseLater(SqliteConnection connection)
    {
        if (Taken(connection) > steps.Length) throw new OutdatedException();
    }

    /// <summary>Takes the steps that a file lacks.</summary>
    public static void Prepare(SqliteConnection connection)
    {
        RefuseLater(connection);
        // Full: a commit has reached the disk when it returns. macOS needs to be told twice.
        Run(connection, "PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA fullfsync = ON; PRAGMA secure_delete = ON; PRAGMA foreign_keys = ON");
        if (Taken(connection) == steps.Length) return;
        using var transaction = connection.BeginTransaction();
        for (var step = Taken(connection); step < steps.Length; step++) Run(connection, steps[step]);
        Run(connection, $"PRAGMA user_version = {steps.Length}");
        transaction.Commit();
    }

    static int Taken(SqliteConnection connection) => Convert.ToInt32(DatabaseFile.Ask(connection, "PRAGMA user_version"));

    static void Run(SqliteConnection connection, string text)
    {
        using var command = connection.CreateCommand();
        command.CommandText = text;
        command.ExecuteNonQuery();
    }
}
