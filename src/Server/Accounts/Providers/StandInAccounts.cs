namespace Pelmora.Server;

/// <summary>Somebody who signs in at a stand-in.</summary>
sealed record StandInAccount(string Subject, string Password);

/// <summary>The accounts at the stand-ins: one for each provider and address. They have a table of their own, made when somebody first needs it.</summary>
sealed class StandInAccounts(Database database, Provider provider)
{
    public StandInAccount? Find(string email) => database.Run(sql => Find(sql, email));

    /// <summary>Makes an account; false when the address has one.</summary>
    public bool TryAdd(string email, string password)
    {
        var hash = PasswordHash.Of(password);
        return database.Run(sql =>
        {
            if (Find(sql, email) is not null) return false;
            sql.Run($"INSERT INTO stand_in (provider, email, subject, password) VALUES ({provider.Id}, {email}, {Guid.NewGuid().ToString()}, {hash})");
            return true;
        });
    }

    StandInAccount? Find(Sql sql, string email)
    {
        sql.Run($"""
            CREATE TABLE IF NOT EXISTS stand_in (
                provider TEXT NOT NULL,
                email TEXT NOT NULL COLLATE NOCASE,
                subject TEXT NOT NULL,
                password TEXT NOT NULL,
                PRIMARY KEY (provider, email)
            ) WITHOUT ROWID
            """);
        return sql.First($"SELECT * FROM stand_in WHERE provider = {provider.Id} AND email = {email}", row => new StandInAccount((string)row["subject"], (string)row["password"]));
    }
}
