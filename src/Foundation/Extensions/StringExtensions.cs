namespace RizizeZUZ;

/// <summary>Questions about texts.</summary>
public static class StringExtensions
{
    /// <summary>Whether a configured value is switched off by the mark "NA".</summary>
    public static bool IsNA(this string? str) => str == "NA";

    /// <summary>Whether a text is an e-mail address that the back end takes.</summary>
    public static bool IsValidEmail(this string? email) => EmailAddress.Read(email) is not null;
}
