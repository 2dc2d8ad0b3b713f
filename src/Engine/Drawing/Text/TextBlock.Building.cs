using System.Runtime.InteropServices;
using SkiaSharp;

namespace Pelmora.Engine;

public sealed partial class TextBlock
{
    static readonly SKTextBlobBuilder builder = new();
    static readonly List<ushort> shapes = [];
    static readonly List<SKPoint> places = [];

    /// <summary>Makes what is painted: runs of one font, put together as far as one colour reaches.</summary>
    void Build()
    {
        foreach (var piece in pieces) piece.Letters.Dispose();
        pieces.Clear();
        bounds.Clear();
        poses.Clear();
        Glyph? last = null;
        for (var i = 0; i < lines.Count; i++)
        {
            var pen = Start(i);
            foreach (var glyph in CollectionsMarshal.AsSpan(glyphs)[lines[i].First..lines[i].End])
            {
                if (last is { } before && (before.Font != glyph.Font || before.Color != glyph.Color))
                {
                    EndRun(before.Font);
                    if (before.Color != glyph.Color) EndPiece(before.Color);
                }
                if (Pose is null || !glyph.IsSpace)
                {
                    shapes.Add(glyph.Shape);
                    places.Add(new(pen.X + glyph.Offset.X * size, pen.Y + glyph.Offset.Y * size));
                    if (Pose is null) last = glyph;
                    else EndLetter(glyph);
                }
                pen.X += glyph.Advance * size;
            }
        }
        if (last is not { } final) return;
        EndRun(final.Font);
        EndPiece(final.Color);
    }

    void EndRun(Font font)
    {
        builder.AddPositionedRun(CollectionsMarshal.AsSpan(shapes), font.At(size), CollectionsMarshal.AsSpan(places));
        shapes.Clear();
        places.Clear();
    }

    void EndPiece(Color? color)
    {
        if (builder.Build() is { } letters) pieces.Add(new(letters, color));
    }
}
