using SkiaSharp;
using Svg.Skia;

namespace Pelmora.Engine;

public sealed partial class Texture
{
    /// <summary>Reads a PNG, JPEG or WebP file; null when it is damaged, no picture or larger than 8192 pixels a side.</summary>
    public static Texture? Decode(byte[] file, string name = "")
    {
        using var data = SKData.CreateCopy(file);
        return Decode(data, name);
    }

    /// <inheritdoc cref="Decode(byte[], string)"/>
    public static Texture? Decode(Stream file, string name = "")
    {
        using var data = SKData.Create(file);
        return Decode(data, name);
    }

    static Texture? Decode(SKData file, string name)
    {
        using var encoded = SKImage.FromEncodedData(file);
        if (encoded is null || Math.Max(encoded.Width, encoded.Height) > LargestSide) return null;
        return encoded.ToRasterImage(true) is { } image ? new(image, name) : null;
    }

    /// <summary>
    /// Draws an SVG file at a scale of its own size; null when it can't be read. For our own art only: such a file may refer to others.
    /// The first one in a process costs half a second, so keep it off the main thread.
    /// </summary>
    public static Texture? DecodeSvg(Stream file, float scale = 1, string name = "")
    {
        using var svg = new SKSvg();
        if (Read(svg, file) is not { } picture) return null;
        var bounds = picture.CullRect;
        return FromCanvas((int)MathF.Ceiling(bounds.Width * scale), (int)MathF.Ceiling(bounds.Height * scale), name, canvas =>
        {
            canvas.Scale(scale);
            canvas.Translate(-bounds.Left, -bounds.Top);
            canvas.DrawPicture(picture);
        });
    }

    /// <summary>Makes a picture by code, on a clear ground; its lower left pixel is the origin.</summary>
    public static Texture Draw(int width, int height, Action<Painter> paint, string name = "") => FromCanvas(width, height, name, canvas =>
    {
        var painter = new Painter();
        painter.Begin(canvas, Painter.UpwardsFrom(height));
        paint(painter);
        painter.End();
    });

    // The library throws whatever it stumbles over.
    static SKPicture? Read(SKSvg svg, Stream file)
    {
        try
        {
            return svg.Load(file);
        }
        catch (Exception)
        {
            return null;
        }
    }

    static Texture FromCanvas(int width, int height, string name, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height)) ?? throw new ArgumentException($"No picture can be {width} x {height} pixels.");
        draw(surface.Canvas);
        return new(surface.Snapshot(), name);
    }
}
