using Microsoft.Data.Sqlite;

namespace Pelmora.Server;

/// <summary>The file that accounts and rewards are kept in.</summary>
sealed class Database : IDisposable
{
    const int Busy = 5; // SQLite's number for a file that another program has locked.
    const int Patience = 30; // How many seconds a call waits for it.

    readonly SafeCopy copy;
    readonly SqliteConnection connection;
    readonly Lock turn = new();
    readonly Sql sql;
    volatile bool isEnding;

    /// <summary>Opens the database, or what can be had in place of a damaged one. One back end at a time: see <see cref="FolderLock"/>.</summary>
    /// <param name="path">The file; made when it isn't there.</param>
    /// <param name="failed">Hears of a copy that couldn't be made.</param>
    public Database(string path, Action<Exception>? failed = null)
    {
        copy = new(path, failed);
        var whole = copy.IsAllThatIsLeft ? null : DatabaseFile.OpenWhole(path);
        if (whole is null) Repair = copy.Restore();
        connection = whole ?? DatabaseFile.Open(path);
        sql = new(connection);
        Schema.Prepare(connection);
    }

    /// <summary>What had to be done because the file was damaged; nothing as a rule.</summary>
    public Repair? Repair { get; }

    /// <summary>
    /// Does work that belongs together, one piece at a time. All of it is on the disk when this returns, or nothing of it when this throws.
    /// </summary>
    public T Run<T>(Func<Sql, T> work)
    {
        lock (turn)
        {
            using var transaction = Begin();
            (sql.Transaction, sql.Erases) = (transaction, false);
            var result = work(sql);
            transaction.Commit();
            if (sql.Erases) copy.Renew();
            else copy.MakeNowAndThen();
            return result;
        }
    }

    public void Dispose()
    {
        isEnding = true;
        copy.Finish();
        lock (turn) connection.Dispose();
    }

    /// <summary>Waits while another program keeps the file to itself, but not any longer once the player quits.</summary>
    SqliteTransaction Begin()
    {
        for (var second = 1; ; second++)
        {
            ObjectDisposedException.ThrowIf(isEnding, this);
            connection.DefaultTimeout = 1;
            try { return connection.BeginTransaction(); }
            catch (SqliteException e) when (e.SqliteErrorCode is Busy && second < Patience) { }
            finally { connection.DefaultTimeout = Patience; }
        }
    }
}
