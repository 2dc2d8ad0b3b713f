using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>The pixels of a picture. Those that can be read again are in memory only while they are seen. Any thread may ask for them.</summary>
internal sealed class PixelMemory
{
    const int FramesUnseen = 120, FramesBetweenSweeps = 30;
    static readonly List<PixelMemory> loaded = [];
    static int frame, latest;

    readonly Func<SKImage?>? read;
    readonly Lock reading = new();
    SKImage? image;
    SKShader? shader;
    (bool Across, bool Upwards, int Width, int Height) shaped;
    int lastSeen;
    volatile bool isReading;

    /// <summary>Takes pixels that stay.</summary>
    public PixelMemory(SKImage image) => (this.image, HasHardEdge) = (image, FindHardEdge(image));

    /// <summary>Takes a way to read the pixels; what can't be read counts as gone.</summary>
    public PixelMemory(Func<SKImage?> read) => this.read = read;

    /// <summary>A number that no other look has.</summary>
    public int Look { get; private set; } = Interlocked.Increment(ref latest);

    /// <summary>Whether there are no pixels any more, and never will be.</summary>
    public bool IsGone { get; private set; }

    /// <summary>Whether the pixels are there now.</summary>
    public bool IsFilled => image is not null;

    /// <summary>Whether the pixels can be read again.</summary>
    public bool CanRead => read is not null;

    /// <summary>Whether anything opaque touches the edge; known once the pixels were there.</summary>
    public bool HasHardEdge { get; private set; }

    /// <summary>The pixels, read if need be; none once they are gone.</summary>
    public SKImage? Image
    {
        get
        {
            lastSeen = frame;
            return image ?? (read is null || IsGone ? null : Load());
        }
    }

    /// <summary>What fills a shape with the pixels, stretched to a size and repeated beyond that or not.</summary>
    public SKShader? Fill(bool across, bool upwards, int width, int height)
    {
        if (Image is not { } pixels) return null;
        if (shader is not null && shaped == (across, upwards, width, height)) return shader;
        shader?.Dispose();
        shaped = (across, upwards, width, height);
        return shader = pixels.ToShader(Edge(across), Edge(upwards), Texture.Smooth, SKMatrix.CreateScale((float)width / pixels.Width, (float)height / pixels.Height));
    }

    /// <summary>Takes other pixels and frees the last ones.</summary>
    public void Replace(SKImage pixels)
    {
        Empty();
        (image, HasHardEdge, Look) = (pixels, true, Interlocked.Increment(ref latest));
    }

    /// <summary>Reads the pixels on another thread; then the look of what they are for changes.</summary>
    public void ReadFor(PixelMemory whole)
    {
        if (isReading) return;
        isReading = true;
        Task.Run(() =>
        {
            _ = Image;
            isReading = false;
            whole.Look = Interlocked.Increment(ref latest);
        });
    }

    /// <summary>Frees the pixels for good.</summary>
    public void Free()
    {
        IsGone = true;
        Empty();
    }

    /// <summary>
    /// To be called after each painted frame: frees the pixels of what wasn't seen for a while. The system takes its time to have large
    /// blocks back, so another thread returns them.
    /// </summary>
    public static void FreeUnseen()
    {
        if (++frame % FramesBetweenSweeps != 0) return;
        List<IDisposable?>? freed = null;
        lock (loaded)
        {
            for (var i = loaded.Count - 1; i >= 0; i--)
            {
                var pixels = loaded[i];
                if (frame - pixels.lastSeen < FramesUnseen) continue;
                (freed ??= []).AddRange(pixels.shader, pixels.image);
                (pixels.shader, pixels.image) = (null, null);
                loaded.RemoveAt(i);
            }
        }
        if (freed is not null) Return(freed);
    }

    static void Return(List<IDisposable?> freed) => Task.Run(() =>
    {
        foreach (var part in freed) part?.Dispose();
        NativeMemory.GiveBack();
    });

    void Empty()
    {
        shader?.Dispose();
        image?.Dispose();
        (shader, image) = (null, null);
    }

    SKImage? Load()
    {
        lock (reading)
        {
            if (image is not null || IsGone) return image;
            if (read!() is not { } pixels)
            {
                IsGone = true;
                return null;
            }
            HasHardEdge = FindHardEdge(pixels);
            lock (loaded) loaded.Add(this);
            return image = pixels;
        }
    }

    static SKShaderTileMode Edge(bool repeats) => repeats ? SKShaderTileMode.Repeat : SKShaderTileMode.Clamp;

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
