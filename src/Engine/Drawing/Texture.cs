using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>A picture in memory. It can be made on any thread; once disposed it draws nothing, whoever still refers to it.</summary>
public sealed partial class Texture : IMortal, IDisposable
{
    const int LargestSide = 8192, LargeSide = 512;
    internal static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);
    SKShader? shader;
    Texture? half;

    Texture(SKImage image, string name)
    {
        (Image, Name, Width, Height) = (image, name, image.Width, image.Height);
        HasHardEdge = FindHardEdge(image);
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
    public bool Repeats
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            shader = null;
        }
    }

    /// <inheritdoc/>
    public bool IsDestroyed => Image is null;

    internal SKImage? Image { get; private set; }

    /// <summary>Whether anything opaque touches the picture's edge, where steps would show once it is turned.</summary>
    internal bool HasHardEdge { get; }

    /// <summary>Whether a graphics card takes long to fetch the picture.</summary>
    internal bool IsLarge => Math.Max(Width, Height) > LargeSide;

    /// <summary>The same picture at half the size, made when it is first needed; none when it is tiny.</summary>
    internal Texture? Half => half ??= Image is null || Math.Min(Width, Height) < 8 ? null : MakeHalf(Image);

    /// <summary>What fills a shape with the picture, in its own pixels with y downwards.</summary>
    internal SKShader? Shader
    {
        get
        {
            var edge = Repeats ? SKShaderTileMode.Repeat : SKShaderTileMode.Clamp;
            return shader ??= Image?.ToShader(edge, edge, Smooth);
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
        shader?.Dispose();
        Image?.Dispose();
        half?.Dispose();
        (shader, Image, half) = (null, null, null);
    }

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
