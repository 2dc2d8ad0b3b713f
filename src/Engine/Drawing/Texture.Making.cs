using SkiaSharp;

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
        if (encoded.ToRasterImage(true) is not { } image) return null;
        var texture = new Texture(image, name);
        if (texture.IsLarge) _ = texture.Half; // Made here, the smaller copy costs no frame.
        return texture;
    }

    /// <summary>Makes a picture by code, on a clear ground; its lower left pixel is the origin.</summary>
    public static Texture Draw(int width, int height, Action<Painter> paint, string name = "") => Paint(width, height, canvas =>
    {
        var painter = new Painter();
        painter.Begin(canvas, Painter.UpwardsFrom(height));
        paint(painter);
        painter.End();
    }, name);

    internal static Texture Paint(int width, int height, Action<SKCanvas> paint, string name)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height)) ?? throw new ArgumentException($"No picture can be {width} x {height} pixels.");
        paint(surface.Canvas);
        return new(surface.Snapshot(), name);
    }

    /// <summary>Makes a picture of texels with four bytes each (red, green, blue, alpha), row by row from the lower left.</summary>
    public static Texture FromTexels(int width, int height, ReadOnlySpan<byte> texels, bool opaque = false, string name = "")
    {
        const int Bytes = 4;
        ArgumentOutOfRangeException.ThrowIfNotEqual(texels.Length, width * height * Bytes);
        var downwards = new byte[texels.Length];
        var row = width * Bytes;
        for (var y = 0; y < height; y++) texels.Slice(y * row, row).CopyTo(downwards.AsSpan((height - 1 - y) * row));
        for (var alpha = Bytes - 1; opaque && alpha < downwards.Length; alpha += Bytes) downwards[alpha] = byte.MaxValue;
        using var plain = SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, opaque ? SKAlphaType.Opaque : SKAlphaType.Unpremul), downwards);
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, opaque ? SKAlphaType.Opaque : SKAlphaType.Premul));
        plain.ReadPixels(bitmap.Info, bitmap.GetPixels(), bitmap.RowBytes, 0, 0);
        return new(SKImage.FromBitmap(bitmap), name);
    }

    SKImage Shrink()
    {
        var (width, height) = ((Width + 1) / 2, (Height + 1) / 2);
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.DrawImage(Image, new SKRect(0, 0, width, height), new SKSamplingOptions(SKFilterMode.Linear));
        return surface.Snapshot();
    }
}
