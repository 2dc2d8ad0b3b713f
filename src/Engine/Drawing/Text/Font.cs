using System.Runtime.InteropServices;
using SkiaSharp;
using Shaping = HarfBuzzSharp;

namespace Pelmora.Engine;

/// <summary>A typeface with what places its letters side by side.</summary>
internal sealed class Font
{
    // Letters are never joined into one shape, so that the caret can stand between any two.
    static readonly Shaping.Feature[] Single = [new(new('l', 'i', 'g', 'a'), 0), new(new('c', 'l', 'i', 'g'), 0)];
    readonly Shaping.Font shaper;
    readonly SKFont pen;
    readonly float scale;

    /// <summary>Takes a typeface; its letters can be made smaller or larger to go with those of another.</summary>
    public Font(SKTypeface face, float scale = 1)
    {
        this.scale = scale;
        Unit = scale / face.UnitsPerEm;
        pen = new(face) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None };
        shaper = new(new Shaping.Face((_, tag) => ReadTable(face, tag)) { UnitsPerEm = face.UnitsPerEm });
        shaper.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        shaper.SetFunctionsOpenType();
    }

    /// <summary>The unit in which letters are placed, in ems.</summary>
    public float Unit { get; }

    public bool Has(int character) => pen.ContainsGlyph(character);

    /// <summary>What draws the font's letters at a size; valid only until the next call.</summary>
    public SKFont At(float size)
    {
        pen.Size = size * scale;
        return pen;
    }

    /// <summary>What a letter covers at a size, from where it is drawn, y downwards.</summary>
    public SKRect Measure(ushort shape, float size)
    {
        At(size).MeasureText([shape], out var ink);
        return ink;
    }

    /// <summary>Replaces the characters in a buffer by shapes with their places.</summary>
    public void Place(Shaping.Buffer letters) => shaper.Shape(letters, Single);

    static Shaping.Blob ReadTable(SKTypeface face, uint tag)
    {
        var length = face.GetTableSize(tag);
        var copy = Marshal.AllocHGlobal(length);
        face.TryGetTableData(tag, 0, length, copy);
        return new(copy, length, Shaping.MemoryMode.ReadOnly, () => Marshal.FreeHGlobal(copy));
    }
}
