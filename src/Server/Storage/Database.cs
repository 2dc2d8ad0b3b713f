using Microsoft.Data.Sqlite;

namespace Pelmora.Server;

/// <summary>The file that accounts and rewards are kept in.</summary>
sealed class Database : IDisposable
{
    readonly SqliteConnection connection;
    readonly Lock turn = new();
    readonly Sql sql;

    public Database(string path)
    {
        // The files beside it will be as private as this one. Once it is in use, closing it here would end the locks on it.
        if (!File.Exists(path)) PrivateFile.Open(path, FileMode.OpenOrCreate).Dispose();
        connection = new(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        connection.Open();
        sql = new(connection);
        Schema.Prepare(connection);
    }

    /// <summary>
    /// Does work that belongs together, one piece at a time. All of it is on the disk when this returns, or nothing of it when this throws.
    /// </summary>
    public T Run<T>(Func<Sql, T> work)
    {
        lock (turn)
        {
            using var transaction = connection.BeginTransaction();
            sql.Transaction = transaction;
            var result = work(sql);
            transaction.Commit();
            return result;
        }
    }

    public void Dispose()
    {
        lock (turn) connection.Dispose();
    }
}
