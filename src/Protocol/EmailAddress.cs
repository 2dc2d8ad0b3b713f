using System.Net.Mail;

namespace Pelmora.Protocol;

/// <summary>E-mail addresses as people type them. The app and its back end take the same.</summary>
public static class EmailAddress
{
    /// <summary>
    /// The address in lower case. Null when there is more than the bare address (a name, a comment, anything that could become a second
    /// line or receiver) or less: a place without its ending leads nowhere.
    /// </summary>
    public static string? Read(string? text) =>
        text is { Length: <= 254 } && MailAddress.TryCreate(text, out var address) && address.Address == text
            && !text.Any(letter => letter is '"' || char.IsWhiteSpace(letter) || char.IsControl(letter))
            && address.Host.Split('.') is [_, .., { Length: > 1 }] parts && !parts.Contains("")
            ? text.ToLowerInvariant() : null;
}
