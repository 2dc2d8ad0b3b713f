using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>
/// How a picture is drawn where a tint isn't enough: a small program that is run for each pixel, with named colours and numbers.
/// Whoever changes a value makes a <see cref="Copy"/> first, or everything with the same material changes.
/// </summary>
/// <remarks>
/// The program is written in the drawing library's shading language. It is told the place in pixels of the picture, asks
/// <c>uniform shader image</c> for the picture's colour there, and may know its <c>uniform float2 size</c>: where the picture is seen
/// small, that of a smaller copy. All its own values are <c>uniform float</c> or <c>uniform float4</c> (a colour, not premultiplied) and
/// begin at zero:
/// <code>half4 main(float2 at) { return image.eval(at) * (1 - _Fade); }</code>
/// A program that wants the picture blurred asks <c>uniform shader blurred</c>; how far that reaches is the product of its numbers
/// <c>_BumpAmt</c>, the strength, and <c>_Size</c>, a part of the picture's height. That is much faster than many looks at the image.
/// </remarks>
public sealed class Material
{
    static int latest;
    readonly SKRuntimeShaderBuilder inputs;
    readonly Dictionary<string, float[]> values = [];
    SKShader? shader;
    int picture;

    /// <summary>Compiles a program; a wrong one is an error that says where.</summary>
    public Material(string program) : this(SKRuntimeEffect.CreateShader(program, out var errors) ?? throw new ArgumentException(errors)) { }

    Material(SKRuntimeEffect program)
    {
        inputs = new(program);
        Memory(inputs.Uniforms).Span.Clear(); // It still holds what was there before, even after the library's own reset.
    }

    Material(Material other) : this(other.inputs.Effect)
    {
        foreach (var (name, value) in other.values) Set(name, value);
    }

    /// <summary>The same program with values of its own, which begin as they are now.</summary>
    public Material Copy() => new(this);

    /// <summary>A number that no other material has, and another one whenever a value changed.</summary>
    internal int Version { get; private set; } = Interlocked.Increment(ref latest);

    /// <summary>Whether the program has a value of this name.</summary>
    public bool Has(string name) => inputs.Uniforms.Contains(name);

    /// <summary>A number by name; 0 until it is set.</summary>
    public float GetNumber(string name) => values.GetValueOrDefault(name) is [var number] ? number : 0;

    /// <summary>Sets a number by name.</summary>
    public void SetNumber(string name, float value) => Set(name, [value]);

    /// <summary>A colour by name; clear until it is set.</summary>
    public Color GetColor(string name) => values.GetValueOrDefault(name) is [var r, var g, var b, var a] ? new(r, g, b, a) : Color.Clear;

    /// <summary>Sets a colour by name.</summary>
    public void SetColor(string name, Color value) => Set(name, [value.R, value.G, value.B, value.A]);

    /// <summary>What fills a shape with the picture as this material shows it.</summary>
    internal SKShader Over(Texture texture, PixelCopy pixels)
    {
        if (shader is not null && picture == texture.Id) return shader;
        if (Has("size")) inputs.Uniforms["size"] = new float[] { texture.Width, texture.Height };
        if (inputs.Effect.Children.Contains("image")) inputs.Children["image"] = texture.Fill(pixels);
        using var blurred = inputs.Effect.Children.Contains("blurred") ? Blur(texture, pixels) : null;
        if (blurred is not null) inputs.Children["blurred"] = blurred;
        picture = texture.Id;
        shader?.Dispose();
        return shader = inputs.Build();
    }

    SKShader Blur(Texture texture, PixelCopy pixels)
    {
        var reach = GetNumber("_BumpAmt") * GetNumber("_Size") * texture.Height;
        using var filter = SKImageFilter.CreateBlur(reach, reach, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { ImageFilter = filter };
        using var surface = SKSurface.Create(new SKImageInfo(texture.Width, texture.Height));
        surface.Canvas.DrawImage(pixels.Image, 0, 0, SKSamplingOptions.Default, paint);
        using var image = surface.Snapshot();
        return image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Texture.Smooth);
    }

    void Set(string name, float[] value)
    {
        if (!Has(name)) throw new ArgumentException($"The material has no value \"{name}\".");
        inputs.Uniforms[name] = value is [var number] ? number : value;
        values[name] = value;
        picture = 0;
        Version = Interlocked.Increment(ref latest);
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "data")]
    static extern ref SKData Memory(SKRuntimeEffectUniforms values);
}
