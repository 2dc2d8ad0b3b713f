namespace Engine.Tests;

/// <summary>Small pictures to look at by the pixel; (0, 0) is the lower left one.</summary>
static class Pixels
{
    public static readonly Color Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0, 0, 1);

    /// <summary>A picture of upright stripes of the same width.</summary>
    public static Texture Stripes(int width, int height, params Color[] colors) => Texture.Draw(width, height, painter =>
    {
        for (var i = 0; i < colors.Length; i++)
            painter.Box(new(i * width / colors.Length, 0, width / colors.Length, height), new(colors[i]), Color.White);
    });

    public static Color At(this Texture texture, int x, int y)
    {
        var pixel = texture.Image!.PeekPixels().GetPixelColor(x, texture.Height - 1 - y);
        return new(pixel.Red / 255f, pixel.Green / 255f, pixel.Blue / 255f, pixel.Alpha / 255f);
    }

    /// <summary>One letter a pixel of a row, by its strongest part: R, G, B, white (W) or nothing (-).</summary>
    public static string Row(this Texture texture, int y) => string.Concat(Enumerable.Range(0, texture.Width).Select(x => Letter(texture.At(x, y))));

    /// <summary>One letter a pixel of a column, from below, by its strongest part: R, G, B, white (W) or nothing (-).</summary>
    public static string Column(this Texture texture, int x) => string.Concat(Enumerable.Range(0, texture.Height).Select(y => Letter(texture.At(x, y))));

    static char Letter(Color color) => color switch
    {
        { A: < 0.5f } => '-',
        { R: > 0.5f, G: > 0.5f, B: > 0.5f } => 'W',
        { R: > 0.5f } => 'R',
        { G: > 0.5f } => 'G',
        { B: > 0.5f } => 'B',
        _ => '?',
    };
}
