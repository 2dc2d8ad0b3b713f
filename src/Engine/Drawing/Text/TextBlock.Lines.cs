namespace Pelmora.Engine;

// How a text is parted into lines.
public sealed partial class TextBlock
{
    /// <summary>
    /// Parts the glyphs into lines of a width in ems: after the last blank that fits. A word longer than a line, such as a link, is
    /// parted after its last sign that fits, or anywhere if it has none.
    /// </summary>
    /// <returns>Whether all words stayed whole.</returns>
    bool Break(float width, List<Line> lines)
    {
        var whole = true;
        lines.Clear();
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
                    (end, endWidth) = seam > first ? (seam, seamWidth) : (StartOfLetter(i, first), visible);
                    whole = false;
                }
                lines.Add(new(first, end, endWidth));
                first = end;
                i = end - 1;
                x = visible = 0;
                continue;
            }
            if (!glyph.IsSpace) visible = x;
            if (glyph.EndsLine)
            {
                lines.Add(new(first, i, visible));
                first = i + 1;
                x = visible = 0;
            }
            if (glyph.MayEndLine) (end, endWidth) = (i + 1, visible);
            if (glyph.PartsWord) (seam, seamWidth) = (i + 1, visible);
        }
        lines.Add(new(first, glyphs.Count, visible));
        return whole;
    }

    /// <summary>Makes the lines of a centred text as even as their number allows: a single word in the last one looks like a mistake.</summary>
    void Balance()
    {
        if (Align.X != 0.5f || lines.Count < 2 || float.IsInfinity(WidestLine)) return;
        var (narrow, wide) = (0f, WidestLine / size);
        while (wide - narrow > 0.1f)
        {
            var middle = (narrow + wide) / 2;
            if (Break(middle, measured) && measured.Count == lines.Count) wide = middle;
            else narrow = middle;
        }
        Break(wide, lines);
    }

    int StartOfLetter(int at, int first)
    {
        while (at > first + 1 && glyphs[at].Index == glyphs[at - 1].Index) at--;
        return at;
    }
}
