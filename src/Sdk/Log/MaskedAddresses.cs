using System.Text.RegularExpressions;

namespace TovraSDK;

/// <summary>Texts without the e-mail addresses that stand in them: who deletes an account finds no trace of its address in the analytics.</summary>
public static partial class MaskedAddresses
{
    extension(string text)
    {
        /// <summary>The text with "…" in place of each address, also of one within a link.</summary>
        public string WithMaskedAddresses => Address.Replace(text, "…");
    }

    // It begins only where a word does, or a long text without spaces would be searched again from each letter.
    [GeneratedRegex("""(?<![^\s"(),:;<>[\]\\])[^\s"(),:;<>[\]\\]+(@|%40)[^\s"(),:;<>[\]\\]+""", RegexOptions.ExplicitCapture)]
    private static partial Regex Address { get; }
}
