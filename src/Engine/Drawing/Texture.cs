using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>
/// A picture. It can be made on any thread; once disposed it draws nothing, whoever still refers to it. One that ships with the app
/// holds pixels only while it is seen, and only in the size in which it is seen.
/// </summary>
public sealed class Texture : IMortal, IDisposable
{
    const int LargestSide = 8192, LargeSide = 128, SmallestSide = 8;
    const float SuitedHeight = 1920;
    internal static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    // Beside a picture of the app lie copies of half and of a quarter its size. What is smaller still is made from those.
    static readonly string[] sizes = [".png", ".half.png", ".quarter.png"];

    readonly PixelMemory pixels;
    Texture? half;
    Texture? suited;   // the copy that was seen last
    Texture? look;     // of a picture that others paint: as large as it was painted last
    float seenScale;   // of that look
    bool isPrepared;   // and not seen since

    Texture(PixelMemory pixels, int width, int height, string name) => (this.pixels, Width, Height, Name) = (pixels, width, height, name);

    Texture(SKImage image, string name) : this(new PixelMemory(image), image.Width, image.Height, name) { }

    /// <summary>Where the picture came from; for log lines and tests.</summary>
    public string Name { get; set; }

    /// <summary>Width in pixels.</summary>
    public int Width { get; }

    /// <summary>Height in pixels.</summary>
    public int Height { get; }

    /// <summary>Width and height in pixels.</summary>
    public Vector2 Size => new(Width, Height);

    /// <summary>Whether the picture is repeated beyond its edges; otherwise the colour at the edge goes on.</summary>
    public bool Repeats { get => RepeatsAcross && RepeatsUpwards; set => RepeatsAcross = RepeatsUpwards = value; }

    /// <summary>Whether the picture is repeated beyond its left and right edge.</summary>
    public bool RepeatsAcross { get; set; }

    /// <summary>Whether the picture is repeated beyond its lower and upper edge.</summary>
    public bool RepeatsUpwards { get; set; }

    public bool IsDestroyed => pixels.IsGone;

    /// <summary>Frees the memory. What still shows the picture shows nothing from now on.</summary>
    public void Dispose()
    {
        pixels.Free();
        half?.Dispose();
    }

    /// <summary>The name and the size of the picture.</summary>
    public override string ToString() => $"{Name} ({Width} x {Height})";

    // Where pictures come from.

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

    /// <summary>Looks how large a picture among the assets is; null when it is none.</summary>
    internal static Texture? Open(string path)
    {
        using var file = Assets.Open(path);
        using var codec = SKCodec.Create(file);
        return codec is null || Math.Max(codec.Info.Width, codec.Info.Height) > LargestSide ? null : Of(path, codec.Info.Width, codec.Info.Height);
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
        PixelMemory.Use(() => paint(surface.Canvas));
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

    /// <summary>The picture as a PNG file.</summary>
    public byte[] ToPng()
    {
        using var data = (Image ?? throw new ObjectDisposedException(Name)).Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    static Texture Of(string path, int width, int height) => new(new PixelMemory(() => Read(path)), width, height, path);

    static SKImage? Read(string path)
    {
        using var file = Assets.Open(path);
        using var data = SKData.Create(file);
        using var encoded = SKImage.FromEncodedData(data);
        var image = encoded?.ToRasterImage(true);
        if (image is null) Log.Error($"The picture {path} is damaged.");
        return image;
    }

    // What the painter needs.

    /// <summary>The pixels in memory; none once the picture is destroyed.</summary>
    internal SKImage? Image => PixelsFor(null)?.Image;

    /// <summary>Whether the pixels are there, and needn't be read.</summary>
    internal bool HasPixels => pixels.IsFilled;

    /// <summary>A number that stands for the picture's look: no other has it. 0 once the picture is gone.</summary>
    internal int Id => IsDestroyed ? 0 : pixels.Look * 4 + (RepeatsAcross ? 1 : 0) + (RepeatsUpwards ? 2 : 0);

    /// <summary>Whether there is anything beyond one of the edges.</summary>
    internal bool RepeatsAtAll => RepeatsAcross || RepeatsUpwards;

    /// <summary>Whether anything opaque touches the picture's edge, where steps would show once it is turned.</summary>
    internal bool HasHardEdge => pixels.HasHardEdge;

    /// <summary>The pixels where a graphics card has them at hand, or without one the processor; none once the picture is destroyed.</summary>
    internal PixelCopy? PixelsFor(GRContext? card) => pixels.For(card);

    /// <summary>What fills a shape with some of the picture's pixels, in its own measure with y downwards.</summary>
    internal SKShader Fill(PixelCopy copy) => copy.Fill(RepeatsAcross, RepeatsUpwards, Width, Height);

    // Smaller copies.

    /// <summary>Whether a smaller copy is worth its making where the picture is seen small.</summary>
    internal bool IsLarge => Math.Max(Width, Height) > LargeSide;

    /// <summary>The same picture at half the size, made when it is first needed; none when it is tiny.</summary>
    internal Texture? Half => half ??= IsDestroyed || Math.Min(Width, Height) < SmallestSide ? null : OpenHalf();

    /// <summary>
    /// The copy of the picture that isn't more than twice as wide as it is seen: nothing takes more than the nearest four pixels of a
    /// picture, so one that is drawn much smaller would get ragged edges. The pixels of the larger ones aren't even asked for.
    /// </summary>
    /// <param name="scale">How wide a pixel of this picture is seen.</param>
    /// <param name="atOnce">Whether it must be that copy; otherwise a smaller one stands in until another thread has read a large one.</param>
    internal Texture Suited(float scale, bool atOnce)
    {
        if (look is not null)
        {
            seenScale = Math.Max(seenScale, scale);
            return look;
        }
        isPrepared = false;
        var copy = this;
        for (; scale is > 0 and < 0.5f && copy.Half is { } half; scale *= 2) copy = half;
        suited = copy;
        if (atOnce || copy.HasPixels) return copy;
        if (copy.IsLarge) copy.pixels.ReadFor(pixels);
        while (copy is { HasPixels: false, IsLarge: true, Half: { } half }) copy = half;
        return copy;
    }

    /// <summary>
    /// Decodes the picture in the size in which it was seen last. Before the first time that is a guess, so the next smaller one comes
    /// along. What nobody has looked at since it was prepared last isn't decoded again.
    /// </summary>
    internal void Prepare()
    {
        lock (pixels) // Whoever asks meanwhile goes on when the picture is ready, too.
        {
            if (isPrepared) return;
            isPrepared = true;
            if (suited is not null && (suited.pixels.Keep() || suited.Image is not null)) return;
            var guess = this;
            for (var scale = Screen.Size.Y / SuitedHeight; scale is > 0 and <= 0.5f && guess.Half is { } half; scale *= 2) guess = half;
            _ = guess.Image;
            _ = guess.Half?.Image;
        }
    }

    Texture OpenHalf()
    {
        var (width, height) = ((Width + 1) / 2, (Height + 1) / 2);
        if (!pixels.CanRead) return new(Shrink(), Name);
        var size = Array.FindLastIndex(sizes, Name.EndsWith);
        var smaller = size < 0 || size == sizes.Length - 1 ? null : Name[..^sizes[size].Length] + sizes[size + 1];
        return smaller is not null && Assets.Has(smaller) ? Of(smaller, width, height) : new(new PixelMemory(Shrink), width, height, $"{Name} at half its size");

        SKImage Shrink()
        {
            using var surface = SKSurface.Create(new SKImageInfo(width, height));
            PixelMemory.Use(() => surface.Canvas.DrawImage(Image, new SKRect(0, 0, width, height), new SKSamplingOptions(SKFilterMode.Linear)));
            return surface.Snapshot();
        }
    }

    // A picture that others paint has only as many pixels as are seen of it: to shrink each new look for the screen would take longer
    // than to paint it small.

    /// <summary>Makes a clear picture that others paint, again and again, such as a <see cref="MoviePlayer"/>.</summary>
    public static Texture Blank(int width, int height, string name = "")
    {
        if (width is <= 0 or > LargestSide || height is <= 0 or > LargestSide) throw new ArgumentException($"No picture can be {width} x {height} pixels.");
        using var surface = SKSurface.Create(new SKImageInfo(1, 1));
        var pixels = new PixelMemory(surface.Snapshot());
        return new(pixels, width, height, name) { look = new(pixels, width, height, name) };
    }

    /// <summary>How many pixels the next look should have.</summary>
    internal SKSizeI PixelsSeen
    {
        get
        {
            var size = seenScale > 0 ? Size * Math.Min(seenScale, 1) : (look ?? this).Size;
            return new((int)MathF.Ceiling(size.X - 0.01f), (int)MathF.Ceiling(size.Y - 0.01f));
        }
    }

    /// <summary>Takes another look and frees the last one. Whatever shows the picture shows that from now on.</summary>
    internal void Repaint(SKImage image)
    {
        if (IsDestroyed)
        {
            image.Dispose();
            return;
        }
        seenScale = 0;
        pixels.Replace(image);
        if (look?.Width != image.Width || look.Height != image.Height) look = new(pixels, image.Width, image.Height, Name);
    }
}
