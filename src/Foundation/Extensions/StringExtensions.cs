using System.Net.Mail;

namespace RizizeZUZ;

/// <summary>Questions about texts.</summary>
public static class StringExtensions
{
    /// <summary>Whether a configured value is switched off by the mark "NA".</summary>
    public static bool IsNA(this string? str) => str == "NA";

    /// <summary>Whether a text can be read as a mail address; one with a name before it can, too.</summary>
    public static bool IsValidEmail(this string? email) => MailAddress.TryCreate(email, out _);
}
