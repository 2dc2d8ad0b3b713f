using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>The frames of a moving picture.</summary>
abstract class Movie(Vector2 size, double[] ends) : IDisposable
{
    /// <summary>To be held while painting.</summary>
    public Lock Gate { get; } = new();

    /// <summary>Width and height of the file's pictures.</summary>
    public Vector2 Size => size;

    /// <summary>How many frames there are, at least two.</summary>
    public int Count => ends.Length;

    /// <summary>How long one round takes, in seconds.</summary>
    public double Duration => ends[^1];

    /// <summary>Reads an animated WebP or GIF or a Lottie file; none when it is missing, damaged or doesn't move.</summary>
    public static Movie? Open(string path)
    {
        if (!File.Exists(path)) return null;
        using var file = SKData.Create(path);
        return file is null ? null : PictureMovie.Open(file) ?? (Movie?)LottieMovie.Open(file);
    }

    /// <summary>The frame that is seen some seconds after the beginning; at the end the last one.</summary>
    public int FrameAt(double seconds)
    {
        var place = Array.BinarySearch(ends, seconds);
        return Math.Min(place < 0 ? ~place : place + 1, ends.Length - 1);
    }

    /// <summary>Paints a frame over an area, which is clear.</summary>
    public abstract void Paint(int frame, SKCanvas canvas, SKRect area);

    /// <summary>Frees the file as soon as nobody paints.</summary>
    public void Dispose() => Task.Run(() =>
    {
        lock (Gate) Free();
    });

    protected abstract void Free();
}
