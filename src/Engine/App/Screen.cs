using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>
/// The picture that the player sees, in pixels with y upwards. It is at most 3:4 wide; a wider window gets bands at its sides,
/// which belong neither to the picture nor to its coordinates.
/// </summary>
public static class Screen
{
    const float WidestAspect = 3f / 4;
    static Vector2 window;

    static Screen() => App.OnReset(() => Bands = Color.Black);

    /// <summary>Width and height of the picture.</summary>
    public static Vector2 Size { get; private set; }

    /// <summary>The part of the picture that nothing of the system covers.</summary>
    public static Rect SafeArea => new(0, 0, Size.X, Size.Y);

    /// <summary>The colour of the bands beside the picture in a wide window.</summary>
    public static Color Bands { get; set; } = Color.Black;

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
        if (Size != window) canvas.Clear(new SKColorF(Bands.R, Bands.G, Bands.B));
        canvas.Translate(Left, 0);
        canvas.ClipRect(new(0, 0, Size.X, Size.Y));
        DrawList.Paint(canvas, Size);
        Texture.FreeUnseen();
    }
}
