namespace TovraSDK;

/// <summary>Works out the texels of a gradient; on any thread.</summary>
/// <param name="Width">Width of the picture.</param>
/// <param name="Height">Height of the picture.</param>
/// <param name="Across">The gradient from left to right, if there is one.</param>
/// <param name="Upwards">The gradient from below to above, if there is one.</param>
/// <param name="Mix">How much of the second there is where both are.</param>
/// <param name="Alpha">Whether the picture can be transparent.</param>
/// <param name="Padded">Whether the sides of the texture are raised to multiples of 4; what is too much stays clear.</param>
sealed record GradientTexels(int Width, int Height, ColorGradient? Across, ColorGradient? Upwards, float Mix, bool Alpha, bool Padded)
{
    const int Bytes = 4, Block = 4;

    /// <summary>Makes the texture.</summary>
    public Texture Make(string name)
    {
        var (width, height) = Padded ? (Width.GetNextMultipleOf(Block), Height.GetNextMultipleOf(Block)) : (Width, Height);
        var (row, column) = (Colors(Across, Width), Colors(Upwards, Height));
        var mix = Across is null ? 1 : Upwards is null ? 0 : Math.Clamp(Mix, 0, 1);
        var texels = new byte[width * height * Bytes];
        for (var y = 0; y < Height; y++)
        {
            for (var x = 0; x < Width; x++)
            {
                for (var part = 0; part < Bytes; part++)
                {
                    var (a, b) = (row[x * Bytes + part], column[y * Bytes + part]);
                    texels[(y * width + x) * Bytes + part] = (byte)(a + (b - a) * mix);
                }
            }
        }
        var texture = Texture.FromTexels(width, height, texels, opaque: !Alpha, name);
        (texture.RepeatsAcross, texture.RepeatsUpwards) = (Across is null, Upwards is null);
        return texture;
    }

    /// <summary>The colours of one side; the last one lies a step before the gradient's end.</summary>
    static byte[] Colors(ColorGradient? gradient, int count)
    {
        var colors = new byte[count * Bytes];
        for (var i = 0; i < count && gradient is not null; i++)
        {
            var color = gradient.At((float)i / count);
            (colors[i * Bytes], colors[i * Bytes + 1]) = (Byte(color.R), Byte(color.G));
            (colors[i * Bytes + 2], colors[i * Bytes + 3]) = (Byte(color.B), Byte(color.A));
        }
        return colors;
    }

    static byte Byte(float part) => (byte)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}
