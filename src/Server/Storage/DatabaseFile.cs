using Microsoft.Data.Sqlite;

namespace Pelmora.Server;

/// <summary>A database as a file: opened, checked and copied.</summary>
static class DatabaseFile
{
    const int Corrupt = 11, NoDatabase = 26; // SQLite's numbers for a damaged file.

    public static SqliteConnection Open(string path)
    {
        // The files beside it will be as private as this one. Once it is in use, closing it here would end the locks on it.
        if (!File.Exists(path)) PrivateFile.Open(path, FileMode.OpenOrCreate).Dispose();
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        connection.Open();
        return connection;
    }

    /// <summary>Opens a file after all that is in it has been read and made sense; null when it is damaged.</summary>
    public static SqliteConnection? OpenWhole(string path)
    {
        var connection = Open(path);
        try
        {
            Schema.RefuseLater(connection); // What is unknown here can look like damage.
            if (IsWhole(connection)) return connection;
        }
        catch (SqliteException e) when (e.SqliteErrorCode is Corrupt or NoDatabase) { }
        catch
        {
            connection.Dispose();
            throw;
        }
        connection.Dispose();
        return null;
    }

    /// <summary>
    /// Puts a copy in the place of another file, at once and as a whole. False when there is damage, which is never copied. The original may be in use.
    /// </summary>
    public static bool Copy(string from, string to)
    {
        var fresh = to + ".new";
        File.Delete(fresh);
        try
        {
            using var source = Open(from);
            using var target = Open(fresh);
            Ask(source, "PRAGMA fullfsync = ON; PRAGMA wal_checkpoint"); // Without its log the original then still has what the copy has.
            using var reading = source.BeginTransaction(deferred: true);
            Ask(source, "SELECT count(*) FROM sqlite_schema"); // Waits for its turn, which copying alone doesn't.
            source.BackupDatabase(target);
            if (!IsWhole(target)) return false;
        }
        catch (SqliteException e) when (e.SqliteErrorCode is Corrupt or NoDatabase)
        {
            return false;
        }
        catch
        {
            File.Delete(fresh); // On a full disk even a part of a file takes room.
            throw;
        }
        File.Move(fresh, to, overwrite: true);
        return true;
    }

    /// <summary>Writes a file anew with nothing but what is still in it, and empties its log. The file may be in use.</summary>
    public static void Clean(string path)
    {
        using var connection = Open(path);
        Ask(connection, "PRAGMA fullfsync = ON; PRAGMA busy_timeout = 5000"); // Else the log stays as it is while another game reads.
        Ask(connection, "VACUUM"); // SQLite erases what is deleted, but not always where it has lain before.
        Ask(connection, "PRAGMA wal_checkpoint(TRUNCATE)");
    }

    static bool IsWhole(SqliteConnection connection) => Ask(connection, "PRAGMA integrity_check(1)") is "ok";

    /// <summary>The first value of the answer, if there is one.</summary>
    public static object? Ask(SqliteConnection connection, string question)
    {
        using var command = connection.CreateCommand();
        command.CommandText = question;
        return command.ExecuteScalar();
    }
}
