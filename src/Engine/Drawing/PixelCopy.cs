using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>The pixels of a picture at one place: in memory, or on the graphics card.</summary>
internal sealed class PixelCopy(SKImage image) : IDisposable
{
    SKShader? shader;
    (bool Across, bool Upwards, int Width, int Height) shaped;

    public SKImage Image { get; private set; } = image;

    /// <summary>The frame in which the pixels were asked for last.</summary>
    public int LastSeen { get; set; }

    /// <summary>What fills a shape with the pixels, stretched to a size and repeated beyond that or not.</summary>
    public SKShader Fill(bool across, bool upwards, int width, int height)
    {
        if (shader is not null && shaped == (across, upwards, width, height)) return shader;
        shader?.Dispose();
        shaped = (across, upwards, width, height);
        return shader = Image.ToShader(Edge(across), Edge(upwards), Texture.Smooth, SKMatrix.CreateScale((float)width / Image.Width, (float)height / Image.Height));
    }

    /// <summary>Takes other pixels and frees the last ones.</summary>
    public void Replace(SKImage pixels)
    {
        Dispose();
        (Image, shader) = (pixels, null);
    }

    public void Dispose()
    {
        shader?.Dispose();
        Image.Dispose();
    }

    static SKShaderTileMode Edge(bool repeats) => repeats ? SKShaderTileMode.Repeat : SKShaderTileMode.Clamp;
}
