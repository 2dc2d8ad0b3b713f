using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>A picture in memory. It can be made on any thread; once disposed it draws nothing, whoever still refers to it.</summary>
public sealed partial class Texture : IMortal, IDisposable
{
    const int LargestSide = 8192, LargeSide = 128, SmallestSide = 8;
    internal static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    static int latest;
    int number = Interlocked.Increment(ref latest);
    SKImage? image;
    SKShader? shader;
    Texture? half;
    bool hasHardEdge;

    Texture(SKImage image, string name)
    {
        (this.image, Name, Width, Height) = (image, name, image.Width, image.Height);
        hasHardEdge = FindHardEdge(image);
    }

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
    public bool RepeatsAcross { get; set => Set(ref field, value); }

    /// <summary>Whether the picture is repeated beyond its lower and upper edge.</summary>
    public bool RepeatsUpwards { get; set => Set(ref field, value); }

    /// <summary>Whether there is anything beyond one of the edges.</summary>
    internal bool RepeatsAtAll => RepeatsAcross || RepeatsUpwards;

    /// <inheritdoc/>
    public bool IsDestroyed { get; private set; }

    /// <summary>The pixels; none once the picture is destroyed.</summary>
    internal SKImage? Image
    {
        get
        {
            lastSeen = frame;
            return image ?? (read is null || IsDestroyed ? null : Load());
        }
    }

    /// <summary>Whether the pixels are in memory.</summary>
    internal bool HasPixels => image is not null;

    /// <summary>A number that stands for the picture's look: no other has it. 0 once the picture is gone.</summary>
    internal int Id => IsDestroyed ? 0 : number * 4 + (RepeatsAcross ? 1 : 0) + (RepeatsUpwards ? 2 : 0);

    /// <summary>Whether anything opaque touches the picture's edge, where steps would show once it is turned.</summary>
    internal bool HasHardEdge => Image is not null && hasHardEdge;

    /// <summary>Whether a smaller copy is worth its making where the picture is seen small.</summary>
    internal bool IsLarge => Math.Max(Width, Height) > LargeSide;

    /// <summary>The same picture at half the size, made when it is first needed; none when it is tiny.</summary>
    internal Texture? Half => half ??= IsDestroyed || Math.Min(Width, Height) < SmallestSide ? null : read is null ? new(Shrink(), Name) : OpenHalf();

    /// <summary>What fills a shape with the picture, in its own pixels with y downwards.</summary>
    internal SKShader? Shader
    {
        get
        {
            lastSeen = frame;
            if (shader is not null || Image is not { } pixels) return shader;
            var (across, upwards) = (Edge(RepeatsAcross), Edge(RepeatsUpwards));
            return shader = look is null
                ? pixels.ToShader(across, upwards, Smooth)
                : pixels.ToShader(across, upwards, Smooth, SKMatrix.CreateScale((float)Width / pixels.Width, (float)Height / pixels.Height));
        }
    }

    /// <summary>The picture as a PNG file.</summary>
    public byte[] ToPng()
    {
        using var data = (Image ?? throw new ObjectDisposedException(Name)).Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>Frees the memory. What still shows the picture shows nothing from now on.</summary>
    public void Dispose()
    {
        IsDestroyed = true;
        FreePixels();
        half?.Dispose();
        look?.Dispose();
        half = null;
    }

    void FreePixels()
    {
        shader?.Dispose();
        image?.Dispose();
        (shader, image) = (null, null);
    }

    void Set(ref bool field, bool value)
    {
        if (field == value) return;
        field = value;
        shader = null;
    }

    static SKShaderTileMode Edge(bool repeats) => repeats ? SKShaderTileMode.Repeat : SKShaderTileMode.Clamp;

    static bool FindHardEdge(SKImage image)
    {
        using var pixels = image.PeekPixels();
        for (var x = 0; x < image.Width; x++)
        {
            if (pixels.GetPixelAlpha(x, 0) > 0 || pixels.GetPixelAlpha(x, image.Height - 1) > 0) return true;
        }
        for (var y = 0; y < image.Height; y++)
        {
            if (pixels.GetPixelAlpha(0, y) > 0 || pixels.GetPixelAlpha(image.Width - 1, y) > 0) return true;
        }
        return false;
    }

    /// <summary>The name and the size of the picture.</summary>
    public override string ToString() => $"{Name} ({Width} x {Height})";
}
