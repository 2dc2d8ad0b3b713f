using SkiaSharp;

namespace Pelmora.Engine;

public sealed partial class Texture
{
    /// <summary>Makes a clear picture that others paint, again and again, such as a <see cref="MoviePlayer"/>.</summary>
    public static Texture Blank(int width, int height, string name = "")
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height)) ?? throw new ArgumentException($"No picture can be {width} x {height} pixels.");
        return new(surface.Snapshot(), name) { hasHardEdge = true }; // It may get one with each new look.
    }

    /// <summary>Takes other pixels, as many as before, and frees the last ones. Whatever shows the picture shows them from now on.</summary>
    internal void Repaint(SKImage pixels)
    {
        if (IsDestroyed)
        {
            pixels.Dispose();
            return;
        }
        FreePixels();
        half?.Dispose();
        (image, half, number) = (pixels, null, Interlocked.Increment(ref latest));
    }
}
