using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>A host without a window: input comes from a script, the picture stays in memory.</summary>
internal sealed class MemoryHost(int width = 540, int height = 960) : Host
{
    readonly List<InputEvent> waiting = [];
    string clipboard = "";
    Vector2 size = new(width, height);
    SKSurface surface = CreateSurface(width, height);
    Action<SKCanvas>? unpainted;

    public override Vector2 Size => size;
    public override string Clipboard => clipboard;

    /// <summary>Paints each frame as a window does. Otherwise only what is looked at is painted, so that long stretches can be stepped fast.</summary>
    public bool PaintsEveryFrame { get; init; }

    /// <summary>Where text is being typed; null when text events aren't wanted.</summary>
    public Rect? TextArea { get; private set; }

    /// <summary>Whether texts can be copied.</summary>
    public bool CanCopy { get; set; } = true;

    /// <summary>The addresses that a window would have opened.</summary>
    public List<string> OpenedAddresses { get; } = [];

    /// <summary>Lets something happen; the next <see cref="Poll"/> reports it.</summary>
    public void Send(InputEvent input) => waiting.Add(input);

    public void Resize(int width, int height)
    {
        surface.Dispose();
        surface = CreateSurface(width, height);
        size = new(width, height);
        Send(new(InputKind.Resized));
    }

    public override void Poll(List<InputEvent> events)
    {
        events.Clear();
        events.AddRange(waiting);
        waiting.Clear();
    }

    public override void Present(Action<SKCanvas> paint)
    {
        unpainted = paint;
        if (PaintsEveryFrame) Paint();
    }

    /// <summary>The current picture.</summary>
    public SKImage Snapshot()
    {
        Paint();
        return surface.Snapshot();
    }

    public void SavePng(string path)
    {
        using var image = Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        using var file = File.Create(path);
        data.SaveTo(file);
    }

    public override bool Copy(string text)
    {
        if (CanCopy) clipboard = text;
        return CanCopy;
    }

    public override void StartTextInput(Rect area) => TextArea = area;
    public override void StopTextInput() => TextArea = null;

    public override bool OpenAddress(string address)
    {
        OpenedAddresses.Add(address);
        return true;
    }

    public override void Dispose() => surface.Dispose();

    void Paint()
    {
        if (unpainted is not { } paint) return;
        unpainted = null;
        Paint(surface.Canvas, paint);
    }

    static SKSurface CreateSurface(int width, int height) =>
        SKSurface.Create(new SKImageInfo(width, height)) ?? throw new ArgumentException($"No surface can be {width} x {height} pixels.");
}
