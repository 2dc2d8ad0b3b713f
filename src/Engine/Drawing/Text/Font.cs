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

    public Font(SKTypeface face)
    {
        Pen = new(face) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None };
        shaper = new(new Shaping.Face((_, tag) => ReadTable(face, tag)) { UnitsPerEm = face.UnitsPerEm });
        shaper.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        shaper.SetFunctionsOpenType();
    }

    /// <summary>What draws its letters; whoever uses it sets the size first.</summary>
    public SKFont Pen { get; }

    /// <summary>The unit in which letters are placed, as a part of the font's size.</summary>
    public float Unit => 1f / Pen.Typeface.UnitsPerEm;

    public bool Has(int character) => Pen.ContainsGlyph(character);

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
