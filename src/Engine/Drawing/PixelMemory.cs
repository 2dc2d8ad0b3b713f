using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>
/// The pixels of a picture. Those that can be read again are kept only while they are seen, and only where: what the window shows lies
/// on the graphics card and no longer in memory. Any thread may ask for those in memory.
/// </summary>
internal sealed class PixelMemory
{
    const int FramesUnseen = 120, FramesBetweenSweeps = 30;
    static readonly List<PixelMemory> loaded = [];
    static int frame, latest, paintings;

    readonly Func<SKImage?>? read;
    readonly Lock reading = new();
    PixelCopy? inMemory, onCard;
    volatile bool isReading;

    static PixelMemory() => App.OnReset(() => frame += FramesUnseen); // What the last run has seen goes with the first sweep of the next.

    /// <summary>Takes pixels that stay.</summary>
    public PixelMemory(SKImage image) => (inMemory, HasHardEdge) = (new(image), FindHardEdge(image));

    /// <summary>Takes a way to read the pixels; what can't be read counts as gone.</summary>
    public PixelMemory(Func<SKImage?> read) => this.read = read;

    /// <summary>A number that no other look has.</summary>
    public int Look { get; private set; } = Interlocked.Increment(ref latest);

    /// <summary>Whether there are no pixels any more, and never will be.</summary>
    public bool IsGone { get; private set; }

    /// <summary>Whether the pixels are there now.</summary>
    public bool IsFilled => (inMemory ?? onCard) is not null;

    /// <summary>Whether the pixels can be read again.</summary>
    public bool CanRead => read is not null;

    /// <summary>Whether anything opaque touches the edge; known once the pixels were there.</summary>
    public bool HasHardEdge { get; private set; }

    /// <summary>The pixels where a graphics card has them at hand, or without one the processor; none once they are gone.</summary>
    public PixelCopy? For(GRContext? card)
    {
        if (IsGone) return null;
        // The drawing library itself gives the card what can't be read again.
        if (card is not null && CanRead && onCard is null && Load()?.Image.ToTextureImage(card) is { } image) onCard = new(image);
        var copy = card is null ? inMemory ?? Load() : onCard ?? inMemory ?? Load();
        copy?.LastSeen = frame;
        return copy;
    }

    /// <summary>Keeps the pixels for as long as if they were seen now, wherever they are; answers whether there are any.</summary>
    public bool Keep()
    {
        var copy = onCard ?? inMemory;
        copy?.LastSeen = frame;
        return copy is not null;
    }

    /// <summary>Takes other pixels in place of those that can't be read again, and frees the last ones.</summary>
    public void Replace(SKImage pixels)
    {
        inMemory!.Replace(pixels);
        (HasHardEdge, Look) = (true, Interlocked.Increment(ref latest));
    }

    /// <summary>Reads the pixels on another thread; then the look of what they are for changes.</summary>
    public void ReadFor(PixelMemory whole)
    {
        if (isReading) return;
        isReading = true;
        Task.Run(() =>
        {
            _ = For(null);
            isReading = false;
            whole.Look = Interlocked.Increment(ref latest);
        });
    }

    /// <summary>Frees the pixels for good.</summary>
    public void Free()
    {
        IsGone = true;
        // What lies on the card is left to the next sweep: only the thread that paints may give it back.
        inMemory?.Dispose();
        inMemory = null;
    }

    /// <summary>
    /// To be called after each painted frame: frees the pixels that weren't seen for a while. The system takes its time to have large
    /// blocks back, so another thread returns them.
    /// </summary>
    public static void FreeUnseen()
    {
        if (++frame % FramesBetweenSweeps != 0) return;
        List<PixelCopy>? freed = null;
        lock (loaded)
        {
            for (var i = loaded.Count - 1; i >= 0; i--)
            {
                var pixels = loaded[i];
                if (IsUnseen(pixels.onCard, FramesUnseen))
                {
                    pixels.onCard!.Dispose();
                    pixels.onCard = null;
                }
                if (IsUnseen(pixels.inMemory, pixels.onCard is null ? FramesUnseen : FramesBetweenSweeps))
                {
                    (freed ??= []).Add(pixels.inMemory!);
                    pixels.inMemory = null;
                }
                if (!pixels.IsFilled) loaded.RemoveAt(i);
            }
        }
        if (freed is not null) Return(freed);

        static bool IsUnseen(PixelCopy? copy, int frames) => frame - copy?.LastSeen >= frames;
    }

    /// <summary>Lets the processor paint with pixels in memory: whatever is freed meanwhile stays until that is done.</summary>
    public static void Use(Action paint)
    {
        Interlocked.Increment(ref paintings);
        try { paint(); }
        finally { Interlocked.Decrement(ref paintings); }
    }

    static void Return(List<PixelCopy> freed) => Task.Run(() =>
    {
        SpinWait.SpinUntil(() => Volatile.Read(ref paintings) == 0);
        foreach (var copy in freed) copy.Dispose();
        NativeMemory.GiveBack();
    });

    PixelCopy? Load()
    {
        lock (reading)
        {
            if (inMemory is not null || IsGone || read is null) return inMemory;
            if (read() is not { } pixels)
            {
                IsGone = true;
                return null;
            }
            HasHardEdge = FindHardEdge(pixels);
            lock (loaded)
            {
                if (!IsFilled) loaded.Add(this);
                return inMemory = new(pixels) { LastSeen = frame };
            }
        }
    }

    static bool FindHardEdge(SKImage image)
    {
        using var pixels = image.PeekPixels();
        for (var x = 0; x < image.Width; x++)
        {
            if (pixels.GetPixelAlpha(x, 0) > 0 || pixels.GetPixelAlpha(x, image.Height - 1) > 0) return true;
        }
        for (var y = 0; y < image.Height; y++)
        {
            if (pixels.GetPixelAlpha(0, y) > 0 || pixels.GetPixelAlpha(image.Width - 1, y) > 0) return true;
        }
        return false;
    }
}
