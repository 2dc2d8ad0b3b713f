using System.Globalization;
using System.Text;

namespace Pelmora.Engine;

/// <summary>
/// Finds from which side each character of a text is written. A line goes from the left; within it Hebrew and Arabic go from the right, and
/// numbers within those from the left again. Each of these is a level, so that odd ones go from the right. It is the part of Unicode's rules
/// that names and short texts need: signs that only set a direction are passed over.
/// </summary>
internal static class TextLevels
{
    // A character is undecided only until those around it are known.
    const byte FromLeft = 0, FromRight = 1, Number = 2, Undecided = 3;

    static readonly Stack<(int At, bool FollowsRight)> brackets = new();

    /// <summary>Fills in the level of each character.</summary>
    public static void Find(ReadOnlySpan<char> text, Span<byte> levels)
    {
        levels.Clear();
        if (!text.ContainsAnyInRange('\u0590', '\u08FF') && !text.ContainsAnyInRange('\uFB1D', '\uFEFC')) return;
        var last = FromLeft;
        for (int at = 0, length; at < text.Length; at += length)
        {
            Rune.DecodeFromUtf16(text[at..], out var letter, out length);
            var level = LevelOf(letter) ?? (at > 0 ? levels[at - 1] : Undecided);
            if (level is FromLeft or FromRight) last = level;
            levels.Slice(at, length).Fill(level == Number && last == FromLeft ? FromLeft : level);
        }
        JoinNumbers(text, levels);
        PairBrackets(text, levels);
        Decide(levels);
    }

    /// <summary>What a character is by itself; none if it belongs to the one before.</summary>
    static byte? LevelOf(Rune letter) => Rune.GetUnicodeCategory(letter) switch
    {
        UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.Format => null,
        UnicodeCategory.DecimalDigitNumber => Number,
        UnicodeCategory.Control or UnicodeCategory.SpacingCombiningMark => FromLeft, // "\n" is a control: each line begins anew.
        _ when letter.Value is >= 0x590 and < 0x900 or >= 0xFB1D and < 0xFE00 or >= 0xFE70 and < 0xFEFF => FromRight,
        _ => Rune.IsLetter(letter) ? FromLeft : Undecided,
    };

    /// <summary>Makes signs a part of their number, as in "12:30" and "50%".</summary>
    static void JoinNumbers(ReadOnlySpan<char> text, Span<byte> levels)
    {
        for (var i = 0; i < text.Length; i++)
        {
            if (levels[i] != Undecided) continue;
            var (follows, leads) = (i > 0 && levels[i - 1] == Number, i + 1 < text.Length && levels[i + 1] == Number);
            var joins = text[i] is '.' or ',' or ':' or '/' or '+' or '-' or '\u00A0' or '\u202F' ? follows && leads
                : (follows || leads) && (text[i] is '%' or '#' or '°' || char.GetUnicodeCategory(text[i]) == UnicodeCategory.CurrencySymbol);
            if (joins) levels[i] = Number;
        }
    }

    /// <summary>Keeps the brackets of a pair alike: they go from the right if all between them does, and the word before them.</summary>
    static void PairBrackets(ReadOnlySpan<char> text, Span<byte> levels)
    {
        brackets.Clear();
        var (lastLeft, lastRight) = (-1, -2);
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] is '(' or '[' or '{') brackets.Push((i, lastRight > lastLeft));
            else if (text[i] is ')' or ']' or '}' && brackets.TryPeek(out var open) && text[i] - text[open.At] is 1 or 2) // So far apart are the two of a pair.
            {
                brackets.Pop();
                if (Math.Max(lastLeft, lastRight) > open.At) levels[i] = levels[open.At] = open.FollowsRight && lastLeft < open.At ? FromRight : FromLeft;
            }
            if (levels[i] == FromLeft) lastLeft = i;
            else if (levels[i] != Undecided) lastRight = i;
        }
    }

    /// <summary>Lets blanks and signs between two words from the right go with them; a number counts as such a word.</summary>
    static void Decide(Span<byte> levels)
    {
        for (int i = 0, end; i < levels.Length; i = end)
        {
            for (end = i + 1; end < levels.Length && levels[end] == levels[i];) end++;
            if (levels[i] != Undecided) continue;
            levels[i..end].Fill(i > 0 && levels[i - 1] != FromLeft && end < levels.Length && levels[end] != FromLeft ? FromRight : FromLeft);
        }
    }
}
