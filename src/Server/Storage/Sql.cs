using Microsoft.Data.Sqlite;

namespace Pelmora.Server;

/// <summary>Statements within a transaction. What stands in braces, <c>$"… WHERE uid = {uid}"</c>, travels as a parameter and never as part of the text.</summary>
sealed class Sql(SqliteConnection connection)
{
    readonly Dictionary<string, SqliteCommand> prepared = [];

    /// <summary>The transaction that is running.</summary>
    public SqliteTransaction? Transaction { private get; set; }

    /// <summary>Whether the transaction deletes what nobody shall find on the disk any more.</summary>
    public bool Erases { get; set; }

    /// <summary>Changes rows and tells how many.</summary>
    public int Run(FormattableString statement) => Prepare(statement).ExecuteNonQuery();

    /// <summary>The first row, or the default when there is none.</summary>
    public T? First<T>(FormattableString query, Func<SqliteDataReader, T> read) => All(query, read) is [var first, ..] ? first : default;

    /// <summary>Every row.</summary>
    public List<T> All<T>(FormattableString query, Func<SqliteDataReader, T> read)
    {
        List<T> found = [];
        using var rows = Prepare(query).ExecuteReader();
        while (rows.Read()) found.Add(read(rows));
        return found;
    }

    SqliteCommand Prepare(FormattableString statement)
    {
        var values = statement.GetArguments();
        if (!prepared.TryGetValue(statement.Format, out var command))
        {
            command = connection.CreateCommand();
            object[] names = [.. values.Select((_, place) => "$" + place)];
            command.CommandText = string.Format(null, statement.Format, names);
            foreach (string name in names) command.Parameters.Add(new() { ParameterName = name });
            prepared.Add(statement.Format, command);
        }
        command.Transaction = Transaction;
        for (var place = 0; place < values.Length; place++) command.Parameters[place].Value = values[place] ?? DBNull.Value;
        return command;
    }
}
