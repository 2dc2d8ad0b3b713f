using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Pelmora.Server;

/// <summary>
/// What a token says: whose it is; what it is good for, which is one of the uses in <see cref="Tokens"/>; when it was made and ends; the generation of
/// the account then.
/// </summary>
sealed record Claims(string UserId, string Sub, string Aud, long Iat, long Exp, int Generation);

/// <summary>Signed texts (JWT, HMAC-SHA-256) by which this back end knows people again.</summary>
sealed class Tokens(byte[] key, TimeProvider clock)
{
    /// <summary>The use of a token that goes with every call.</summary>
    public const string Id = "id";

    /// <summary>The use of a token that gets new ID tokens, for as long as the account keeps its generation.</summary>
    public const string Refresh = "refresh";

    /// <summary>The use of a token that signs its owner in, here or in a sister app.</summary>
    public const string SignIn = "sign-in";

    /// <summary>The use of a token that lets its owner set a new password.</summary>
    public const string Reset = "reset";

    /// <summary>How long a token is good, unless it is a refresh token, which stays.</summary>
    public static readonly TimeSpan Life = TimeSpan.FromHours(1);

    static readonly string header = Encode("""{"alg":"HS256","typ":"JWT"}"""u8);

    public string Issue(string use, string uid, int generation)
    {
        var now = clock.GetUtcNow();
        var end = use == Refresh ? DateTimeOffset.MaxValue : now + Life;
        var claims = new Claims(uid, uid, use, now.ToUnixTimeSeconds(), end.ToUnixTimeSeconds(), generation);
        var text = header + "." + Encode(JsonSerializer.SerializeToUtf8Bytes(claims, ServerJson.Default.Claims));
        return text + "." + Encode(Sign(text));
    }

    /// <summary>Null unless the token is one of ours, for this use, and still good.</summary>
    public Claims? Read(string use, string? token)
    {
        if (token?.Split('.') is not [var head, var body, var signature] || !Base64Url.IsValid(signature)) return null;
        if (!CryptographicOperations.FixedTimeEquals(Base64Url.DecodeFromChars(signature), Sign($"{head}.{body}"))) return null;
        var claims = JsonSerializer.Deserialize(Base64Url.DecodeFromChars(body), ServerJson.Default.Claims)!;
        return claims.Aud == use && clock.GetUtcNow().ToUnixTimeSeconds() < claims.Exp ? claims : null;
    }

    /// <summary>What only this installation makes of a text, so that it can be compared but not read.</summary>
    public string Seal(string text) => Encode(Sign(text));

    byte[] Sign(string text) => HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(text));

    static string Encode(ReadOnlySpan<byte> bytes) => Base64Url.EncodeToString(bytes);
}
