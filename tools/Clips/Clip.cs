using SkiaSharp.Skottie;

namespace Pelmora.Clips;

/// <summary>A moving picture that begins as it ends; as a Lottie file, or one moment of it as a PNG.</summary>
sealed record Clip(int Width, int Height, float Seconds, Piece Content)
{
    public const int Rate = 30;

    public string ToLottie() => new JsonObject
    {
        ["v"] = "5.7.0", ["fr"] = Rate, ["ip"] = 0, ["op"] = Json.Round(Seconds * Rate), ["w"] = Width, ["h"] = Height,
        ["layers"] = new JsonArray(new JsonObject
        {
            ["ty"] = 4, ["ip"] = 0, ["op"] = Json.Round(Seconds * Rate), ["st"] = 0, ["ks"] = new JsonObject(), ["shapes"] = new JsonArray(Content.ToJson()),
        }),
    }.ToJsonString();

    /// <summary>The picture at some second.</summary>
    public byte[] ToPng(float second) => Paint(1, 1, _ => second);

    /// <summary>All that happens, in pictures a tenth of a second apart, to be looked at.</summary>
    public byte[] ToSheet() => Paint(6, (int)MathF.Ceiling(Seconds * 10 / 6), place => place / 10f);

    byte[] Paint(int columns, int rows, Func<int, float> second)
    {
        using var animation = Animation.Parse(ToLottie()) ?? throw new InvalidDataException("The clip can't be read.");
        using var surface = SKSurface.Create(new SKImageInfo(Width * columns, Height * rows));
        for (var i = 0; i < columns * rows; i++)
        {
            animation.SeekFrame(second(i) * Rate);
            animation.Render(surface.Canvas, SKRect.Create(i % columns * Width, i / columns * Height, Width, Height));
        }
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
