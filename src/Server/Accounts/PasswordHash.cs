using System.Security.Cryptography;

namespace Pelmora.Server;

/// <summary>What is kept of a password: rounds, salt and hash. Takes a tenth of a second on purpose, so never call it in a transaction.</summary>
static class PasswordHash
{
    const int Rounds = 210_000;

    public static string Of(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        return $"{Rounds}.{Convert.ToBase64String(salt)}.{Convert.ToBase64String(Hash(password, salt, Rounds))}";
    }

    /// <summary>Whether a password is the right one; for an account without any, none is.</summary>
    public static bool Matches(string? kept, string? password) =>
        password is not null && kept?.Split('.') is [var rounds, var salt, var hash]
        && CryptographicOperations.FixedTimeEquals(Hash(password, Convert.FromBase64String(salt), int.Parse(rounds)), Convert.FromBase64String(hash));

    static byte[] Hash(string password, byte[] salt, int rounds) => Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA512, 32);
}
