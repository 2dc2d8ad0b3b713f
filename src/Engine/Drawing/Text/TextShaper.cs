using System.Globalization;
using System.Text;
using Shaping = HarfBuzzSharp;

namespace Pelmora.Engine;

/// <summary>Turns text into glyphs: marks are taken out, each character gets a font, and each font places its own.</summary>
internal static class TextShaper
{
    static readonly TextMarks marks = new();
    static readonly Shaping.Buffer buffer = new();

    /// <summary>Replaces the list's content by the glyphs of a text, in its order. Scripts written from the right aren't turned.</summary>
    public static void Shape(string text, bool bold, bool marked, List<Glyph> glyphs)
    {
        glyphs.Clear();
        marks.Clear();
        for (var at = 0; at < text.Length;)
        {
            if (marked && text[at] == '<' && marks.Read(text.AsSpan(at)) is > 0 and var length) at += length;
            else if (char.IsControl(text[at])) AddControl(text, at++, glyphs);
            else at = AddRun(text, at, bold || marks.Bold, glyphs);
        }
    }

    /// <summary>Adds what follows in one font, and answers where that ends.</summary>
    static int AddRun(string text, int start, bool bold, List<Glyph> glyphs)
    {
        var font = FontAt(text, start, bold);
        var end = start;
        do end += StringInfo.GetNextTextElementLength(text, end);
        while (end < text.Length && text[end] != '<' && !char.IsControl(text[end]) && FontAt(text, end, bold) == font);

        buffer.ClearContents();
        buffer.AddUtf16(text, start, end - start);
        buffer.GuessSegmentProperties();
        buffer.Direction = Shaping.Direction.LeftToRight;
        font.Place(buffer);
        var unit = font.Unit;
        var shapes = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < shapes.Length; i++)
        {
            var index = (int)shapes[i].Cluster;
            var offset = new Vector2(places[i].XOffset, -places[i].YOffset) * unit;
            glyphs.Add(new((ushort)shapes[i].Codepoint, index, text[index], places[i].XAdvance * unit, offset, font, marks.Tint));
        }
        return end;
    }

    static void AddControl(string text, int at, List<Glyph> glyphs)
    {
        if (text[at] == '\n') glyphs.Add(new(0, at, '\n', 0, default, Fonts.For(' ', false), null));
    }

    static Font FontAt(string text, int at, bool bold) =>
        Fonts.For(Rune.TryGetRuneAt(text, at, out var rune) ? rune.Value : 0xFFFD, bold);
}
