namespace Pelmora.Engine;

/// <summary>One drawn letter or mark. Lengths are counted in ems, so they hold at any size.</summary>
/// <param name="Shape">Its number in the font.</param>
/// <param name="Index">Where its character begins in the text.</param>
/// <param name="Character">That character.</param>
/// <param name="Advance">The way to the next one.</param>
/// <param name="Offset">From the pen to where it is drawn, y downwards.</param>
/// <param name="Font">The font that it is from.</param>
/// <param name="Color">Its own colour, or none for that of the whole text.</param>
internal readonly record struct Glyph(ushort Shape, int Index, char Character, float Advance, Vector2 Offset, Font Font, Color? Color)
{
    public bool EndsLine => Character == '\n';

    public bool IsSpace => Character == ' ';

    /// <summary>Whether a line may end after it: after blanks and hyphens, and anywhere in scripts that have no blanks.</summary>
    public bool MayEndLine => Character is ' ' or '-' or >= '\u2E80' and < '\uD800';
}
