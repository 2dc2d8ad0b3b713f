using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

namespace Pelmora.Server;

/// <summary>Somebody who can sign in: a guest, known by its device, or the owner of an e-mail address or of credentials elsewhere.</summary>
sealed record Account(string Uid, string? Device = null, string? Email = null, string? Name = null, string? Password = null, int Generation = 0)
{
    const string Letters = "abcdefghijklmnopqrstuvwxyz", LettersAndDigits = Letters + "0123456789";

    /// <summary>A new uid: no two differ by case only, and none is a number. That of a guest ends in <c>_L</c>.</summary>
    public static string NewUid(bool guest = false) =>
        RandomNumberGenerator.GetString(Letters, 1) + RandomNumberGenerator.GetString(LettersAndDigits, 23) + (guest ? "_L" : "");

    public static Account Read(SqliteDataReader row) => new(
        (string)row["uid"], row["device"] as string, row["email"] as string, row["name"] as string, row["password"] as string, Convert.ToInt32(row["generation"]));
}

/// <summary>Finds and makes accounts.</summary>
static class AccountRows
{
    public static Account? Find(this Sql sql, string uid) => sql.First($"SELECT * FROM account WHERE uid = {uid}", Account.Read);

    public static Account? FindByEmail(this Sql sql, string email) => sql.First($"SELECT * FROM account WHERE email = {email}", Account.Read);

    public static Account? FindByDevice(this Sql sql, string device) => sql.First($"SELECT * FROM account WHERE device = {device}", Account.Read);

    public static Account? FindByProvider(this Sql sql, string provider, string subject) =>
        sql.First($"SELECT account.* FROM account JOIN provider USING (uid) WHERE id = {provider} AND subject = {subject}", Account.Read);

    public static Account Add(this Sql sql, Account account)
    {
        sql.Run($"""
            INSERT INTO account (uid, device, email, password, generation)
            VALUES ({account.Uid}, {account.Device}, {account.Email}, {account.Password}, {account.Generation})
            """);
        return account;
    }

    /// <summary>Makes a guest for a device that has none.</summary>
    public static Account AddGuest(this Sql sql, string device) => sql.Add(new(Account.NewUid(guest: true), Device: device));

    /// <summary>Deletes an account with all that was kept of it.</summary>
    public static void Delete(this Sql sql, Account account)
    {
        // The account may have begun as a guest, whose stored answers have its name in them. Which one that was can't be told any more.
        sql.Run($"DELETE FROM payment WHERE uid IN (SELECT uid FROM account WHERE device IS NOT NULL)");
        sql.Run($"UPDATE record SET content = json_remove(content, '$.moved_to') WHERE name = 'player' AND content ->> '$.moved_to' = {account.Uid}");
        sql.Run($"DELETE FROM account WHERE uid = {account.Uid}");
        sql.Erases = true;
    }
}
