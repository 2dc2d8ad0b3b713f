using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>
/// A picture that changes has only as many pixels as are seen of it: to shrink each new look for the screen would take longer than to
/// paint it small.
/// </summary>
public sealed partial class Texture
{
    Texture? look;
    float scale = 1, seenScale;

    Texture(int width, int height, string name) => (Width, Height, Name, hasHardEdge) = (width, height, name, true);

    /// <summary>Makes a clear picture that others paint, again and again, such as a <see cref="MoviePlayer"/>.</summary>
    public static Texture Blank(int width, int height, string name = "")
    {
        if (width is <= 0 or > LargestSide || height is <= 0 or > LargestSide) throw new ArgumentException($"No picture can be {width} x {height} pixels.");
        var texture = new Texture(width, height, name);
        using var surface = SKSurface.Create(new SKImageInfo(1, 1));
        texture.Repaint(surface.Snapshot());
        return texture;
    }

    /// <summary>How many pixels the next look should have.</summary>
    internal SKSizeI PixelsSeen
    {
        get
        {
            var part = Math.Min(seenScale > 0 ? seenScale : scale, 1);
            return new((int)MathF.Ceiling(Width * part - 0.01f), (int)MathF.Ceiling(Height * part - 0.01f));
        }
    }

    /// <summary>Takes another look and frees the last one. Whatever shows the picture shows that from now on.</summary>
    internal void Repaint(SKImage pixels)
    {
        if (IsDestroyed)
        {
            pixels.Dispose();
            return;
        }
        if (seenScale > 0) (scale, seenScale) = (seenScale, 0);
        FreePixels();
        if (look?.Width != pixels.Width || look.Height != pixels.Height) look = new(pixels.Width, pixels.Height, Name);
        look.FreePixels();
        (image, look.image, number) = (pixels, pixels, Interlocked.Increment(ref latest));
    }

    /// <summary>The look as a picture of its own size.</summary>
    Texture See(float scale)
    {
        seenScale = Math.Max(seenScale, scale);
        return look!;
    }
}
