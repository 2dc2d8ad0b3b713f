using SkiaSharp;

namespace Pelmora.Bench;

/// <summary>The picture of <see cref="BusyFrame"/>, moved and drawn without any engine: one call for all pieces of a picture, one a text.</summary>
sealed class BareFrame
{
    const float Turn = MathF.PI / 2 / 60, Way = 1f / 60;
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);
    readonly SKPaint paint = new() { Color = SKColors.White, IsAntialias = true };
    readonly Pieces knives = new(Art.Knife.Texture.Image!, [.. Enumerable.Range(0, BusyFrame.Knives).Select(BusyFrame.KnifePlace)]);
    readonly Pieces sparks = new(Art.Spark.Texture.Image!, [.. Enumerable.Range(0, BusyFrame.Sparks).Select(_ => new Vector2(Chance.Float(-2.5f, 2.5f), Chance.Float(-4.5f, 4.5f)))]);
    readonly SKTextBlob[] texts;
    float angle;

    public BareFrame()
    {
        using var font = new SKFont(SKTypeface.FromStream(Assets.Open("fonts/Fredoka-Medium.ttf")), 20) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None };
        texts = [.. Enumerable.Range(0, BusyFrame.Texts).Select(i => SKTextBlob.Create(BusyFrame.Text(i), font)!)];
    }

    public void Draw(SKCanvas canvas)
    {
        canvas.Clear(new(0x1B, 0x14, 0x40));
        angle += Turn;
        knives.Draw(canvas, angle, paint);
        sparks.Draw(canvas, angle, paint);
        for (var i = 0; i < texts.Length; i++) canvas.DrawText(texts[i], 100 + i % 2 * 250, 50 + i / 2 * 45, paint);
    }

    sealed class Pieces(SKImage image, Vector2[] world)
    {
        readonly Vector2[] at = [.. world.Select(place => new Vector2(270 + place.X * 100, 480 - place.Y * 100))];
        readonly SKRotationScaleMatrix[] matrices = new SKRotationScaleMatrix[world.Length];
        readonly SKRect[] parts = [.. world.Select(_ => new SKRect(0, 0, image.Width, image.Height))];

        public void Draw(SKCanvas canvas, float angle, SKPaint paint)
        {
            for (var i = 0; i < at.Length; i++)
            {
                at[i] += new Vector2(Way, -Way);
                matrices[i] = SKRotationScaleMatrix.Create(1, -angle, at[i].X, at[i].Y, image.Width / 2, image.Height / 2);
            }
            canvas.DrawAtlas(image, parts, matrices, Smooth, paint);
        }
    }
}
