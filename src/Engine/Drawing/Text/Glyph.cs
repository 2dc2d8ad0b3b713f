namespace Pelmora.Engine;

/// <summary>One drawn letter or mark. Lengths are counted in ems, so they hold at any size.</summary>
/// <param name="Shape">The number of the letter in the font.</param>
/// <param name="Index">Where the character begins in the text.</param>
/// <param name="Character">The character that the letter stands for.</param>
/// <param name="Advance">The way to the next letter.</param>
/// <param name="Offset">The way from the pen to where the letter is drawn, y downwards.</param>
/// <param name="Font">The font that the letter is from.</param>
/// <param name="Level">From which side it is written; see <see cref="TextLevels"/>.</param>
/// <param name="Color">The letter's own colour, or none for that of the whole text.</param>
internal readonly record struct Glyph(ushort Shape, int Index, char Character, float Advance, Vector2 Offset, Font Font, byte Level, Color? Color)
{
    public bool EndsLine => Character == '\n';

    public bool IsSpace => Character == ' ';

    /// <summary>Whether a line may end after the letter: after blanks and hyphens, and anywhere in scripts that have no blanks.</summary>
    public bool MayEndLine => Character is ' ' or '-' or >= '\u2E80' and < '\uD800';

    /// <summary>Whether a word that is too long for a line had better be parted after the letter.</summary>
    public bool PartsWord => Character is '/' or '?' or '&' or '=' or '@';
}
