using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>Paints the frames of a movie on another thread, each while the one before is shown.</summary>
sealed class Projector(Movie movie) : IThreadPoolWorkItem, IDisposable
{
    Sheet? shown, next;
    SKSizeI size;
    int asked;
    volatile bool isBusy, isEnded;

    /// <summary>Whether a frame is being painted; only then nothing else may be asked.</summary>
    public bool IsBusy => isBusy;

    /// <summary>The frame that is painted and waits to be shown; -1 when none does.</summary>
    public int Ready { get; private set; } = -1;

    /// <summary>How many pixels the last frame has that was asked for.</summary>
    public SKSizeI Size => size;

    /// <summary>Has a frame painted.</summary>
    public void Ask(int frame, SKSizeI size)
    {
        (asked, this.size, Ready, isBusy) = (frame, size, -1, true);
        ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
    }

    /// <summary>The frame that waits. Its pixels are its own until another one is taken and the next asked for.</summary>
    public SKImage Take()
    {
        (shown, next, Ready) = (next, shown, -1);
        return shown!.ToImage();
    }

    /// <summary>Frees the memory as soon as nothing is painted any more.</summary>
    public void Dispose()
    {
        isEnded = true;
        ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
    }

    void IThreadPoolWorkItem.Execute()
    {
        lock (movie.Gate)
        {
            if (isEnded)
            {
                shown?.Dispose();
                next?.Dispose();
                return;
            }
            if (next?.Size != size)
            {
                next?.Dispose();
                next = new(size);
            }
            next.Canvas.Clear();
            movie.Paint(asked, next.Canvas, SKRect.Create(size));
            Ready = asked;
        }
        isBusy = false;
    }

    /// <summary>Memory for one frame, and what paints there.</summary>
    sealed class Sheet : IDisposable
    {
        readonly SKImageInfo info;
        readonly SKData pixels;
        readonly SKSurface surface;

        public Sheet(SKSizeI size)
        {
            info = new(size.Width, size.Height);
            pixels = SKData.Create(info.BytesSize64);
            surface = SKSurface.Create(info, pixels.Data, info.RowBytes);
            Canvas = surface.Canvas;
        }

        public SKSizeI Size => info.Size;

        public SKCanvas Canvas { get; }

        /// <summary>A picture of these very pixels.</summary>
        public SKImage ToImage() => SKImage.FromPixels(info, pixels, info.RowBytes);

        public void Dispose()
        {
            surface.Dispose();
            pixels.Dispose();
        }
    }
}
