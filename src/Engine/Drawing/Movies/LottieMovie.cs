using SkiaSharp;
using SkiaSharp.Skottie;

namespace Pelmora.Engine;

/// <summary>A Lottie file: shapes and how they move, drawn anew for each frame.</summary>
sealed class LottieMovie : Movie
{
    const int MostFrames = 100_000;
    readonly Animation animation;

    LottieMovie(Animation animation, int frames) : base(new(animation.Size.Width, animation.Size.Height), Ends(animation.Fps, frames)) => this.animation = animation;

    public static LottieMovie? Open(SKData file)
    {
        if (!Animation.TryCreate(file, out var animation)) return null;
        var frames = Math.Round(animation.Duration.TotalSeconds * animation.Fps);
        if (frames is > 1 and < MostFrames) return new(animation, (int)frames);
        animation.Dispose();
        return null;
    }

    public override void Paint(int frame, SKCanvas canvas, SKRect area)
    {
        animation.SeekFrame(frame);
        animation.Render(canvas, area);
    }

    protected override void Free() => animation.Dispose();

    static double[] Ends(double rate, int frames) => [.. Enumerable.Range(1, frames).Select(frame => frame / rate)];
}
