using System.Buffers;
using System.Diagnostics.CodeAnalysis;
using System.Security.Cryptography;

namespace RizizeZUZ;

/// <summary>The SHA-256 digest of a file as text, in upper case and without hyphens.</summary>
public sealed class Sha256Hash(string hash) : IComparable<Sha256Hash>, IComparable<string>, IEquatable<Sha256Hash>, IEquatable<string>
{
    static readonly SearchValues<char> ValidHashChars =
        SearchValues.Create("0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz-");

    /// <summary>The text; that of a computed digest has 64 digits.</summary>
    public string Value { get; } = hash.Replace("-", "").ToUpperInvariant();

    /// <summary>The digest of a finished computation.</summary>
    public static Sha256Hash Create(SHA256 managed)
    {
        ArgumentNullException.ThrowIfNull(managed);
        return new(Convert.ToHexString(managed.Hash!));
    }

    /// <summary>The digest of a file.</summary>
    public static Sha256Hash CreateFromFile(string filename) => CreateFromStream(File.OpenRead(filename));

    /// <summary>The digest of a stream from where it stands to its end; then the stream is closed.</summary>
    public static Sha256Hash CreateFromStream(Stream source)
    {
        using (source) return new(Convert.ToHexString(SHA256.HashData(source)));
    }

    /// <summary>
    /// Whether a name counts as a digest: 64 letters, digits and hyphens, or the Base64 or Base64url form of 32 bytes. So the name
    /// of an ordinary file must not be as long as that.
    /// </summary>
    public static bool IsHash([NotNullWhen(true)] string? maybeHash, [NotNullWhen(true)] out Sha256Hash? hash)
    {
        hash = null;
        if (string.IsNullOrEmpty(maybeHash)) return false;
        Span<byte> digest = stackalloc byte[SHA256.HashSizeInBytes];
        if (maybeHash.Length == 2 * digest.Length && !maybeHash.AsSpan().ContainsAnyExcept(ValidHashChars)) hash = new(maybeHash);
        else if (Convert.TryFromBase64String(Base64UrlToBase64(maybeHash), digest, out var length) && length == digest.Length)
            hash = new(Convert.ToHexString(digest));
        return hash is not null;
    }

    /// <summary>The usual Base64 form, padded, of a text in the form for addresses.</summary>
    public static string Base64UrlToBase64(string s) => s.Replace('-', '+').Replace('_', '/').PadRight((s.Length + 3) / 4 * 4, '=');

    public int CompareTo(Sha256Hash? other) => string.CompareOrdinal(Value, other?.Value);

    /// <summary>Compares with the digest that a name stands for; any other text comes after.</summary>
    public int CompareTo(string? other) => IsHash(other, out var hash) ? CompareTo(hash) : -1;

    public bool Equals(Sha256Hash? other) => other is not null && Value == other.Value;

    /// <summary>Whether a text is exactly <see cref="Value"/>; another way to write the same digest is not.</summary>
    public bool Equals(string? other) => Value == other;

    public override bool Equals(object? obj) => obj is string text ? Equals(text) : Equals(obj as Sha256Hash);

    public override int GetHashCode() => Value.GetHashCode();

    /// <summary>The same as <see cref="Value"/>.</summary>
    public override string ToString() => Value;

    /// <summary>Whether two digests are the same, or both none.</summary>
    public static bool operator ==(Sha256Hash? a, Sha256Hash? b) => Equals(a, b);

    /// <summary>Whether two digests differ.</summary>
    public static bool operator !=(Sha256Hash? a, Sha256Hash? b) => !Equals(a, b);
}
