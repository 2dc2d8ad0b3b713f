namespace Pelmora.Engine;

/// <summary>The lines of a text: glyphs from first up to end, and the width without blanks at the end, in ems.</summary>
internal sealed class TextLines
{
    readonly List<(int First, int End, float Width)> lines = [];

    public int Count => lines.Count;

    public (int First, int End, float Width) this[int line] => lines[line];

    /// <summary>The width of the widest line.</summary>
    public float Width { get; private set; }

    /// <summary>
    /// Parts glyphs into lines of a width: after the last blank that fits. A word longer than a line, such as a link, is parted after
    /// its last sign that fits, or anywhere if it has none.
    /// </summary>
    /// <returns>Whether all words stayed whole.</returns>
    public bool Break(List<Glyph> glyphs, float width)
    {
        var whole = true;
        lines.Clear();
        Width = 0;
        var (first, end, endWidth) = (0, 0, 0f);
        var (seam, seamWidth) = (0, 0f);
        var (x, visible) = (0f, 0f);
        for (var i = 0; i < glyphs.Count; i++)
        {
            var glyph = glyphs[i];
            x += glyph.Advance;
            if (!glyph.IsSpace && x > width + 1e-4f && i > first)
            {
                if (end <= first)
                {
                    (end, endWidth) = seam > first ? (seam, seamWidth) : (StartOfLetter(glyphs, i, first), visible);
                    whole = false;
                }
                Add(first, end, endWidth);
                first = end;
                i = end - 1;
                x = visible = 0;
                continue;
            }
            if (!glyph.IsSpace) visible = x;
            if (glyph.EndsLine)
            {
                Add(first, i, visible);
                first = i + 1;
                x = visible = 0;
            }
            if (glyph.MayEndLine) (end, endWidth) = (i + 1, visible);
            if (glyph.PartsWord) (seam, seamWidth) = (i + 1, visible);
        }
        Add(first, glyphs.Count, visible);
        return whole;
    }

    /// <summary>Makes lines of at most a width as even as their number allows: a single word in the last one looks like a mistake.</summary>
    public void Balance(List<Glyph> glyphs, float width)
    {
        var (count, narrow, wide) = (Count, 0f, width);
        while (wide - narrow > 0.1f)
        {
            var middle = (narrow + wide) / 2;
            if (Break(glyphs, middle) && Count == count) wide = middle;
            else narrow = middle;
        }
        Break(glyphs, wide);
    }

    void Add(int first, int end, float width)
    {
        lines.Add((first, end, width));
        Width = MathF.Max(Width, width);
    }

    static int StartOfLetter(List<Glyph> glyphs, int at, int first)
    {
        while (at > first + 1 && glyphs[at].Index == glyphs[at - 1].Index) at--;
        return at;
    }
}
