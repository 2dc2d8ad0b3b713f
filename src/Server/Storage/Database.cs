using Microsoft.Data.Sqlite;

namespace Pelmora.Server;

/// <summary>The file that accounts and rewards are kept in.</summary>
sealed class Database : IDisposable
{
    readonly SafeCopy copy;
    readonly SqliteConnection connection;
    readonly Lock turn = new();
    readonly Sql sql;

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
            using var transaction = connection.BeginTransaction();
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
        copy.Finish();
        lock (turn) connection.Dispose();
    }
}
