using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>Paints the frames of a movie on another thread, each while the one before is shown.</summary>
sealed class Projector(Movie movie, int width, int height) : IThreadPoolWorkItem, IDisposable
{
    readonly SKImageInfo info = new(width, height);
    Sheet? shown, next;
    int asked;
    volatile bool isBusy, isEnded;

    /// <summary>Whether a frame is being painted; only then nothing else may be asked.</summary>
    public bool IsBusy => isBusy;

    /// <summary>The frame that is painted and waits to be shown; -1 when none does.</summary>
    public int Ready { get; private set; } = -1;

    /// <summary>Has a frame painted.</summary>
    public void Ask(int frame)
    {
        (asked, Ready, isBusy) = (frame, -1, true);
        ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
    }

    /// <summary>The frame that waits. Its pixels are its own until another one is taken and the next asked for.</summary>
    public SKImage Take()
    {
        (shown, next, Ready) = (next, shown, -1);
        return SKImage.FromPixels(info, shown!.Pixels, info.RowBytes);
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
            next ??= new(info);
            next.Canvas.Clear();
            movie.Paint(asked, next.Canvas, info.Rect);
            Ready = asked;
        }
        isBusy = false;
    }

    /// <summary>Memory for one frame, and what paints there.</summary>
    sealed class Sheet : IDisposable
    {
        readonly SKSurface surface;

        public Sheet(SKImageInfo info)
        {
            Pixels = SKData.Create(info.BytesSize64);
            surface = SKSurface.Create(info, Pixels.Data, info.RowBytes);
            Canvas = surface.Canvas;
        }

        public SKData Pixels { get; }

        public SKCanvas Canvas { get; }

        public void Dispose()
        {
            surface.Dispose();
            Pixels.Dispose();
        }
    }
}
