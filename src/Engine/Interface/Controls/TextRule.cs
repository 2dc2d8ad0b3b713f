using System.Text;

namespace Pelmora.Engine;

/// <summary>What a text input is for.</summary>
public enum TextKind
{
    /// <summary>Any text.</summary>
    Any,

    /// <summary>Only the digits 0 to 9.</summary>
    Digits,

    /// <summary>A mail address: no blanks, at most one "@".</summary>
    Email,

    /// <summary>Any text, shown as dots and never copied out.</summary>
    Password,
}

/// <summary>Which characters a text input takes, and how many (0 for any number).</summary>
internal readonly record struct TextRule(TextKind Kind, int Limit)
{
    /// <summary>What of a text may stand between two others. The end that goes too far is left out.</summary>
    public string Filter(string before, string typed, string after)
    {
        var kept = new StringBuilder(typed.Length);
        var hasAt = before.Contains('@') || after.Contains('@');
        foreach (var rune in typed.EnumerateRunes())
        {
            if (!Takes(rune, hasAt)) continue;
            hasAt |= rune.Value == '@';
            kept.Append(rune);
        }
        var text = kept.ToString();
        return Limit > 0 ? text[..Fit(text, Limit - TextBlock.Letters(before, before.Length) - TextBlock.Letters(after, after.Length))] : text;
    }

    bool Takes(Rune rune, bool hasAt) => Kind switch
    {
        TextKind.Digits => rune.Value is >= '0' and <= '9',
        TextKind.Email => !Rune.IsWhiteSpace(rune) && !Rune.IsControl(rune) && !(hasAt && rune.Value == '@'),
        _ => !Rune.IsControl(rune),
    };

    static int Fit(string text, int room)
    {
        var at = 0;
        for (; at < text.Length && room > 0; room--) at = TextBlock.Next(text, at);
        return at;
    }
}
