using System.Runtime.InteropServices;
using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>
/// Upright parts of one picture that are only moved, turned and scaled, collected to be drawn in one call. Where the processor
/// paints, they cost half as much as the same ones in a <see cref="QuadBatch"/>.
/// </summary>
internal sealed unsafe partial class StampBatch
{
    SKRect[] parts = new SKRect[64];
    SKRotationScaleMatrix[] places = new SKRotationScaleMatrix[64];
    SKColor[] tints = new SKColor[64];
    int count;

    public bool IsEmpty => count == 0;

    /// <summary>Adds a part of the picture, in its pixels with y downwards.</summary>
    public void Add(SKRect part, SKRotationScaleMatrix place, SKColor tint)
    {
        if (count == parts.Length)
        {
            Array.Resize(ref parts, count * 2);
            Array.Resize(ref places, count * 2);
            Array.Resize(ref tints, count * 2);
        }
        (parts[count], places[count], tints[count]) = (part, place, tint);
        count++;
    }

    /// <summary>Draws what was collected and starts anew.</summary>
    public void Draw(SKCanvas canvas, SKImage picture, SKPaint paint)
    {
        var sampling = Texture.Smooth;
        fixed (SKRect* part = parts)
        fixed (SKRotationScaleMatrix* place = places)
        fixed (SKColor* tint = tints)
        {
            Draw(canvas.Handle, picture.Handle, place, part, tint, count, SKBlendMode.Modulate, &sampling, null, paint.Handle);
        }
        count = 0;
    }

    [LibraryImport("libSkiaSharp", EntryPoint = "sk_canvas_draw_atlas")]
    private static partial void Draw(nint canvas, nint image, SKRotationScaleMatrix* places, SKRect* parts, SKColor* tints, int count,
        SKBlendMode mode, SKSamplingOptions* sampling, SKRect* cull, nint paint);
}
