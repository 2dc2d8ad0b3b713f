using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using Shaping = HarfBuzzSharp;

namespace Pelmora.Engine;

/// <summary>Turns text into glyphs: marks are taken out, each character gets a font, and each font places its own.</summary>
internal static class TextShaper
{
    static readonly TextMarks marks = new();
    static readonly Shaping.Buffer buffer = new();

    // The text without its marks, and for each character where it was, how it looks and from which side it is written.
    static readonly List<char> letters = [];
    static readonly List<(int Index, bool Bold, Color? Color)> origins = [];
    static readonly List<byte> levels = [];

    /// <summary>Replaces the list's content by the glyphs of a text, in its order.</summary>
    public static void Shape(string text, bool bold, bool marked, List<Glyph> glyphs)
    {
        glyphs.Clear();
        marks.Clear();
        letters.Clear();
        origins.Clear();
        for (var at = 0; at < text.Length; at++)
        {
            if (marked && text[at] == '<' && marks.Read(text.AsSpan(at)) is > 0 and var length)
            {
                at += length - 1;
                continue;
            }
            letters.Add(text[at]);
            origins.Add((at, bold || marks.Bold, marks.Tint));
        }
        var plain = CollectionsMarshal.AsSpan(letters);
        CollectionsMarshal.SetCount(levels, plain.Length);
        TextLevels.Find(plain, CollectionsMarshal.AsSpan(levels));
        for (var at = 0; at < plain.Length;)
        {
            if (char.IsControl(plain[at])) AddControl(plain, at++, glyphs);
            else at = AddRun(plain, at, glyphs);
        }
    }

    /// <summary>Adds what follows in one font and direction, and answers where that ends. What stands around it decides how its letters join.</summary>
    static int AddRun(ReadOnlySpan<char> text, int start, List<Glyph> glyphs)
    {
        var (font, level) = (FontAt(text, start), levels[start]);
        var end = start;
        do end += StringInfo.GetNextTextElementLength(text[end..]);
        while (end < text.Length && !char.IsControl(text[end]) && levels[end] == level && FontAt(text, end) == font);

        var isFromRight = level % 2 == 1;
        buffer.ClearContents();
        buffer.AddUtf16(text, start, end - start);
        buffer.GuessSegmentProperties();
        buffer.Direction = isFromRight ? Shaping.Direction.RightToLeft : Shaping.Direction.LeftToRight;
        font.Place(buffer);
        var unit = font.Unit;
        var shapes = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < shapes.Length; i++)
        {
            var at = isFromRight ? shapes.Length - 1 - i : i; // They come as they stand, from the left.
            var letter = (int)shapes[at].Cluster;
            var offset = new Vector2(places[at].XOffset, -places[at].YOffset) * unit;
            glyphs.Add(new((ushort)shapes[at].Codepoint, origins[letter].Index, text[letter], places[at].XAdvance * unit, offset, font, level, origins[letter].Color));
        }
        return end;
    }

    static void AddControl(ReadOnlySpan<char> text, int at, List<Glyph> glyphs)
    {
        if (text[at] == '\n') glyphs.Add(new(0, origins[at].Index, '\n', 0, default, Fonts.For(' ', false), 0, null));
    }

    static Font FontAt(ReadOnlySpan<char> text, int at)
    {
        Rune.DecodeFromUtf16(text[at..], out var letter, out _);
        return Fonts.For(letter.Value, origins[at].Bold);
    }
}
