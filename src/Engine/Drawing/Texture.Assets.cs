using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>
/// A picture that ships with the app holds pixels only while it is seen, and only in the size in which it is seen: beside
/// "name.png" lie "name.half.png" and "name.quarter.png". What is smaller still is made from those.
/// </summary>
public sealed partial class Texture
{
    const int FramesUnseen = 300, FramesBetweenSweeps = 60;
    const float SuitedHeight = 1920;
    static readonly string[] sizes = [".png", ".half.png", ".quarter.png"];
    static readonly List<Texture> loaded = [];
    static List<IDisposable?>? freed;
    static int frame;
    readonly Func<SKImage?>? read;
    readonly Lock reading = new();
    int lastSeen;
    Texture? suited;
    volatile bool isReading;

    Texture(string path, int width, int height, Func<SKImage?> read) => (Name, Width, Height, this.read) = (path, width, height, read);

    /// <summary>Looks how large a picture among the assets is; null when it is none.</summary>
    internal static Texture? Open(string path)
    {
        using var file = Assets.Open(path);
        using var codec = SKCodec.Create(file);
        return codec is null || Math.Max(codec.Info.Width, codec.Info.Height) > LargestSide ? null
            : new(path, codec.Info.Width, codec.Info.Height, () => Read(path));
    }

    /// <summary>
    /// Decodes the picture in the size in which it was seen last. Before the first time that is a guess, so the next smaller one comes
    /// along.
    /// </summary>
    internal void Prepare()
    {
        if (suited is null)
        {
            var guess = this;
            for (var scale = Screen.Size.Y / SuitedHeight; scale is > 0 and <= 0.5f && guess.Half is { } half; scale *= 2) guess = half;
            _ = guess.Image;
            _ = guess.Half?.Image;
        }
        else _ = suited.Image;
    }

    /// <summary>
    /// The copy of the picture that isn't more than twice as wide as it is seen: nothing takes more than the nearest four pixels of a
    /// picture, so one that is drawn much smaller would get ragged edges. The pixels of the larger ones aren't even asked for.
    /// </summary>
    /// <param name="scale">How wide a pixel of this picture is seen.</param>
    /// <param name="atOnce">Whether it must be that copy; otherwise a smaller one stands in until another thread has read a large one.</param>
    internal Texture Suited(float scale, bool atOnce)
    {
        if (look is not null) return See(scale);
        var copy = this;
        for (; scale is > 0 and < 0.5f && copy.Half is { } half; scale *= 2) copy = half;
        suited = copy;
        if (atOnce || copy is { read: null } or { HasPixels: true }) return copy;
        if (copy.IsLarge) copy.ReadFor(this);
        while (copy is { HasPixels: false, IsLarge: true, Half: { } half }) copy = half;
        return copy;
    }

    void ReadFor(Texture whole)
    {
        if (isReading) return;
        isReading = true;
        Task.Run(() =>
        {
            _ = Image;
            isReading = false;
            whole.number = Interlocked.Increment(ref latest); // What shows it looks different now.
        });
    }

    /// <summary>
    /// To be called after each painted frame: frees the pixels of what wasn't seen for a while. The system takes its time to have large
    /// blocks back, so another thread returns them.
    /// </summary>
    internal static void FreeUnseen()
    {
        if (++frame % FramesBetweenSweeps != 0) return;
        lock (loaded) loaded.RemoveAll(static texture => frame - texture.lastSeen >= FramesUnseen && texture.LetGo());
        if (freed is not null) Return(freed);
        freed = null;
    }

    static void Return(List<IDisposable?> freed) => Task.Run(() =>
    {
        foreach (var part in freed) part?.Dispose();
        NativeMemory.GiveBack();
    });

    bool LetGo()
    {
        (freed ??= []).AddRange(shader, image);
        (shader, image) = (null, null);
        return true;
    }

    SKImage? Load()
    {
        lock (reading)
        {
            if (image is not null || IsDestroyed) return image;
            if (read!() is not { } pixels)
            {
                IsDestroyed = true;
                Log.Error($"The picture {Name} is damaged.");
                return null;
            }
            hasHardEdge = FindHardEdge(pixels);
            lock (loaded) loaded.Add(this);
            return image = pixels;
        }
    }

    Texture OpenHalf()
    {
        var size = Array.FindLastIndex(sizes, Name.EndsWith);
        var smaller = size < 0 || size == sizes.Length - 1 ? null : Name[..^sizes[size].Length] + sizes[size + 1];
        return smaller is not null && Assets.Has(smaller)
            ? new(smaller, (Width + 1) / 2, (Height + 1) / 2, () => Read(smaller))
            : new($"{Name} at half its size", (Width + 1) / 2, (Height + 1) / 2, Shrink);
    }

    static SKImage? Read(string path)
    {
        using var file = Assets.Open(path);
        using var data = SKData.Create(file);
        using var encoded = SKImage.FromEncodedData(data);
        return encoded?.ToRasterImage(true);
    }
}
