using System.Globalization;

namespace Pelmora.Engine;

// Places between letters, for a caret and a selection. A place is the index of the character that follows it.
public sealed partial class TextBlock
{
    /// <summary>Where a caret stands before a character: a rectangle without width, from the lower left corner of the box.</summary>
    public Rect Caret(int index)
    {
        Reach(Stage.Broken);
        var line = lines.Count - 1;
        while (line > 0 && glyphs[lines[line].First - 1].Index >= index) line--;
        var pen = Start(line);
        for (var i = lines[line].First; i < lines[line].End && glyphs[i].Index < index; i++) pen.X += glyphs[i].Advance * size;
        return new(pen.X, Box.Y - pen.Y - Descent * size, 0, (Ascent + Descent) * size);
    }

    /// <summary>The place between two letters that is nearest to a point, counted from the lower left corner of the box.</summary>
    public int IndexAt(Vector2 point)
    {
        Reach(Stage.Broken);
        var line = 0;
        while (line < lines.Count - 1 && Box.Y - point.Y > Start(line).Y + Descent * size) line++;
        var x = Start(line).X;
        for (var i = lines[line].First; i < lines[line].End; i++)
        {
            var width = glyphs[i].Advance * size;
            if (point.X < x + width / 2) return glyphs[i].Index;
            x += width;
        }
        return lines[line].End < glyphs.Count ? glyphs[lines[line].End].Index : Text.Length;
    }

    /// <summary>The place after the letter that begins at an index; marks that belong to it and pairs of characters stay whole.</summary>
    public static int Next(string text, int index) =>
        index < text.Length ? index + StringInfo.GetNextTextElementLength(text, index) : text.Length;

    /// <summary>The place before the letter that ends at an index.</summary>
    public static int Previous(string text, int index)
    {
        var at = 0;
        while (Next(text, at) < index) at = Next(text, at);
        return at;
    }
}
