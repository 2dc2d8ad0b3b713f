using System.Net.Mail;

namespace Pelmora.Server;

/// <summary>E-mail addresses as people type them.</summary>
static class EmailAddress
{
    /// <summary>The address in lower case, or null when there is more than the bare address: a name, a comment, anything that could become a second line or receiver.</summary>
    public static string? Read(string? text) =>
        text is { Length: <= 254 } && MailAddress.TryCreate(text, out var address) && address.Address == text
            && !text.Any(letter => letter is '"' || char.IsWhiteSpace(letter) || char.IsControl(letter))
            ? text.ToLowerInvariant() : null;
}
