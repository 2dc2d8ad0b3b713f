using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>
/// The picture that the player sees, in pixels with y upwards. It is at most 3:4 wide. In a wider window the world and all grounds
/// go on beside it; there is nothing to press there.
/// </summary>
public static class Screen
{
    const float WidestAspect = 3f / 4;
    static Vector2 window;

    static Screen() => App.OnReset(() => (window, Size) = (default, default));

    /// <summary>Width and height of the picture.</summary>
    public static Vector2 Size { get; private set; }

    /// <summary>The part of the picture that nothing of the system covers.</summary>
    public static Rect SafeArea => new(0, 0, Size.X, Size.Y);

    /// <summary>The whole window, seen from the lower left corner of the picture.</summary>
    public static Rect Window => new(-Left, 0, window.X, window.Y);

    static float Left => MathF.Floor((window.X - Size.X) / 2);

    internal static void Fit(Host host)
    {
        window = host.Size;
        Size = new(MathF.Min(window.X, MathF.Round(window.Y * WidestAspect)), window.Y);
    }

    /// <summary>Turns a point in the window's pixels, y downwards, into one of the picture.</summary>
    internal static Vector2 FromWindow(Vector2 point) => new(point.X - Left, Size.Y - point.Y);

    /// <summary>Turns a point of the picture into one in the window's pixels, y downwards.</summary>
    internal static Vector2 ToWindow(Vector2 point) => new(point.X + Left, Size.Y - point.Y);

    internal static void Paint(SKCanvas canvas)
    {
        canvas.Translate(Left, 0);
        DrawList.PaintScreen(canvas);
        PixelMemory.FreeUnseen();
    }

    /// <summary>Lets one painter paint the picture and, in a wide window, another one what lies beside it.</summary>
    internal static void Paint(SKCanvas canvas, Painter picture, Painter beside, Action<Painter, SKCanvas> paint)
    {
        var area = new SKRect(0, 0, Size.X, Size.Y);
        if (Size != window)
        {
            canvas.Save();
            canvas.ClipRect(area, SKClipOperation.Difference);
            paint(beside, canvas);
            canvas.Restore();
        }
        canvas.ClipRect(area);
        paint(picture, canvas);
    }
}
