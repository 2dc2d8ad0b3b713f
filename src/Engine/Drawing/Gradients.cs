using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>
/// Gradients from above to below for the processor, which mixes the colours of a pixel much more slowly than it copies one: each
/// gradient is kept as a narrow strip, to be repeated from side to side.
/// </summary>
internal sealed class Gradients
{
    // The library breaks up bands with a pattern that is 8 pixels wide.
    const int Width = 8, Most = 128;

    readonly Dictionary<(SKColor Above, SKColor Below, int Height), SKPaint?> strips = [];

    /// <summary>
    /// What fills downwards from 0. None for the first request, because what grows or fades asks for each gradient only once.
    /// </summary>
    public SKPaint? Find(SKColor above, SKColor below, int height)
    {
        var key = (above, below, height);
        if (strips.TryGetValue(key, out var strip)) return strip ?? (strips[key] = Make(above, below, height));
        if (strips.Count == Most)
        {
            foreach (var old in strips.Values) old?.Dispose();
            strips.Clear();
        }
        strips[key] = null;
        return null;
    }

    static SKPaint Make(SKColor above, SKColor below, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, height));
        using var mix = SKShader.CreateLinearGradient(default, new(0, height), [above, below], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = mix, IsDither = true };
        surface.Canvas.DrawPaint(paint);
        using var image = surface.Snapshot();
        using var shader = image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Clamp);
        return new() { Shader = shader };
    }
}
